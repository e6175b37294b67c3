/** Milliseconds on a clock that goes on evenly when the time of day is set anew. */
export const steadyNow = (): number => globalThis.performance?.now() ?? Date.now();

/** Whole milliseconds from one moment to another, absent when either is. */
export const msBetween = (start: number | undefined, end: number | undefined) =>
  start === undefined || end === undefined ? undefined : Math.max(0, Math.round(end - start));

let attempts = 0;

export function newAttemptId(): string {
  attempts++;
  return [Date.now().toString(36), attempts.toString(36), Math.random().toString(36).slice(2, 8)].join('-');
}
