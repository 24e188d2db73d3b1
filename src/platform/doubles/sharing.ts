import type { OutgoingFile, OutgoingText, ShareOutcome } from '../sharing';

export const shareText = jest.fn<Promise<ShareOutcome>, [text: OutgoingText]>().mockResolvedValue('shared');

export const shareFile = jest.fn<Promise<void>, [address: string, file: OutgoingFile]>().mockResolvedValue(undefined);

export const shareTextFile = jest.fn<Promise<void>, [text: string, file: OutgoingFile]>().mockResolvedValue(undefined);

export const LONGEST_MESSAGE = 100_000;
