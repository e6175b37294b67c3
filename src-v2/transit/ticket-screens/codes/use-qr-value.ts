import { createContext, use, useEffect, useState } from 'react';
import type { FRFSStationAPI } from '@/api/entities/transit/transit-stops';
import { selectOperatingCity } from '@/app/session/session-selectors';
import { useAppStateChange } from '@/app/session/use-app-state-change';
import { useAppSelector } from '@/app/store/hooks';
import { serverNow } from '@/app/time/each-second';
import { selectNewFeatureFlags } from '@/config/selectors';
import { distanceMetres } from '@/maps/geometry/spherical-geometry';

const BANGALORE = { lat: 12.9716, lon: 77.5946 };
const CITY_RADIUS_METRES = 60_000;

/** Where the ticket's first ride begins. */
export const TicketStart = createContext<FRFSStationAPI | undefined>(undefined);

/**
 * Also a rider whose city the app doesn't know, for want of their position, stands before Bangalore's gates.
 */
function useIsForBangalore() {
  const { lat, lon } = use(TicketStart) ?? {};
  const isThere = useAppSelector(selectOperatingCity)?.toLowerCase() === 'bangalore';
  return isThere || (!!lat && !!lon && distanceMetres({ lat, lon }, BANGALORE) < CITY_RADIUS_METRES);
}

/** A ticket's text with the second at which it is shown, by which a gate refuses a screenshot. */
export const withTimeSuffix = (ticket: string, now: number) =>
  `${ticket}#{${Math.floor(now / 1000).toString(16)}||0.0|0.0|}`;

/**
 * What a ticket's code holds. Where the gates ask for the time in it, it is renewed at the remote interval.
 */
export function useQrValue(ticket: string) {
  const { dynamicRefresh, refreshTime } = useAppSelector(selectNewFeatureFlags).multimodalTicketConfig;
  const isDynamic = useIsForBangalore() || dynamicRefresh;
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
