import { getRandomValues } from 'expo-crypto';

/** A new random identifier. Made by hand, for a browser offers its own only on secure pages. */
export function generateUUID(): string {
  const hex = Array.from(getRandomValues(new Uint8Array(16)), (byte) => byte.toString(16).padStart(2, '0')).join('');
  // The fixed digits say what it is: version 4, variant 1.
  return `${hex.slice(0, 8)}-${hex.slice(8, 12)}-4${hex.slice(13, 16)}-a${hex.slice(17, 20)}-${hex.slice(20)}`;
}
