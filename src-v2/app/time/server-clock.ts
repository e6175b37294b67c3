import { getNumberItem, setNumberItem } from '../storage/storage';

/** Milliseconds from the device's clock to the server's; unset until a quick answer has told the time. */
let offsetMs: number | undefined;

/** The offset as an earlier run has stored it: tickets are shown underground, without a connection. */
let keptMs: number | undefined;

const WORTH_KEEPING_MS = 5000;
/** The header names whole seconds, and an answer is read a moment after it has come. */
const ROUGHLY_MS = 2000;
const QUICK_MS = 3000;

function keptOffset() {
  keptMs ??= getNumberItem('SERVER_CLOCK_OFFSET') ?? 0;
  return keptMs;
}

/**
 * Learns the server's time from the "date" header of an answer. One that took long was written at any moment
 * of that time: it only puts a clock right that can't be.
 */
export function recordServerClock(dateHeader: string | null | undefined, tookMs = 0) {
  const serverTime = Date.parse(dateHeader ?? '');
  if (!Number.isFinite(serverTime)) return;
  const toldMs = serverTime - Date.now();
  const knownMs = lastKnownClockOffsetMs();
  const canBeRight = knownMs > toldMs - ROUGHLY_MS && knownMs < toldMs + tookMs + ROUGHLY_MS;
  offsetMs = tookMs >= QUICK_MS && canBeRight ? knownMs : toldMs;
  if (Math.abs(offsetMs - keptOffset()) < WORTH_KEEPING_MS) return;
  keptMs = offsetMs;
  setNumberItem('SERVER_CLOCK_OFFSET', offsetMs);
}

export const getServerClockOffsetMs = () => offsetMs;

export const lastKnownClockOffsetMs = () => offsetMs ?? keptOffset();
