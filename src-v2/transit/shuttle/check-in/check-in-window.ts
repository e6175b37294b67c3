/*
 * Works out whether check-in is open from the first start time, the server's clock and the
 * settings of the ticket screen. The rule is a pure function of these, and the hook only feeds it
 * with fresh values.
 */
import { useAppSelector } from '@/app/store/hooks';
import { serverNow } from '@/app/time/each-second';
import { useEachSecond } from '@/app/time/use-each-second';
import type { PremiumBusTicketConfig } from '@/config/editions/defaults/screen-config';
import { selectAppConfig } from '@/config/selectors';
import { toEpochMs } from '../ticket/ticket-times';

type WindowSettings = Pick<PremiumBusTicketConfig, 'applyCheckInWindow' | 'checkInWindowSecs'>;

/**
 * A start at 10:00:00 with 1800 seconds gives 09:30:00, in epoch milliseconds.
 */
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
  // The opening moment itself counts as open. An unknown start is replaced by now, and now <= now
  // holds.
  return !settings.applyCheckInWindow || (opensAt(startTimes, settings) ?? now) <= now;
}

/** Whether check-in is open now. */
export function useShuttleCheckInWindow(startTimes: readonly string[] | undefined) {
  const settings = useAppSelector(selectAppConfig).screenConfig.ticketScreenConfig.PremiumBusTicketConfig;
  // The clock is read inside the callback, so each run compares with the current time.
  return useEachSecond(() => isWithinCheckInWindow(startTimes, serverNow(), settings));
}
