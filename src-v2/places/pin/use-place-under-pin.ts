import { use, useEffect, useEffectEvent, useState } from 'react';
import { latestOnly } from '@/app/async/latest-only';
import { useRetryUnanswered } from '@/app/http/connection/use-retry-unanswered';
import type { LatLong, LocationObject } from '@/app/session/places';
import { useAppSelector } from '@/app/store/hooks';
import { fromLatLng } from '@/maps/geometry/spherical-geometry';
import { MapContext } from '@/maps/map-context';
import { selectCurrentRegion, selectMapIsMoved } from '@/maps/map-slice';
import type { SettledRegion } from '@/maps/scene/map-records';
import type { ActiveInput } from '../resolve/autocomplete-session';
import { placeAt } from '../resolve/place-at';

export type PinState = 'moving' | 'resolving' | 'ready' | 'failed';

interface PinOptions {
  /** Whether the place has to be served as a pickup or as a destination. */
  input: ActiveInput;
  /** Called with the answer to the newest look-up. */
  onPlace?(place: LocationObject): void;
  /** Whether to look up where the map has come to rest. By default only the rider's own moves count. */
  shouldLookUp?(settled: SettledRegion): boolean;
}

type LookUp =
  | { status: 'resolving'; point: LatLong }
  | { status: 'failed'; point: LatLong; error: unknown }
  | { status: 'ready'; place?: LocationObject };

/**
 * The place under the pin in the middle of the map. It writes nothing to the store. Of several
 * moves only the last one counts, and `place` is absent unless the state is "ready", so a caller
 * can't hand over an earlier place.
 */
export function usePlaceUnderPin({
  input,
  onPlace,
  shouldLookUp = ({ isGesture }) => isGesture,
}: PinOptions) {
  const { mapRef } = use(MapContext);
  const settled = useAppSelector(state => selectCurrentRegion(state, mapRef.current?.mapId));
  const isMoving = useAppSelector(state => selectMapIsMoved(state, mapRef.current?.mapId));
  const [settledBefore] = useState(settled);
  const [newest] = useState(() => latestOnly((find: () => Promise<LocationObject>) => find()));
  const [lookUp, setLookUp] = useState<LookUp>({ status: 'ready' });

  const pinAt = async (point: LatLong) => {
    setLookUp({ status: 'resolving', point });
    try {
      const place = await newest(async () => (await placeAt(point, input)).location);
      if (!place) return;
      onPlace?.(place);
      setLookUp({ status: 'ready', place });
    } catch (error) {
      setLookUp({ status: 'failed', point, error });
    }
  };

  /** Takes a place that is known already, and drops the look-up that is under way. */
  const setPlace = (place: LocationObject) => {
    void newest(async () => place);
    setLookUp({ status: 'ready', place });
  };

  // Drops the look-up when the pin is left: the rider may choose another place before its answer comes.
  useEffect(() => () => void newest(() => new Promise<never>(() => {})), [newest]);

  const onSettled = useEffectEvent(() => {
    if (shouldLookUp(settled)) void pinAt(fromLatLng(settled.region));
  });
  useEffect(() => {
    if (settled !== settledBefore) onSettled();
  }, [settled, settledBefore]);

  const state: PinState = isMoving && lookUp.status === 'ready' ? 'moving' : lookUp.status;
  const retry = () => {
    if (lookUp.status !== 'ready') void pinAt(lookUp.point);
  };
  useRetryUnanswered(lookUp.status === 'failed' ? lookUp.error : undefined, retry);
  return {
    state,
    place: lookUp.status === 'ready' && !isMoving ? lookUp.place : undefined,
    pinAt,
    setPlace,
    retry,
  };
}
