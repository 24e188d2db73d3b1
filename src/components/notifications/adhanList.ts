import { ADHAN_SOUNDS, type AdhanSoundEntry, FAJR_RECOMMENDED_SOUNDS } from '@/constants/sounds';
import type { PrayerKey } from '@/utils/prayerNames';
import { searchText } from '@/utils/searchText';

export type AdhanTab = 'all' | PrayerKey;

type Makam = NonNullable<AdhanSoundEntry['makam']>;

interface AdhanSection {
  key: 'recent' | 'fajr' | NonNullable<AdhanSoundEntry['category']>;
  sounds: AdhanSoundEntry[];
}

interface AdhanFilter {
  tab: AdhanTab;
  search: string;
  makam?: Makam;
  /** What the search looks through. */
  textsOf: (sound: AdhanSoundEntry) => string[];
}

const FAJR_MAKAMS: readonly (Makam | undefined)[] = ['saba', 'hijaz'];

const RECENT = ADHAN_SOUNDS.filter(
  (sound, index) =>
    ['medine', 'makkah'].includes(sound.id) || index === ADHAN_SOUNDS.findIndex(({ category }) => category === 'modern'),
);
const RECOMMENDED = ADHAN_SOUNDS.filter(({ id }) => FAJR_RECOMMENDED_SOUNDS.includes(id));

/** What stands above the list whatever is searched for. */
export function highlightedAdhans(tab: AdhanTab): AdhanSection[] {
  if (tab === 'all') return [{ key: 'recent', sounds: RECENT }];
  return tab === 'imsak' ? [{ key: 'fajr', sounds: RECOMMENDED }] : [];
}

/** The adhans that fit, by category; none when nothing does. */
export function findAdhans({ tab, search, makam, textsOf }: AdhanFilter): AdhanSection[] {
  const wanted = searchText(search.trim());
  const found = ADHAN_SOUNDS.filter(
    (sound) =>
      (tab !== 'imsak' || sound.isFajrSpecial || FAJR_MAKAMS.includes(sound.makam)) &&
      (!wanted || textsOf(sound).some((text) => searchText(text).includes(wanted))) &&
      (!makam || sound.makam === makam),
  );
  const categories = new Map<AdhanSection['key'], AdhanSoundEntry[]>();
  for (const sound of found) {
    const { category = 'builtin' } = sound;
    categories.set(category, [...(categories.get(category) ?? []), sound]);
  }
  return [...categories].map(([key, sounds]) => ({ key, sounds }));
}
