/** Where to, in Turkish: Ankara'ya, İstanbul'a, İzmir'e. */
export function toDative(city: string): string {
  const vowels = city.toLocaleLowerCase('tr').match(/[aıoueiöüâîû]/g);
  const last = vowels?.at(-1) ?? 'e';
  const ending = 'aıouâû'.includes(last) ? 'a' : 'e';
  return `${city}'${/[aıoueiöüâîû]$/i.test(city) ? 'y' : ''}${ending}`;
}
