import { createContext, useEffect, useEffectEvent, useRef, useState } from 'react';
import { logger } from '@/app/log/logger';
import {
  selectCurrentLocationCoords,
  selectHasRequestedLocationPermission,
  selectIsInUse,
} from '@/app/session/session-selectors';
import { sessionActions } from '@/app/session/session-slice';
import { useAppStateChange } from '@/app/session/use-app-state-change';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch, store } from '@/app/store/store';
import { devicePosition } from '@/platform/location/device-position';
import { type GeoLocationResp, getBestPossibleLocation, positionAt, positionFrom } from './current-position';
import { lookingForPosition } from './first-position';
import { isLocationOff, requestLocationAccess } from './location-permission';
import { standInMoves, standInPosition } from './mock-position';
import { getPrefetchedLocation } from './prefetched-location';
import { useLocationPermissionModal } from './use-location-permission-modal';
import { isVaguerThan } from './vague-position';

interface PositionAccess {
  /** The rider's position can't be known as things are. */
  isOff: boolean;
  /** Asks the rider to change that. */
  turnOn(): void;
}

export const PositionAccessContext = createContext<PositionAccess>({ isOff: false, turnOn() {} });

const SMALLEST_MOVE_METRES = 10;

/** After this time without a position, the last one is no pickup any more. */
const FORGOTTEN_AFTER_MS = 10 * 60_000;

function tell(position: GeoLocationResp) {
  const known = selectCurrentLocationCoords(store.getState());
  if (!known || !isVaguerThan(position, known)) dispatch(sessionActions.setCurrentLocationCoords(position));
}

/** The app explains by itself only once; the system is asked only when the rider says so. */
async function canWatch(isAsked: boolean, explain: () => void) {
  if (!(await isLocationOff())) return true;
  if (isAsked) return requestLocationAccess();
  if (!selectHasRequestedLocationPermission(store.getState())) explain();
  return false;
}

/** Keeps the session informed where the rider is, while the app is in use. */
export function useRiderPosition(): PositionAccess {
  const [access, setAccess] = useState<'unknown' | 'granted' | 'off'>('unknown');
  const isInUse = useAppSelector(selectIsInUse);
  const { openLocationPermissionModal } = useLocationPermissionModal();

  const lastSeenAt = useRef(0);

  const check = async (isAsked: boolean) => {
    if (standInPosition()) return;
    const isOn = await canWatch(isAsked, openLocationPermissionModal);
    if (!isOn && Date.now() - lastSeenAt.current > FORGOTTEN_AFTER_MS)
      dispatch(sessionActions.riderPlaceForgotten());
    setAccess(isOn ? 'granted' : 'off');
  };
  const onActive = useEffectEvent(() => {
    const standIn = standInPosition();
    if (standIn) tell(positionAt(standIn));
    else void check(false);
  });
  const onBackground = () => {
    if (access === 'granted') lastSeenAt.current = Date.now();
  };
  useAppStateChange({ onActive, onBackground });

  useEffect(() => {
    if (!isInUse) return undefined;
    return standInMoves.subscribe(to => tell(positionAt(to)));
  }, [isInUse]);

  useEffect(() => {
    if (access !== 'granted' || !isInUse) return undefined;
    let isAnswered = false;
    // The first news of a move can take long, and a phone indoors may have only an old position.
    const tellFirst = async () => {
      const isStart = !store.getState().session.currentLocationCoords;
      for (const find of isStart
        ? [getPrefetchedLocation, getBestPossibleLocation]
        : [getBestPossibleLocation]) {
        const position = await find().catch(() => undefined);
        if (position && !isAnswered) tell(position);
      }
    };
    let stopWatching = () => {};
    let stopWaiting = () => {};
    const found = new Promise<void>(resolve => {
      stopWaiting = resolve;
      stopWatching = devicePosition.watch(
        SMALLEST_MOVE_METRES,
        position => {
          isAnswered = true;
          tell(positionFrom(position));
          resolve();
        },
        error => logger.warn('Watching the position failed:', error),
      );
      void tellFirst().then(resolve);
    });
    lookingForPosition(found);
    return () => {
      // Once the location is off, the phone would still answer with the last place that it knew.
      isAnswered = true;
      stopWatching();
      // What the rider has just asked for goes out before the phone sleeps, or not at all.
      stopWaiting();
    };
  }, [access, isInUse]);
  return { isOff: access === 'off', turnOn: () => void check(true) };
}
