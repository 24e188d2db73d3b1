import type { Coordinates } from '@/platform/location';
import { getSuggestedMethod, type SuggestedMethodReply } from '@/services/prayerTimes';
import { useAnswer } from './useAnswer';

/** The method and madhab that are usual at a place, once the backend has named them. */
export function useUsualMethod(place: Coordinates | null): SuggestedMethodReply | null {
  const { latitude, longitude } = place ?? {};
  const question = latitude === undefined || longitude === undefined ? null : ([latitude, longitude] as const);
  return useAnswer(question, () => getSuggestedMethod(...question!)).answer;
}
