/** Whoever asks the same while the answer is under way waits for that one, too. */
export function together<Question, Answer>(ask: (question: Question) => Promise<Answer>) {
  const underWay = new Map<string, Promise<Answer>>();
  return (question: Question): Promise<Answer> => {
    const key = JSON.stringify(question);
    let answer = underWay.get(key);
    if (!answer) {
      answer = ask(question).finally(() => underWay.delete(key));
      underWay.set(key, answer);
    }
    return answer;
  };
}
