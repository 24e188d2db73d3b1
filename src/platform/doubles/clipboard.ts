export const copyText = jest.fn<Promise<void>, [text: string]>().mockResolvedValue(undefined);
