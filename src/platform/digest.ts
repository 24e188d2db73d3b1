import { CryptoDigestAlgorithm, digestStringAsync } from 'expo-crypto';

/** SHA-256 in hexadecimal digits. Rejects on a page that isn't secure. */
export const digestOf = (text: string): Promise<string> => digestStringAsync(CryptoDigestAlgorithm.SHA256, text);
