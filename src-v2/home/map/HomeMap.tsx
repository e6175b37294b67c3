/*
 * Wraps its children in the map used before a ride and sets its zoom and the ring from the store.
 * The ring needs both a known position and `selectFollowsBuses`; if either is missing, the map
 * gets no circle at all.
 */
import type { PropsWithChildren } from 'react';
import { BottomSheetStage } from '@/app/session/session-enums';
import { selectBottomSheetStage } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import type { AppState } from '@/app/store/store';
import { selectAppConfig } from '@/config/selectors';
import { MapProvider } from '@/maps/MapProvider';
import { MAP_BEFORE_RIDE } from '@/maps/map-slice';
import {
  selectBusesZoom,
  selectIsLiveBusTracking,
  selectShowsLiveBuses,
} from '../nearby-bus/live-buses-slice';
import { useSeenPosition } from '../seen-position';

/**
 * All three must hold: buses are shown, they are tracked live, and the stage is `Home`. The ring
 * therefore goes as soon as a search begins.
 */
const selectFollowsBuses = (state: AppState) =>
  selectShowsLiveBuses(state) &&
  selectIsLiveBusTracking(state) &&
  selectBottomSheetStage(state) === BottomSheetStage.Home;

/** A ring around the rider holds the buses that the map shows. It fades where it is larger than the screen. */
const RING = { color: '#2F6FDE', fadeStartFill: 1, fadeEndFill: 3 };

/** The map of the home screen. */
export function HomeMap({ children }: PropsWithChildren) {
  // The radius comes from the remote config, so the ring can be resized there without a change
  // here.
  const radius = useAppSelector(
    state => selectAppConfig(state).flowConfig.nearByBusConfig.nearbyBusCircleRadius,
  );
  const center = useSeenPosition();
  const followsBuses = useAppSelector(selectFollowsBuses);
  return (
    <MapProvider
      mapId={MAP_BEFORE_RIDE}
      zoomLevel={useAppSelector(selectBusesZoom)}
      animatedCircle={followsBuses && center ? { ...RING, center, radius } : undefined}
    >
      {children}
    </MapProvider>
  );
}
