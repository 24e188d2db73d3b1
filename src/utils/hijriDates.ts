export interface BayramInfo {
  type: 'ramazan' | 'kurban';
  /** The day is the eve. */
  isTomorrow: boolean;
}

/** Will tell the two Eids and their eves; no day is one yet. */
export function getBayramInfo(_date: Date): BayramInfo | null {
  return null;
}
