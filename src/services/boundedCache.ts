import { together } from '@/utils/together';

/** Keeps the latest answers in memory. A question that fails has the empty answer, and is asked again the next time. */
export function createBoundedCache<Question, Answer>(capacity: number, ask: (question: Question) => Promise<Answer>, empty: Answer) {
  // In the order in which they came.
  const answers = new Map<string, Answer>();
  const askOnce = together(async (question: Question) => {
    const answer = await ask(question);
    answers.set(JSON.stringify(question), answer);
    const [oldest] = answers.keys();
    if (answers.size > capacity && oldest !== undefined) answers.delete(oldest);
    return answer;
  });
  return {
    peek: (question: Question): Answer | undefined => answers.get(JSON.stringify(question)),
    get: async (question: Question): Promise<Answer> =>
      answers.get(JSON.stringify(question)) ?? askOnce(question).catch(() => empty),
    clear: (): void => answers.clear(),
  };
}
