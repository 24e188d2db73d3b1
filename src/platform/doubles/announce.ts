export const announced: string[] = [];

export function announce(text: string): void {
  announced.push(text);
}
