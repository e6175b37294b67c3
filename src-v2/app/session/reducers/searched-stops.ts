import { isSamePlace, type LocationObject } from '../places';

/** The stops of a search and the texts typed for them, index for index. */
interface StopSlots {
  searchedStops: (LocationObject | null)[];
  stopLocationsTextInput: string[];
}

/** Puts a place into one slot. If a neighbouring stop is the same place, the slot is removed instead. */
export function writeSearchedStop(slots: StopSlots, index: number, place: LocationObject | null) {
  const { searchedStops: stops } = slots;
  if (isSamePlace(place, stops[index - 1]) || isSamePlace(place, stops[index + 1])) {
    stops.splice(index, 1);
    slots.stopLocationsTextInput.splice(index, 1);
  } else {
    stops[index] = place;
  }
}

/** Adds a stop before the destination. */
export function insertSearchedStop(slots: StopSlots, place: LocationObject | null) {
  const destination = Math.max(0, slots.searchedStops.length - 1);
  if (isSamePlace(place, slots.searchedStops[destination - 1])) return;
  slots.searchedStops.splice(destination, 0, place);
  slots.stopLocationsTextInput.splice(destination, 0, '');
}
