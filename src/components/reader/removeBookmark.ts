import type { Translate } from '@/i18n';
import { showAlert } from '@/platform/alerts';
import { useBookmarkStore } from '@/stores/bookmarkStore';

/** Removes the mark of a verse; asks first where the user's note would go with it. */
export function removeBookmark(surah: number, verse: number, t: Translate): void {
  const store = useBookmarkStore.getState();
  const remove = () => store.removeBookmark(surah, verse);
  if (!store.getBookmark(surah, verse)?.note) return remove();
  showAlert(t('reader.removeBookmark'), t('reader.removeNoteToo'), [
    { text: t('common.cancel'), style: 'cancel' },
    { text: t('common.delete'), style: 'destructive', onPress: remove },
  ]);
}
