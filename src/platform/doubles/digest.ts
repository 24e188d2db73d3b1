import { createHash } from 'node:crypto';

export const digestOf = async (text: string): Promise<string> => createHash('sha256').update(text).digest('hex');
