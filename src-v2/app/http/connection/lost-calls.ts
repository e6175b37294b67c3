let lostAt = 0;

/** A call has ended without an answer. */
export function noteLostCall() {
  lostAt = Date.now();
}

/** Whether a call has ended without an answer since then. */
export const wasCallLostSince = (time: number) => lostAt >= time;
