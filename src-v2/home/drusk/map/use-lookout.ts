import { useState } from 'react';
import type { LatLngV2 } from '@/app/session/places';
import { useAppSelector } from '@/app/store/hooks';
import { distanceMetres, fromLatLng } from '@/maps/geometry/spherical-geometry';
import { MAP_BEFORE_RIDE, selectCurrentRegion } from '@/maps/map-slice';
import { useSeenPosition } from '../../seen-position';
import { selectDruskHomeMapMode } from '../drusk-home-slice';

/** Shorter pushes of the map ask for nothing: what is around is on the map already. */
const REFETCH_METRES = 300;

const metresBetween = (a: LatLngV2, b: LatLngV2) => distanceMetres(fromLatLng(a), fromLatLng(b));

/**
 * The middle of the circle in which buses and stops are looked for. The open map
 * takes it along when it is moved.
 */
export function useLookout(): { centre?: LatLngV2; isElsewhere: boolean } {
  const rider = useSeenPosition();
  const isOpen = useAppSelector(selectDruskHomeMapMode) === 'header';
  const { region, isGesture } = useAppSelector(state => selectCurrentRegion(state, MAP_BEFORE_RIDE));
  const [moved, setMoved] = useState<LatLngV2>();

  const isMoved = isOpen && isGesture;
  if (!isMoved && moved) setMoved(undefined);
  const present = moved ?? rider;
  if (isMoved && (!present || metresBetween(present, region) >= REFETCH_METRES)) setMoved(region);
  return { centre: present, isElsewhere: !!moved };
}
