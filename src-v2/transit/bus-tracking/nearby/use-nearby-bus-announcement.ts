import { useEffect, useEffectEvent } from 'react';
import { selectScreenReaderEnabled } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { busesOf } from '@/maps/nearby/nearby-buses';
import type { NearbyDriversRes } from '@/maps/nearby/nearby-drivers-res';
import { screenReader } from '@/platform/screen-reader/screen-reader';

const FIRST_WAIT_MS = 2500;
/** How much longer to wait for buses before saying that there are none. */
const SECOND_WAIT_MS = 3500;

const getNearbyBusRouteNames = (answer: NearbyDriversRes | undefined) => [
  ...new Set((answer ? busesOf(answer) : []).flatMap(({ vehicle }) => vehicle.shortName?.trim() || [])),
];

function buildNearbyBusAnnouncement(names: readonly string[]) {
  if (names.length === 0) return 'Live bus tracking on. No live buses around you right now.';
  return `Live bus tracking on. ${names.length} ${names.length === 1 ? 'bus' : 'buses'} on the map. ${names.join(', ')}.`;
}

/** Tells a screen reader's user which buses are on the map, once each time that they are switched on. */
export function useNearbyBusAnnouncement({
  enabled,
  nearbyDrivers,
}: {
  enabled: boolean;
  nearbyDrivers?: NearbyDriversRes;
}) {
  const isActive = useAppSelector(selectScreenReaderEnabled) && enabled;
  const latestNames = useEffectEvent(() => getNearbyBusRouteNames(nearbyDrivers));
  useEffect(() => {
    if (!isActive) return undefined;
    const announce = () =>
      screenReader.announce(buildNearbyBusAnnouncement(latestNames()), { interrupts: true });
    let timer = setTimeout(() => {
      if (latestNames().length > 0) announce();
      else timer = setTimeout(announce, SECOND_WAIT_MS);
    }, FIRST_WAIT_MS);
    return () => clearTimeout(timer);
  }, [isActive]);
}
