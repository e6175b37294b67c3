import { useEffect, useEffectEvent, useRef } from 'react';
import { selectCurrentLocationCoords } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { distanceMetres, fromLatLng } from '@/maps/geometry/spherical-geometry';

const FAR_METRES = 5000;

/** Tells when the rider turns up somewhere else altogether, as after a flight. */
export function useFarMoves(onFarMove: () => void) {
  const coords = useAppSelector(selectCurrentLocationCoords)?.coords;
  const previous = useRef(coords);
  const compare = useEffectEvent(() => {
    const before = previous.current;
    previous.current = coords;
    if (before && coords && distanceMetres(fromLatLng(before), fromLatLng(coords)) > FAR_METRES) onFarMove();
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: each new position is compared with the one before
  useEffect(() => compare(), [coords]);
}
