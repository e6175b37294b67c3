/** Milliseconds from the device's clock to the server's; unset until a quick answer has told the time. */
let offsetMs: number | undefined;

/** Learns the server's time from the "date" header of an answer. */
export function recordServerClock(dateHeader: string | null | undefined) {
  const serverTime = Date.parse(dateHeader ?? '');
  if (Number.isFinite(serverTime)) offsetMs = serverTime - Date.now();
}

export const getServerClockOffsetMs = () => offsetMs;
