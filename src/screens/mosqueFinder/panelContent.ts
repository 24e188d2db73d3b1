interface Finder {
  hasDetail: boolean;
  isSearch: boolean;
  isFavoritesOnly: boolean;
  /** Undefined until the phone has told. */
  mayLocate: boolean | undefined;
  isLoading: boolean;
  hasFailed: boolean;
  /** How many mosques there are to show. */
  count: number;
}

/** What the panel shows below its search field. */
export type PanelContent = 'detail' | 'permission' | 'list' | 'problem' | 'waiting' | 'nothing';

export function panelContent({ hasDetail, isSearch, isFavoritesOnly, mayLocate, isLoading, hasFailed, count }: Finder): PanelContent {
  if (hasDetail) return 'detail';
  if (mayLocate === false && !isSearch && !isFavoritesOnly && !isLoading) return 'permission';
  if (count > 0) return 'list';
  if (hasFailed) return 'problem';
  // Favourites are on the phone: there is nothing to wait for.
  if (!isFavoritesOnly && (isLoading || mayLocate === undefined)) return 'waiting';
  return 'nothing';
}
