import { API_URL, fetchWithTimeout } from './apiClient';
import { createDelayedPush } from './delayedPush';
import { getDeviceId } from './deviceId';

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
    const reply = await fetchWithTimeout(`${API_URL}/user/progress/surah/${surah}`, {
      method: 'PUT',
      headers: { 'Content-Type': 'application/json', 'X-Device-Id': await getDeviceId() },
      body: JSON.stringify(position),
    });
    if (!reply.ok) throw new Error(`Status ${reply.status}`);
  },
  [2000, 4000],
);
