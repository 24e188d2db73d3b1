import { onDataCleared } from '@/storage/dataCleared';
import { createDelayedPush } from './delayedPush';
import { finishDeletions } from './account/deletions';
import { ownFetch } from './account/ownFetch';
import { mayExchange } from './account/syncSettings';

interface Position {
  surah: number;
  lastVerse: number;
  lastPage: number;
  juzNumber: number;
  mode: string;
}

/** Tells the backend where the reader is; only the last of several positions counts, whatever their surahs. */
export const pushSurahPosition = createDelayedPush(
  async ({ surah, ...position }: Position) => {
    if (!(await mayExchange())) return;
    await finishDeletions();
    await ownFetch(`/user/progress/surah/${surah}`, { method: 'PUT', body: JSON.stringify(position) });
  },
  [2000, 4000],
);

onDataCleared('progress-store', pushSurahPosition.cancel);
