import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { useLanguage } from '@/contexts/LanguageContext';
import { messageOf } from '@/utils/messageOf';
import { type IsNewest, useNewest } from '@/utils/newest';
import { useRetries } from './useRetries';

export interface Asked<T> {
  /** Null until this question has been answered; a later failure leaves it. */
  answer: T | null;
  /** As `answer`, or while that is null the one to an earlier question, which may stay on show meanwhile. */
  lastAnswer: T | null;
  /** Until the first answer or failure, also where there is no question yet; then during each new load. */
  isLoading: boolean;
  /** Why this question's last load failed, until a later one succeeds. For the logs: `LoadProblem` tells the user. */
  error: string | null;
  /** Loads anew, and resolves to false if that failed. */
  refresh: () => Promise<boolean>;
  /** For what the screen changes in the answer by itself. */
  change: (next: (answer: T) => T) => void;
}

export interface KeptAnswer<T> {
  answer: T;
  /** Fresh and whole, so that the backend needn't be asked. */
  isEnough: boolean;
}

type Answers<T> = readonly (readonly [question: string, answer: T])[];

/** So many questions keep their answers: whoever leafs back sees them at once. */
const MOST_ANSWERS = 12;

const withAnswer = <T>(answers: Answers<T>, question: string, answer: T): Answers<T> => [
  ...answers.filter(([other]) => other !== question).slice(1 - MOST_ANSWERS),
  [question, answer],
];

/**
 * Asks the backend something for a screen: at the start, whenever the question or the language changes, and after a failure
 * until there is an answer. Null is no question. What `readKept` finds on the phone shows until the backend has answered.
 *
 *     const { answer, error, refresh } = useAnswer(number, () => fetchSure(number));
 */
export function useAnswer<T>(question: unknown, ask: () => Promise<T>, readKept?: () => Promise<KeptAnswer<T> | undefined>): Asked<T> {
  const { language, isLoaded } = useLanguage();
  const asked = isLoaded && question !== null ? JSON.stringify([language, question]) : undefined;
  /** The newest last. */
  const [answers, setAnswers] = useState<Answers<T>>([]);
  const [load, setLoad] = useState<{ of?: string; isLoading: boolean; error: string | null }>({ isLoading: true, error: null });
  const loads = useNewest();
  const underWay = useRef<{ of: string; isNewest: IsNewest; end: Promise<boolean> }>(undefined);

  const refresh = (): Promise<boolean> => {
    if (!asked) return Promise.resolve(true);
    if (underWay.current?.of === asked && underWay.current.isNewest()) return underWay.current.end;

    const isNewest = loads.begin();
    const show = (answer: T) => {
      if (isNewest()) setAnswers((others) => withAnswer(others, asked, answer));
    };
    const finish = (error: string | null) => {
      if (!isNewest()) return true;
      underWay.current = undefined;
      setLoad({ of: asked, isLoading: false, error });
      return error === null;
    };
    const run = async () => {
      const kept = await readKept?.();
      if (kept) show(kept.answer);
      // Another language may have been chosen meanwhile: its answer mustn't pass for one in this.
      if (kept?.isEnough || !isNewest()) return finish(null);
      return ask().then(
        (answer) => {
          show(answer);
          return finish(null);
        },
        (error: unknown) => finish(messageOf(error) || 'Veri yüklenemedi'),
      );
    };
    setLoad((before) => (before.of === asked ? { ...before, isLoading: true } : before));
    const end = run();
    underWay.current = { of: asked, isNewest, end };
    return end;
  };

  const start = useEffectEvent(() => void refresh());
  useEffect(() => start(), [asked]);

  const isOfThis = load.of === asked;
  const error = isOfThis ? load.error : null;
  const own = answers.find(([other]) => other === asked);
  // A kept answer is still to be renewed after a failure. A list that came, and may have grown since, mustn't change under a
  // reader's eyes.
  useRetries(error !== null && (!own || readKept !== undefined), refresh);

  return {
    answer: own ? own[1] : null,
    lastAnswer: (own ?? answers.at(-1))?.[1] ?? null,
    isLoading: !isOfThis || load.isLoading,
    error,
    refresh,
    change: (next) => setAnswers((all) => all.map(([other, answer]) => [other, other === asked ? next(answer) : answer])),
  };
}
