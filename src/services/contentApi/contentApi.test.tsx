import { act, renderHook } from '@testing-library/react-native';
import { LanguageProvider, useLanguage } from '@/contexts/LanguageContext';
import { leaveApp, returnToApp } from '@/platform/doubles/lifecycle';
import { reportOffline } from '@/platform/doubles/network';
import { storage } from '@/platform/storage';
import { setApiLanguage } from '@/services/apiClient';
import { deviceZone } from '@/utils/wallClock';
import { CONTENT_QUERY_VERSION } from './client';
import {
  fetchAllEsma,
  fetchAyetByVakit,
  fetchDailyDua,
  fetchDuaKategorileri,
  fetchDualar,
  fetchHadisler,
  fetchKonuDetay,
  fetchKonuKategorileri,
  fetchSearchAll,
  fetchSure,
  searchAyetler,
  useCuz,
  useDailyContent,
  useDailyEsma,
  useDailyHadis,
  useHadisList,
  useSurahList,
  useVaktinAyeti,
} from './index';

/** What the backend says: a reply, or a failure to reach it. */
const answer = jest.fn<unknown, [url: URL]>();
const requests = () => answer.mock.calls.map(([{ pathname, search }]) => pathname.replace('/api/v1/content', '') + search);
const done = (data: unknown) => ({ success: true, data });

const settle = () => act(() => jest.advanceTimersByTimeAsync(10));
async function open<T, P>(hook: (props: P) => T, initialProps?: P) {
  const rendered = await renderHook(hook, { wrapper: LanguageProvider, initialProps });
  await settle();
  return rendered;
}
const TODAY = '2026-02-03';
const keep = (kind: string, data: object, expiresAt = Date.now() + 1000) =>
  storage.setItem(`@cache_${kind}_tr_${TODAY}`, JSON.stringify({ data, cachedAt: 0, expiresAt }));
const keptKeys = async () => (await storage.getAllKeys()).filter((key) => key.startsWith('@cache_'));

beforeEach(async () => {
  jest.useFakeTimers({ now: new Date(`${TODAY}T12:00:00`) });
  answer.mockReset().mockImplementation(() => {
    throw new TypeError('Network request failed');
  });
  jest.spyOn(globalThis, 'fetch').mockImplementation((async (address: string) => {
    const reply = await answer(new URL(address));
    return { ok: false, status: 404, json: async () => reply };
  }) as never);
  await storage.removeMany(await storage.getAllKeys());
  await storage.setItem('@kestrun_selected_language', 'tr');
  setApiLanguage('tr');
});
afterEach(() => jest.useRealTimers());

/** Rises with the backend's texts. */
const V = CONTENT_QUERY_VERSION;

describe('a request', () => {
  it('takes the categories of the topics as records and as plain texts', async () => {
    answer.mockReturnValue(done({ kategoriler: [{ kategori: 'Akaid' }, 'Ahlak'] }));
    expect(await fetchKonuKategorileri()).toEqual([{ kategori: 'Akaid' }, { kategori: 'Ahlak' }]);
  });

  it.each([
    [() => fetchAllEsma(), `/esma?lang=tr&_v=${V}`],
    [() => fetchDualar(''), `/duas?lang=tr&_v=${V}`],
    [() => searchAyetler('Sabır ve namaz', 20), `/verses/search?q=Sab%C4%B1r%20ve%20namaz&limit=20&lang=tr&_v=${V}`],
    [() => fetchAyetByVakit('ogle', 'Europe/Istanbul'), `/verses/daily?vakit=ogle&lang=tr&_v=${V}&timezone=Europe%2FIstanbul`],
    [() => fetchDailyDua(), `/duas/daily?lang=tr&_v=${V}&timezone=${encodeURIComponent(deviceZone())}`],
  ])('names the language in its address, and for a text of the day the zone (%#)', async (ask, address) => {
    answer.mockReturnValue(done({}));
    await ask().catch(() => {});
    expect(requests()).toEqual([address]);
  });

  it.each([
    [{ success: false, error: 'Bakım var' }, 'Bakım var'],
    [{ success: false, error: { message: 'Not found' } }, 'Not found'],
    [{ success: false }, 'Sure alınamadı'],
    [{ success: true, data: null }, 'Sure alınamadı'],
  ])('fails with the reason in %j', async (reply, reason) => {
    answer.mockReturnValue(reply);
    await expect(fetchSure(2)).rejects.toThrow(reason);
  });
});

const VERSE = { sure_id: 1, ayet_no: 1 };

