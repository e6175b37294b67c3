let instances = 0;
let completions = 0;
const waiting = new Map<number | undefined, () => void>();

export const createBusTrackingInstanceId = () => `bus-tracking-${++instances}`;

/** An id to send with an intent, and a promise that resolves when the flow has carried that intent out. */
export function awaitBusTrackingIntent() {
  const completionId = ++completions;
  return { completionId, done: new Promise<void>(resolve => waiting.set(completionId, resolve)) };
}

export function completeBusTrackingIntent(completionId: number | undefined) {
  waiting.get(completionId)?.();
  waiting.delete(completionId);
}
