import { apiGet } from './apiClient';
import { wordTimingService as service } from './wordTimingService';

jest.mock('./apiClient', () => ({ apiGet: jest.fn() }));

it('has a reciter\'s surah and its neighbour until they are cleared, and then asks again', async () => {
  jest.mocked(apiGet).mockResolvedValue({ 1: [{ wordPosition: 1, startMs: 0, endMs: 500 }] });
  const last = { reciter: 'a', surah: 114 };
  await service.fetchSurahTimings(last);
  await new Promise(setImmediate);
  expect([112, 113, 114, 115].filter((surah) => service.hasSurah({ reciter: 'a', surah }))).toEqual([113, 114]);
  expect(service.hasSurah({ reciter: 'b', surah: 114 })).toBe(false);

  service.clearCache();
  expect(service.getVerseTimings(last, 1)).toBeNull();
  await service.fetchSurahTimings(last);
  expect(service.getVerseTimings(last, 1)).toHaveLength(1);
});