it.each([
  [() => fetchAllEsma(), { esma: [null, { sira: 1 }, 'x'] }, [{ sira: 1 }]],
  [() => fetchAllEsma(), { esma: [{ sira: 1, anlami: { tr: 'Selam' }, aciklama: 7, arapca: null }] }, [{ sira: 1 }]],
  [() => fetchDuaKategorileri(), { kategoriler: [null, 'Ev', {}] }, ['Ev']],
  // A verse that doesn't say where it stands is of no use to a reader.
  [() => fetchSure(1), { surah: { id: 1 }, verses: [null, VERSE, { id: 2 }] }, { surah: { id: 1 }, verses: [VERSE] }],
  [() => fetchSure(1), { surah: { id: 1 }, verses: 'x' }, { surah: { id: 1 }, verses: [] }],
  [() => fetchSearchAll('x'), { results: { verses: [null, VERSE], surahs: [{}] } }, { verses: [VERSE], surahs: [] }],
  [() => fetchKonuDetay(1), { id: 1, ayetler: [null] }, { id: 1, ayetler: [] }],
])('an entry that makes no sense costs nothing but itself (%#)', async (ask, data, expected) => {
  answer.mockReturnValue(done(data));
  await expect(ask()).resolves.toEqual(expected);
});

it('an empty list is an answer; a missing one, or one of nothing that makes sense, is a failure', async () => {
  answer.mockReturnValueOnce(done({ hadisler: [] }));
  await expect(fetchHadisler()).resolves.toEqual([]);
  for (const data of [{}, { hadisler: {} }, { hadisler: [null, {}, { text: null, source: { book: null } }] }]) {
    answer.mockReturnValueOnce(done(data));
    await expect(fetchHadisler()).rejects.toThrow('Hadisler alınamadı');
  }
  answer.mockReturnValueOnce(done({ results: { verses: 'x' } }));
  await expect(fetchSearchAll('x')).rejects.toThrow('Arama başarısız');
});

it('what was once opened opens without a network or a working backend, however old it is, but for what belongs to a day', async () => {
  const kept: Record<string, string | null> = {
    [`/surahs/36?lang=tr&_v=${V}`]: 'public, max-age=2592000',
    // Kept by an earlier version of the app, which asked for version 47.
    '/surahs/2?lang=tr&_v=47': 'public, max-age=2592000',
    [`/verses/daily?vakit=ogle&lang=tr&_v=${V}`]: null,
  };
  let isDown = false;
  jest.spyOn(globalThis, 'fetch').mockImplementation((async (address: string, { headers }: { headers?: Record<string, string> }) => {
    const path = address.split('/content')[1]!;
    // Answers as the phone's own cache does.
    if (headers?.['Cache-Control']?.includes('max-stale') && path in kept) {
      return { ok: true, status: 200, headers: { get: () => kept[path] }, json: async () => done({ surah: {}, verses: [VERSE] }) };
    }
    if (isDown) return { ok: false, status: 503, headers: { get: () => null }, json: async () => ({ success: false }) };
    throw new TypeError('Network request failed');
  }) as never);
  for (isDown of [false, true]) {
    for (const surah of [36, 2]) expect((await fetchSure(surah)).verses).toHaveLength(1);
    await expect(fetchSure(3)).rejects.toThrow();
    await expect(fetchAyetByVakit('ogle')).rejects.toThrow();
  }
});

it('the surahs have the names of a language that was chosen without a network', async () => {
  answer.mockReturnValueOnce(done({ surahs: [{ id: 2, adi_turkce: 'Bakara', anlam_tr: 'Sığır', adi_arapca: 'البقرة', ayet_sayisi: 286 }] }));
  const { result } = await open(() => ({ ...useSurahList(), ...useLanguage() }));
  expect(result.current.sureler).toMatchObject([{ adi_turkce: 'Bakara', anlam_tr: 'Sığır' }]);
  await act(() => result.current.setLanguage('fr'));
  await settle();
  expect(result.current.sureler).toMatchObject([{ adi_turkce: 'Al-Baqara', anlam_tr: '', ayet_sayisi: 286 }]);
});

