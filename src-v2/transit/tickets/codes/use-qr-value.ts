import { useEffect, useState } from 'react';
import { selectOperatingCity } from '@/app/session/session-selectors';
import { useAppStateChange } from '@/app/session/use-app-state-change';
import { useAppSelector } from '@/app/store/hooks';
import { serverNow } from '@/app/time/each-second';
import { selectNewFeatureFlags } from '@/config/selectors';

/** A ticket's text with the second at which it is shown, by which a gate refuses a screenshot. */
export const withTimeSuffix = (ticket: string, now: number) =>
  `${ticket}#{${Math.floor(now / 1000).toString(16)}||0.0|0.0|}`;

/** What a ticket's code holds. Where the gates ask for the time in it, it is renewed at the remote interval. */
export function useQrValue(ticket: string) {
  const { dynamicRefresh, refreshTime } = useAppSelector(selectNewFeatureFlags).multimodalTicketConfig;
  const isDynamic = useAppSelector(selectOperatingCity)?.toLowerCase() === 'bangalore' || dynamicRefresh;
  const [now, setNow] = useState(serverNow);

  useEffect(() => {
    if (!isDynamic) return;
    const timer = setInterval(() => setNow(serverNow()), refreshTime);
    return () => clearInterval(timer);
  }, [isDynamic, refreshTime]);
  // Timers rest while the phone is in a pocket, and the code is needed the moment it comes out.
  useAppStateChange({ onActive: () => setNow(serverNow()) });

  return ticket && isDynamic ? withTimeSuffix(ticket, now) : ticket;
}
