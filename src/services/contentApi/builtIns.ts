import type { DailyContentBundle } from './records';

/** Shown when there is neither a network nor anything kept of the day. */
export const BUILT_IN: DailyContentBundle = {
  ayet: {
    id: 1,
    sure_id: 1,
    sure_adi: 'Fatiha',
    ayet_no: 1,
    arapca: 'بِسْمِ ٱللَّهِ ٱلرَّحْمَٰنِ ٱلرَّحِيمِ',
    meal: "Rahmân ve Rahîm olan Allah'ın adıyla.",
    cuz: 1,
    sayfa: 1,
  },
  hadis: {
    id: 1,
    text: 'Ameller ancak niyetlere göredir. Herkes için yalnızca niyet ettiği şey vardır.',
    source: { book: 'Buhârî', narrator: 'Hz. Ömer (r.a.)' },
  },
  dua: {
    id: 1,
    baslik: 'Sabah Duası',
    kategori: 'Günlük',
    arapca: 'أَصْبَحْنَا وَأَصْبَحَ الْمُلْكُ لِلَّهِ وَالْحَمْدُ لِلَّهِ',
    okunusu: "Asbahnâ ve asbaha'l-mülkü lillâhi ve'l-hamdü lillâh.",
    anlami: "Sabaha erdik; mülk de Allah'ındır, hamd de Allah'adır.",
  },
  esma: {
    id: 1,
    sira: 1,
    arapca: 'اللَّهُ',
    okunusu: 'Allah',
    anlami: 'Kendisinden başka ilâh olmayan',
    aciklama: "Allah'ın öz adıdır; bütün güzel isimlerin anlamını içinde taşır.",
  },
};