describe('an item of the day', () => {
  const esma = { sira: 7, okunusu: 'Es-Selam' };

  it('is kept, and the backend is asked once by all who want it at the same time', async () => {
    answer.mockReturnValue(done(esma));
    const { result } = await open(() => [useDailyEsma(), useDailyEsma()]);
    expect(result.current).toMatchObject([{ esma }, { esma, isLoading: false }]);
    await act(() => result.current[0]!.refresh());
    await open(() => useDailyEsma());
    expect(requests()).toHaveLength(1);
  });

  it('is the built-in one without a network, which is not kept', async () => {
    const { result } = await open(() => useDailyEsma());
    expect(result.current).toMatchObject({ esma: { sira: 1 }, isLoading: false, error: null });
    expect(await keptKeys()).toEqual([]);
  });

  it('is a text: a spoiled one is neither shown nor kept, nor is one that was kept before', async () => {
    const spoiled = { ...esma, anlami: { tr: 'Selam' } };
    await keep('esma', spoiled);
    answer.mockReturnValueOnce(done(spoiled)).mockReturnValueOnce(done({ source: { narrator: [] } })).mockReturnValue(done(esma));
    const { result } = await open(() => useDailyEsma());
    expect(result.current.esma).toMatchObject({ sira: 1 });
    expect((await open(() => useDailyHadis())).result.current.hadis).toMatchObject({ id: 1 });
    await act(() => result.current.refresh());
    expect(result.current.esma).toEqual(esma);
  });

  it('comes when the network does, and anew on another day', async () => {
    reportOffline(true);
    const { result } = await open(() => useDailyEsma());
    answer.mockImplementation(() => done({ okunusu: new Date().toISOString().slice(0, 10) }));
    await act(() => reportOffline(false));
    await settle();
    expect(result.current.esma?.okunusu).toBe(TODAY);
    jest.setSystemTime(new Date('2026-02-04T12:00:00'));
    await act(() => {
      leaveApp();
      returnToApp();
    });
    await settle();
    expect(result.current.esma?.okunusu).toBe('2026-02-04');
  });

  it('stays without a network, though another prayer has come', async () => {
    answer.mockReturnValueOnce(done({ sure_adi: 'Hud' }));
    const { result, rerender } = await open(useVaktinAyeti, 'ogle' as const);
    await rerender('ikindi' as never);
    await settle();
    expect(result.current).toMatchObject({ ayet: { sure_adi: 'Hud' }, isLoading: false });
  });

  it('comes by itself once the backend works again', async () => {
    answer.mockReturnValueOnce({ success: false }).mockReturnValueOnce(done({}));
    const { result } = await open(() => useDailyEsma());
    answer.mockReturnValue(done(esma));
    for (let times = 0; times < 2; times++) await act(() => jest.advanceTimersByTimeAsync(60_000));
    expect(result.current.esma).toEqual(esma);
  });

  it('outlives its time when there is no better one', async () => {
    await keep('esma', esma, Date.now() - 1);
    expect((await open(() => useDailyEsma())).result.current.esma).toEqual(esma);
  });

  it('changes with the prayer, whatever answer comes last', async () => {
    let answerNoon = (_: unknown) => {};
    answer.mockImplementation((url) => {
      const vakit = url.searchParams.get('vakit');
      return vakit === 'ogle' ? new Promise((resolve) => (answerNoon = resolve)) : done({ sure_adi: vakit });
    });
    const { result, rerender } = await open(useVaktinAyeti, 'ogle' as const);
    await rerender('ikindi' as never);
    await settle();
    await act(async () => answerNoon(done({ sure_adi: 'ogle' })));
    expect(result.current.ayet?.sure_adi).toBe('ikindi');
    expect(await keptKeys()).toEqual(expect.arrayContaining([`@cache_ayet_vakit_ogle_tr_${TODAY}`]));
  });

  it('is never kept under another language than its own', async () => {
    answer.mockImplementation((url) => done({ okunusu: url.searchParams.get('lang') }));
    const { result } = await open(() => ({ ...useDailyEsma(), ...useLanguage() }));
    await storage.removeMany(await keptKeys());
    await act(async () => {
      void result.current.refresh();
      await result.current.setLanguage('en');
    });
    await settle();
    expect(result.current.esma?.okunusu).toBe('en');
    for (const key of await keptKeys()) {
      expect(JSON.parse((await storage.getItem(key))!).data.okunusu).toBe(key.split('_')[2]);
    }
  });

  it('shows four of a kind or the four built-in ones', async () => {
    for (const kind of ['ayet', 'hadis', 'dua']) await keep(kind, { id: 99 });
    expect((await open(() => useDailyContent())).result.current.content).toMatchObject({ ayet: { id: 1 }, dua: { id: 1 } });
    await keep('esma', { id: 99 });
    expect((await open(() => useDailyContent())).result.current.content).toMatchObject({ ayet: { id: 99 }, esma: { id: 99 } });
  });
});

describe('a list', () => {
  const hadiths = (url: URL) =>
    done({ hadisler: Array.from({ length: 20 }, (_, index) => ({ id: Number(url.searchParams.get('offset')) + index })) });

  it('grows page by page, and a page asked for twice shows once', async () => {
    answer.mockImplementation(hadiths);
    const { result } = await open(() => useHadisList(20));
    await act(() => Promise.all([result.current.loadMore(20), result.current.loadMore(20)]));
    expect(result.current.hadisler.map(({ id }) => id)).toEqual(Array.from({ length: 40 }, (_, id) => id));
  });

  it('tells of a failure until something has come', async () => {
    const { result } = await open(() => useHadisList(20));
    expect(result.current).toMatchObject({ hadisler: [], isLoading: false, error: 'Network request failed' });
    answer.mockImplementation(hadiths);
    await act(async () => void result.current.refresh());
    await settle();
    expect(result.current).toMatchObject({ isLoading: false, error: null });
  });

  it('of a juz that does not exist is never asked for', async () => {
    const { result } = await open(useCuz, 31);
    expect([result.current.isLoading, requests()]).toEqual([true, []]);
  });
});
