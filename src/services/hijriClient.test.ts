import { convertToHijri, fetchHijriForDate, fetchHijriMonths } from './hijriClient';

const answer = (body: unknown, status = 200) => {
  global.fetch = jest.fn(async () => ({ ok: status < 400, status, json: async () => body })) as never;
};

test('the body tells whether it worked, and says what went wrong', async () => {
  answer({ success: true, data: { months: [1] } }, 500);
  expect(await fetchHijriMonths()).toEqual([1]);
  answer({ success: false });
  await expect(convertToHijri('2026-03-10')).rejects.toThrow('Tarih dönüştürülemedi');
  answer({ success: false, error: 'closed' });
  await expect(convertToHijri('2026-03-10')).rejects.toThrow('closed');
  answer({ success: false, error: { message: 'no such date' } });
  await expect(convertToHijri('2026-02-30')).rejects.toThrow('no such date');
});

test('an instant counts by its date in UTC', async () => {
  answer({ success: true, data: { hijri: { day: 1 } } });
  await fetchHijriForDate(new Date('2025-03-01T01:00+03:00'));
  expect(fetch).toHaveBeenCalledWith(expect.stringMatching(/\/hijri\/convert\?date=2025-02-28$/));
});
