import { useEffect, useState } from 'react';
import { useAppSelector } from '@/app/store/hooks';
import { serverNow } from '@/app/time/each-second';
import type { PremiumBusTicketConfig } from '@/config/editions/defaults/screen-config';
import { selectAppConfig } from '@/config/selectors';
import { toEpochMs } from '../ticket/ticket-times';

/** Timers of many hours can't be relied on. */
const MAX_RECHECK_MS = 30 * 60_000;

type WindowSettings = Pick<PremiumBusTicketConfig, 'applyCheckInWindow' | 'checkInWindowSecs'>;

const opensAt = ([first]: readonly string[] = [], { checkInWindowSecs = 0 }: WindowSettings) => {
  const startsAt = toEpochMs(first);
  return startsAt === undefined ? undefined : startsAt - checkInWindowSecs * 1000;
};

/** Check-in opens some time before the trip starts and stays open. Without a known start it is open. */
export function isWithinCheckInWindow(
  startTimes: readonly string[] | undefined,
  now: number,
  settings: WindowSettings,
) {
  return !settings.applyCheckInWindow || (opensAt(startTimes, settings) ?? now) <= now;
}

/** Whether check-in is open now. With `isStopped`, the hook doesn't wait for it to open. */
export function useShuttleCheckInWindow(startTimes: readonly string[] | undefined, isStopped: boolean) {
  const settings = useAppSelector(selectAppConfig).screenConfig.ticketScreenConfig.PremiumBusTicketConfig;
  const [now, setNow] = useState(serverNow);
  const isOpen = isWithinCheckInWindow(startTimes, now, settings);
  const recheckAt = isOpen || isStopped ? undefined : opensAt(startTimes, settings);

  // biome-ignore lint/correctness/useExhaustiveDependencies: a recheck that came too early leads to the next one
  useEffect(() => {
    if (recheckAt === undefined) return undefined;
    const wait = Math.min(Math.max(0, recheckAt - serverNow()), MAX_RECHECK_MS);
    const timer = setTimeout(() => setNow(serverNow()), wait);
    return () => clearTimeout(timer);
  }, [recheckAt, now]);
  return isOpen;
}
