export const reloadApp = jest.fn<Promise<void>, []>().mockResolvedValue(undefined);
