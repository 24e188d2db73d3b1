import { type Ref, useImperativeHandle } from 'react';
import { MosqueSearch } from '@/components/mosque/MosqueSearch';
import { useLater } from '@/hooks/useLater';
import { useMosqueSearch } from '@/hooks/useMosqueSearch';
import type { FoundMosques } from '@/hooks/useMosques';
import type { Mosque } from '@/services/mosqueApi';
import { type ColorScheme, resolveAll } from '@/theme/tokens';

const BLUR_DELAY_MS = 200;

interface FinderSearchProps {
  /** Searches for a text as if the user had typed it. */
  ref: Ref<(text: string) => void>;
  /** What can be suggested before the backend has answered. */
  known: Mosque[];
  found: FoundMosques | null;
  searchByName: (text: string) => Promise<void>;
  onSelect: (mosque: Mosque) => void;
  onFocus: () => void;
  scheme: ColorScheme;
}

/** Holds what is typed, so that a letter draws neither the map nor the list. */
export function FinderSearch({ ref, known, found, searchByName, onSelect, onFocus, scheme }: FinderSearchProps) {
  const search = useMosqueSearch(known, found, searchByName);
  const blur = useLater();
  useImperativeHandle(ref, () => search.searchFor);
  return (
    <MosqueSearch
      query={search.query}
      suggestions={search.suggestions}
      onChange={search.change}
      onSubmit={() => search.searchFor(search.query)}
      onClear={search.clear}
      onFocus={() => {
        blur.cancel();
        search.setSuggesting(true);
        onFocus();
      }}
      // The suggestions stay a moment longer: a tap on one, or the key that leads to it, first takes the focus away.
      onBlur={() => blur.plan(BLUR_DELAY_MS, () => search.setSuggesting(false))}
      onSelect={(mosque) => {
        search.setSuggesting(false);
        onSelect(mosque);
      }}
      colors={resolveAll(scheme)}
    />
  );
}
