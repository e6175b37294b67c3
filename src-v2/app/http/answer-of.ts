interface RunningQuery<T> {
  unwrap(): Promise<T>;
  unsubscribe(): void;
}

/**
 * The answer of a query that no screen reads: `answerOf(dispatch(endpoint.initiate(id, { forceRefetch:
 * true })))`. With `subscribe: false` in its place, the cache would abort the next request for the same
 * thing when it forgets this one.
 */
export async function answerOf<T>(query: RunningQuery<T>): Promise<T> {
  try {
    return await query.unwrap();
  } finally {
    query.unsubscribe();
  }
}
