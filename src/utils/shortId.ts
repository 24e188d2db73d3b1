/** For records that one phone makes: the moment and a few random characters. */
export function generateId(): string {
  return `${Date.now()}_${Math.random().toString(36).slice(2, 9)}`;
}
