import { MosqueSearch } from '@/components/mosque/MosqueSearch';
import { useLater } from '@/hooks/useLater';
import { useMosqueSearch } from '@/hooks/useMosqueList';
import type { Mosque } from '@/services/mosqueApi';
import { type ColorScheme, resolveAll } from '@/theme/tokens';

const BLUR_DELAY_MS = 200;

interface FinderSearchProps {
  mosques: Mosque[];
  searchByName: (text: string) => Promise<void>;
  onSelect: (mosque: Mosque) => void;
  /** Whether there is something in the field. */
  onSearching: (isSearching: boolean) => void;
  scheme: ColorScheme;
}

/** Holds what is typed, so that a letter draws neither the map nor the list. */
export function FinderSearch({ mosques, searchByName, onSelect, onSearching, scheme }: FinderSearchProps) {
  const search = useMosqueSearch(mosques, searchByName);
  const blur = useLater();
  return (
    <MosqueSearch
      query={search.query}
      suggestions={search.suggestions}
      onChange={(text) => {
        search.change(text);
        onSearching(text.trim() !== '');
      }}
      onSubmit={search.submit}
      onClear={() => {
        search.clear();
        onSearching(false);
      }}
      onFocus={() => search.setSuggesting(true)}
      // A tap on a suggestion takes the focus first.
      onBlur={() => blur.plan(BLUR_DELAY_MS, () => search.setSuggesting(false))}
      onSelect={(mosque) => {
        search.setSuggesting(false);
        onSelect(mosque);
      }}
      colors={resolveAll(scheme)}
    />
  );
}
