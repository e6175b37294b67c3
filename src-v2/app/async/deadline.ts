/** Gives a task a time limit. The signal tells the task to stop, and the caller never waits longer. */
export async function deadline<T>(limitMs: number, task: (signal: AbortSignal) => Promise<T>): Promise<T> {
  const controller = new AbortController();
  let timer: ReturnType<typeof setTimeout> | undefined;
  const timeUp = new Promise<never>((_, reject) => {
    timer = setTimeout(() => {
      reject(new Error(`no answer within ${limitMs} ms`));
      controller.abort();
    }, limitMs);
  });
  try {
    return await Promise.race([task(controller.signal), timeUp]);
  } finally {
    clearTimeout(timer);
  }
}
