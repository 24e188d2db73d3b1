import type { Translate, TranslationKey } from '@/i18n';

export type SearchCategoryType = 'mekke' | 'medine' | 'stories' | 'worship' | 'secde';

/** What a chip says, and the word under which the backend knows its verses, whatever the language. */
export const POPULAR_SEARCH_TOPICS = [
  { label: 'searchScreen.topicDua', query: 'Dua' },
  { label: 'searchScreen.topicPatience', query: 'Sabır' },
  { label: 'searchScreen.topicGratitude', query: 'Şükür' },
  { label: 'searchScreen.topicPrayer', query: 'Namaz' },
  { label: 'searchScreen.topicParadise', query: 'Cennet' },
  { label: 'searchScreen.topicRepentance', query: 'Tövbe' },
  { label: 'searchScreen.topicJustice', query: 'Adalet' },
  { label: 'searchScreen.topicMercy', query: 'Rahmet' },
] as const satisfies readonly { label: TranslationKey; query: string }[];

/** What the backend is to look for when a user asks for one of these topics by its name. */
export const wordOfTopic = (text: string, t: Translate): string =>
  POPULAR_SEARCH_TOPICS.find(({ label }) => t(label) === text.trim())?.query ?? text;
