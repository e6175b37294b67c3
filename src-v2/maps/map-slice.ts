import { createKeyedSlice, type Records } from '@/app/store/keyed-slice';
import { type AppState, addSlice } from '@/app/store/store';
import { emptyNearbyDriversRes, type NearbyDriversRes } from './nearby/nearby-drivers-res';
import type { SettledRegion } from './scene/map-records';

/**
 * The map of the home screen, place search and choice of ride: nearby drivers are always kept under its id.
 */
export const MAP_BEFORE_RIDE = 'MapBeforeRide';

interface NearbyDriversOnMap {
  /** The cell that they were asked for. */
  geohash: string;
  nearbyDrivers: NearbyDriversRes;
}

/** What is known of a map outside of its own screen. */
interface MapState {
  currentRegion: SettledRegion;
  isMapMoved: boolean;
  nearbyDrivers: NearbyDriversOnMap;
}

const blank = (): MapState => ({
  currentRegion: { region: { latitude: 0, longitude: 0 }, isGesture: false },
  isMapMoved: false,
  nearbyDrivers: { geohash: '', nearbyDrivers: emptyNearbyDriversRes },
});

const mapSlice = createKeyedSlice({
  name: 'map',
  blank,
  changes: {
    setCurrentRegion(map: MapState, region: SettledRegion) {
      map.currentRegion = region;
    },
    setMapMoved(map: MapState, isMoved: boolean) {
      map.isMapMoved = isMoved;
    },
    setNearbyDrivers(map: MapState, drivers: NearbyDriversOnMap) {
      map.nearbyDrivers = drivers;
    },
  },
});

declare module '@/app/store/store' {
  interface AppState {
    map: Records<MapState>;
  }
}
addSlice(mapSlice);

export const { setCurrentRegion, setMapMoved, setNearbyDrivers } = mapSlice.actions;

const unknownMap = blank();
const mapOf = ({ map }: AppState, id?: string) => map[id ?? ''] ?? unknownMap;

export const selectCurrentRegion = (state: AppState, id?: string) => mapOf(state, id).currentRegion;
export const selectMapIsMoved = (state: AppState, id?: string) => mapOf(state, id).isMapMoved;
export const selectNearbyDrivers = (state: AppState, id = MAP_BEFORE_RIDE) => mapOf(state, id).nearbyDrivers;
