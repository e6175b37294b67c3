/*
 * Turns the latest nearby answer into route names, words them as a sentence and speaks it after a
 * delay. At most one timer is pending, and the names are read when it fires, so an answer that
 * arrives during the wait counts without restarting it.
 */
import { useEffect, useEffectEvent } from 'react';
import { selectScreenReaderEnabled } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { getTranslationString as t } from '@/i18n/translate';
import { busesOf } from '@/maps/nearby/nearby-buses';
import type { NearbyDriversRes } from '@/maps/nearby/nearby-drivers-res';
import { screenReader } from '@/platform/screen-reader/screen-reader';
import { trackingTexts as texts } from '../../buses/tracking-texts';

const FIRST_WAIT_MS = 2500;
/** How much longer to wait for buses before saying that there are none. */
const SECOND_WAIT_MS = 3500;

/**
 * Names are trimmed before the set drops repeats, and blank ones vanish as empty arrays: "335E ",
 * "335E" and "" give one name.
 */
const getNearbyBusRouteNames = (answer: NearbyDriversRes | undefined) => [
  ...new Set((answer ? busesOf(answer) : []).flatMap(({ vehicle }) => vehicle.shortName?.trim() || [])),
];

function busesOnMapText(names: readonly string[]) {
  if (names.length === 0) return t(texts.NoLiveBusesAround);
  const list = names.join(', ');
  return names.length === 1 ? t(texts.OneBusOnMap, [list]) : t(texts.BusesOnMap, [names.length, list]);
}

const buildNearbyBusAnnouncement = (names: readonly string[]) =>
  t(texts.LiveBusesOn, [busesOnMapText(names)]);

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
    // The first check speaks only if there are names; otherwise the second speaks either way, 6000
    // ms after the start. Reusing `timer` lets the cleanup cancel whichever wait is pending.
    let timer = setTimeout(() => {
      if (latestNames().length > 0) announce();
      else timer = setTimeout(announce, SECOND_WAIT_MS);
    }, FIRST_WAIT_MS);
    return () => clearTimeout(timer);
  }, [isActive]);
}
