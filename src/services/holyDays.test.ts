import { i18n } from '@/i18n';
import { storage } from '@/platform/storage';
import { setApiLanguage } from './apiClient';
import {
  comingHolyDays,
  deduplicateMultiDayEvents,
  fetchNextHolyDay,
  fetchRamadanInfo,
  fetchUpcomingHolyDays,
  formatHolyDayDate,
  getDaysUntil,
  getLocalizedHolyDayName,
  loadUpcomingHolyDays,
} from './holyDays';

const answer = jest.fn<unknown, [string]>();
beforeEach(() => {
  answer.mockReset();
  global.fetch = jest.fn(async (url: string) => ({ ok: true, json: async () => answer(url) })) as never;
});

test('holy days come under the names that say what they are', async () => {
  answer.mockReturnValue({
    success: true,
    data: { holyDays: [{ id: 1, event: 'Berat Kandili', name: 'x', eventType: 'kandil', date: '2026-02-02' }, null, { gregorianDate: '2026-02-03' }] },
  });
  expect(await fetchUpcomingHolyDays(3)).toEqual([
    expect.objectContaining({ id: 1, name: 'Berat Kandili', type: 'kandil', gregorianDate: '2026-02-02' }),
    expect.objectContaining({ name: '', type: undefined, gregorianDate: '2026-02-03' }),
  ]);
});

test('days that nobody could date are a failure, and not a time without any', async () => {
  answer.mockReturnValueOnce({ success: true, data: { holyDays: [] } });
  expect(await fetchUpcomingHolyDays(3)).toEqual([]);
  for (const holyDays of [undefined, {}, [null, { event: 'Berat Kandili', date: 7 }]]) {
    answer.mockReturnValueOnce({ success: true, data: { holyDays } });
    await expect(fetchUpcomingHolyDays(3)).rejects.toThrow('Yaklaşan günler alınamadı');
  }
});

test('an empty reply is a failure, except where there may be nothing', async () => {
  answer.mockReturnValue({ success: true });
  await expect(fetchRamadanInfo()).rejects.toThrow('Ramazan bilgisi alınamadı');
  expect(await fetchNextHolyDay()).toBeNull();
});

test('cards that ask at the same moment share one request, and what came is kept', async () => {
  answer.mockReturnValue({ success: true, data: { holyDays: [{ event: 'Aşure Günü', date: '2026-06-25' }] } });
  const question = { language: 'tr', limit: 3 } as const;
  await Promise.all([loadUpcomingHolyDays(question), loadUpcomingHolyDays(question)]);
  expect(answer.mock.calls).toEqual([[expect.stringMatching(/upcoming\?limit=13$/)]]);
  expect(JSON.parse((await storage.getItem('@cache_holydays_tr'))!).data).toHaveLength(1);
});

test('of an event of several days the first that is still to come is left', () => {
  const days = (names: Record<string, string | undefined>) =>
    Object.entries(names).map(([name, gregorianDate]) => ({ name, gregorianDate }));
  const eid = days({
    'Ramazan Bayramı (1. Gün)': '2026-03-20',
    'Ramazan Bayramı (2. Gün)': '2026-03-21',
    'Ramazan Bayramı': '2026-03-22',
    'Arefe (Ramazan)': '2026-03-19',
    Unknown: undefined,
  });
  expect(deduplicateMultiDayEvents(eid)).toHaveLength(3);
  expect(comingHolyDays(eid, '2026-03-21', 5).map(({ gregorianDate }) => gregorianDate)).toEqual(['2026-03-21']);
});

test('days are counted by the calendar', () => {
  expect(['2026-10-24', '2026-10-25', '2026-10-26'].map((date) => getDaysUntil(date, '2026-10-25'))).toEqual([-1, 0, 1]);
});

test('dates are of the Gregorian calendar in every language, names in the language', async () => {
  expect(formatHolyDayDate('2026-05-27', 'de')).toBe('27. Mai 2026');
  expect(formatHolyDayDate('2026-05-27', 'fa')).toMatch(/۲۰۲۶/);
  expect(formatHolyDayDate('2026-05-27', 'ar')).toBe('27 مايو 2026');
  setApiLanguage('tr');
  expect(formatHolyDayDate('2026-05-27')).toBe('27 Mayıs 2026');
  await i18n.changeLanguage('en');
  expect(getLocalizedHolyDayName('Kurban Bayramı (2. Gün)', i18n.t)).toBe('Eid al-Adha');
  expect(getLocalizedHolyDayName('Yeni Gün', i18n.t)).toBe('Yeni Gün');
});
