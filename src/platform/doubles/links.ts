/** Make it reject for addresses that nothing opens. */
export const openLink = jest.fn<Promise<void>, [address: string]>().mockResolvedValue(undefined);

export const canOpenLink = jest.fn<Promise<boolean>, [address: string]>().mockResolvedValue(true);
