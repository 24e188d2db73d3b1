export const openAppSettings = jest.fn<Promise<void>, []>().mockResolvedValue(undefined);
