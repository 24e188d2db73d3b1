import type { Madhab, Method } from './methods.ts';

// What the authorities and most mosques of a country follow; elsewhere the Muslim World League's.
const COUNTRIES: [Method, string][] = [
  ['diyanet', 'TR DE AT'],
  ['umm_al_qura', 'SA BH OM YE IQ SO'],
  ['dubai', 'AE'],
  ['kuwait', 'KW'],
  ['qatar', 'QA'],
  ['tehran', 'IR'],
  ['kemenag', 'ID'],
  ['jakim', 'MY'],
  ['singapore', 'SG BN TH PH MM KH'],
  ['egyptian', 'EG SD SS LY DZ MA TN MR JO LB SY PS NG ET NE ML SN GN SL GM BF TD CM GH CI'],
  ['karachi', 'PK IN BD AF LK NP MV'],
  ['north_america', 'US CA MX'],
  ['moonsighting', 'GB IE'],
];

const HANAFI =
  'TR PK IN BD AF IQ SY DE AT US CA GB RU UZ KZ KG TJ TM AZ CN NP BA XK AL MK NL BE FR SE NO DK FI BG';

const lists = (countries: string, country: string) => countries.split(' ').includes(country);

export function suggestedMethod(country: string): { method: Method; madhab: Madhab } {
  const [method] = COUNTRIES.find(([, countries]) => lists(countries, country)) ?? ['mwl' as const];
  return { method, madhab: lists(HANAFI, country) ? 'hanafi' : 'shafi' };
}
