/** Why the display stays on. */
export const reasons = new Set<string>();

export function keepAwake(reason: string): () => void {
  reasons.add(reason);
  return () => void reasons.delete(reason);
}
