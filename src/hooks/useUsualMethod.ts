import type { Coordinates } from '@/platform/location';
import { cacheUsualMethod, getCachedUsualMethod } from '@/services/offlineCache';
import { getSuggestedMethod, type SuggestedMethodReply } from '@/services/prayerTimes';
import { isRecord } from '@/utils/json';
import { type KeptAnswer, useAnswer } from './useAnswer';

/**
 * The method and madhab that are usual at a place, once the backend has named them. Whoever comes home without a network
 * gets those of the last time: the times that the phone still holds are by them.
 */
export function useUsualMethod(place: Coordinates | null): SuggestedMethodReply | null {
  const { latitude, longitude } = place ?? {};
  const question = latitude === undefined || longitude === undefined ? null : { latitude, longitude };
  const ask = async () => {
    const usual = await getSuggestedMethod(question!.latitude, question!.longitude);
    void cacheUsualMethod(question!, usual);
    return usual;
  };
  const readKept = async (): Promise<KeptAnswer<SuggestedMethodReply> | undefined> => {
    const entry = await getCachedUsualMethod(question!);
    return isRecord(entry?.data) ? { answer: entry.data, isEnough: false } : undefined;
  };
  return useAnswer(question, ask, readKept).answer;
}
