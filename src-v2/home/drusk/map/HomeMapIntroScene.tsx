/*
 * Runs the map's live content through hooks and renders nothing. `useLookout` gives the centre,
 * and the state of the bus search goes to the store as flags. A retry comes the other way: a flag
 * in the store starts it and is cleared after the attempt.
 */
import { useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent } from 'react';
import { quietly } from '@/app/async/quietly';
import { selectAppState } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import { useNearbyVehicleMarkers } from '@/maps/nearby/use-nearby-vehicle-markers';
import { openBus } from '../../map/open-bus';
import {
  selectDruskHomeBusRetryPending,
  setDruskHomeBusCountStale,
  setDruskHomeNearbyFetchingAfterMapMove,
  settleDruskHomeBusRetry,
} from '../drusk-home-slice';
import { useLookout } from './use-lookout';
import { useStopPins } from './use-stop-pins';

/**
 * The live buses and the stops on the home map, around the rider or wherever
 * the rider has moved the open map.
 */
export function HomeMapIntroScene() {
  const isFocused = useIsFocused();
  const isAppActive = useAppSelector(selectAppState) === 'active';
  const { centre, isElsewhere } = useLookout();
  const { isLooking, hasFailed, retry } = useNearbyVehicleMarkers({
    enabled: isFocused && isAppActive,
    travelMode: 'Bus',
    center: isElsewhere ? centre : undefined,
    onBusPress: openBus,
  });
  useStopPins(centre);

  // A search around the rider doesn't count as one after a map move.
  const isFetching = isElsewhere && isLooking;
  useEffect(() => void dispatch(setDruskHomeNearbyFetchingAfterMapMove(isFetching)), [isFetching]);
  useEffect(() => void dispatch(setDruskHomeBusCountStale(hasFailed)), [hasFailed]);

  const isRetrying = useAppSelector(selectDruskHomeBusRetryPending);
  // An effect event sees the latest `retry` without making it a dependency, so a new function
  // doesn't start a second attempt. Settling turns the flag false, which lets the next request
  // trigger the effect again.
  const tryAgain = useEffectEvent(async () => {
    await quietly('The buses on the map weren’t asked for again:', async () => retry());
    dispatch(settleDruskHomeBusRetry());
  });
  useEffect(() => {
    if (isRetrying) void tryAgain();
  }, [isRetrying]);
  return null;
}
