interface KeptAnswer {
  from: readonly unknown[];
  answer: unknown;
}

/** Keeps one answer under each name for as long as all that it was made from stays the same. */
export function createKeptAnswers() {
  const kept = new Map<string, KeptAnswer>();

  return <T>(name: string, from: readonly unknown[], work: () => T): T => {
    const last = kept.get(name);
    if (last?.from.every((part, i) => part === from[i])) return last.answer as T;
    const answer = work();
    kept.set(name, { from, answer });
    return answer;
  };
}
