import { useState } from 'react';
import type { LatLngV2 } from '@/app/session/places';
import { selectCurrentLocationCoords } from '@/app/session/session-selectors';
import { store } from '@/app/store/store';
import { selectAppConfig } from '@/config/selectors';

function startingPoint(): LatLngV2 {
  const state = store.getState();
  const { latitude, longitude } =
    selectCurrentLocationCoords(state)?.coords ?? selectAppConfig(state).merchantData.initialCoordinate;
  return { latitude, longitude };
}

/** Where a map of buses opens: at the rider, or else in the edition's city. */
export const useStartingPoint = () => useState(startingPoint)[0];
