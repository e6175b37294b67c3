import { getNumberItem, setNumberItem } from '../storage/storage';

/** Milliseconds from the device's clock to the server's; unset until a quick answer has told the time. */
let offsetMs: number | undefined;

/** The offset as an earlier run has stored it: tickets are shown underground, without a connection. */
let keptMs: number | undefined;

const WORTH_KEEPING_MS = 5000;

function keptOffset() {
  keptMs ??= getNumberItem('SERVER_CLOCK_OFFSET') ?? 0;
  return keptMs;
}

/** Learns the server's time from the "date" header of an answer. */
export function recordServerClock(dateHeader: string | null | undefined) {
  const serverTime = Date.parse(dateHeader ?? '');
  if (!Number.isFinite(serverTime)) return;
  offsetMs = serverTime - Date.now();
  if (Math.abs(offsetMs - keptOffset()) < WORTH_KEEPING_MS) return;
  keptMs = offsetMs;
  setNumberItem('SERVER_CLOCK_OFFSET', offsetMs);
}

export const getServerClockOffsetMs = () => offsetMs;

export const lastKnownClockOffsetMs = () => offsetMs ?? keptOffset();
