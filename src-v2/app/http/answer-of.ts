interface RunningQuery<T> {
  unwrap(): Promise<T>;
  unsubscribe(): void;
}

/**
 * The answer of a query that no screen reads: `answerOf(dispatch(endpoint.initiate(id, { forceRefetch: true })))`. The
 * cache holds on to it until then; without a reader it would give up the next request for the same thing, too.
 */
export async function answerOf<T>(query: RunningQuery<T>): Promise<T> {
  try {
    return await query.unwrap();
  } finally {
    query.unsubscribe();
  }
}
