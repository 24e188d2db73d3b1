import { act, render, screen } from '@testing-library/react-native';
import App from '@/App';
import { resetPhone } from '@/platform/doubles/location';
import { storage } from '@/platform/storage';
import { i18n } from '@/i18n';
import { builtInItems } from '@/services/contentApi/builtIns';
import type { PrayerTimesMap } from '@/services/prayerTimes';
import { FIRST_RECORDS } from '@/storage/firstRecords';

jest.mock('@/platform/splash', () => ({ holdSplash: () => {}, hideSplash: () => {} }));

const times: PrayerTimesMap = { imsak: '05:53', gunes: '07:17', ogle: '13:19', ikindi: '16:36', aksam: '19:12', yatsi: '20:31' };
const place = { latitude: 41, longitude: 29, city: 'Fatih', country: 'Türkiye', timezone: 'Europe/Istanbul' };
const clock = { now: Date.parse('2026-03-10T10:30Z'), offsets: [{ from: 0, until: Date.parse('2027-03-10'), offset: 10_800_000 }] };
const KEPT = {
  '@onboarding_done': 'true',
  '@location_settings_v1': JSON.stringify({ location: place, source: 'manual' }),
  '@kestrun_selected_language': 'en',
};
const holyDay = { id: 1, event: 'Kadir Gecesi', eventType: 'kandil', date: '2026-03-16', daysUntil: 6, hijriDate: '27 Ramazan 1447' };
const ofTheDay = builtInItems(i18n.t);
const REPLIES: Record<string, unknown> = {
  '/prayer-times': { location: { ...place, clock }, prayerTimes: [{ date: '2026-03-10', hijriDate: '20 Ramazan 1447', times }] },
  '/prayer-times/suggested-method': { method: 'diyanet', madhab: 'hanafi', countryName: 'Türkiye', iso: 'TR' },
  '/holy-days/ramadan': { isRamadan: true, currentDay: 20, totalDays: 30, startDate: '2026-02-19' },
  '/holy-days/upcoming': { holyDays: [holyDay] },
  '/content/verses/daily': ofTheDay.ayet,
  '/content/hadiths/daily': ofTheDay.hadis,
  '/content/esma/daily': ofTheDay.esma,
  '/content/duas/daily': ofTheDay.dua,
};

/** The same shape with something else in it. */
const filled = (value: unknown, filling: unknown): unknown => {
  if (Array.isArray(value)) return value.map((part) => filled(part, filling));
  if (value && typeof value === 'object') return Object.fromEntries(Object.entries(value).map(([name, part]) => [name, filled(part, filling)]));
  return filling;
};
const hollow = (value: unknown) => filled(value, null);
const hollowText = (text: string) => {
  try {
    return JSON.stringify(hollow(JSON.parse(text)));
  } catch {
    return '\u0000';
  }
};

const DAMAGES: Record<string, (good: string) => string> = {
  'no JSON': (good) => good.slice(0, -1) || '{',
  'another kind': () => '[[7],{"state":7}]',
  'nothing inside': hollowText,
};
const SPOILS: Record<string, (good: unknown) => Partial<Response>> = {
  'no data': () => ({ ok: true, json: async () => ({ success: true }) }),
  'a list': () => ({ ok: true, json: async () => ({ success: true, data: [null, 7] }) }),
  'nothing inside': (good) => ({ ok: true, json: async () => ({ success: true, data: hollow(good ?? { list: [{}] }) }) }),
  'records for texts': (good) => ({ ok: true, json: async () => ({ success: true, data: filled(good ?? {}, { tr: 'Selam' }) }) }),
  'a page': () => ({ ok: true, json: async () => JSON.parse('<html>') }),
};

const asked = new Set<string>();
let spoiled: { path: string; name: string; spoil: (good: unknown) => Partial<Response> } | undefined;

async function open(records: Record<string, string>): Promise<string | undefined> {
  await storage.removeMany(await storage.getAllKeys());
  for (const [key, text] of Object.entries(records)) await storage.setItem(key, text);
  const { unmount } = await render(<App />);
  // The home screen is drawn piece by piece, each after the one before: the cards below the times come last.
  for (let part = 0; part < 5; part++) await act(() => jest.advanceTimersByTimeAsync(600));
  // A card that breaks just isn't there: only the console tells.
  const broken = jest.mocked(console.error).mock.calls.flat().find((part) => part instanceof Error);
  jest.mocked(console.error).mockClear();
  const isOpen = screen.queryAllByRole('tab', { selected: true, includeHiddenElements: true }).length > 0;
  await unmount();
  return broken?.message ?? (isOpen ? undefined : 'it did not open');
}

it('opens with any one record damaged and any one reply spoiled', async () => {
  jest.useFakeTimers({ now: new Date('2026-03-10T13:30:00+03:00') });
  jest.spyOn(console, 'error').mockImplementation(() => {});
  jest.spyOn(globalThis, 'fetch').mockImplementation(async (url) => {
    const path = new URL(String(url)).pathname.replace('/api/v1', '');
    asked.add(path);
    const good = REPLIES[path];
    const reply = spoiled?.path === path ? spoiled.spoil(good) : { ok: true, json: async () => ({ success: good !== undefined, data: good }) };
    return { status: 200, headers: new Headers(), ...reply } as Response;
  });
  resetPhone();

  const reading = jest.spyOn(storage, 'getItem');
  expect(await open(KEPT)).toBeUndefined();
  const keys = [...new Set([...Object.values(FIRST_RECORDS), ...reading.mock.calls.map(([key]) => key)])];
  const kept: Record<string, string> = {};
  for (const key of await storage.getAllKeys()) kept[key] = (await storage.getItem(key))!;

  // With the kept caches nobody would ask for the day's texts.
  const lasting = Object.fromEntries(Object.entries(kept).filter(([key]) => !key.startsWith('@cache_')));

  const damages = keys.flatMap((key) => Object.entries(DAMAGES).map(([name, damage]) => ({ key, name, damage })));
  const spoils = [...asked].flatMap((path) => Object.entries(SPOILS).map(([name, spoil]) => ({ path, name, spoil })));
  const faults: string[] = [];
  // One damaged record and one spoiled reply at a time, until all have had their turn: a start takes a while.
  for (let turn = 0; turn < Math.max(damages.length, spoils.length); turn++) {
    const { key, name, damage } = damages[turn % damages.length]!;
    spoiled = spoils[turn % spoils.length]!;
    const fault = await open({ ...lasting, [key]: damage(kept[key] ?? '{"state":{"list":[{}]}}') });
    if (fault) faults.push(`${key} with ${name}, ${spoiled.path} with ${spoiled.name}: ${fault}`);
  }
  expect(faults).toEqual([]);
}, 300_000);
