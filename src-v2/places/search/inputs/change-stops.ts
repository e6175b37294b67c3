import type { LocationObject } from '@/app/session/places';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch } from '@/app/store/store';
import { stopToFill } from '../steps/slot-to-fill';
import { openSlot } from './use-search-inputs';

type Stops = readonly (LocationObject | null)[];

/** Where the input of a stop is after the stops have changed; nowhere when its stop has gone. */
export type NewIndex = (index: number) => number | undefined;

/** Puts an empty stop before the destination. */
export function addStop(stops: Stops): NewIndex {
  const added = stops.length - 1;
  dispatch(sessionActions.addSearchedStop(null));
  openSlot(added);
  dispatch(sessionActions.setIsServiceable(true));
  return index => (index < added ? index : index + 1);
}

export function removeStop(stops: Stops, removed: number): NewIndex {
  const rest = stops.filter((_, i) => i !== removed);
  dispatch(sessionActions.reorderAllSearchedStops(rest));
  openSlot(stopToFill(rest));
  return index => (index === removed ? undefined : index > removed ? index - 1 : index);
}

/** Moves one stop to another place in the ride. No input is open after that. */
export function moveStop(stops: Stops, from: number, to: number): NewIndex {
  const order = stops.map((_, i) => i);
  order.splice(to, 0, ...order.splice(from, 1));
  dispatch(sessionActions.reorderAllSearchedStops(order.map(index => stops[index] ?? null)));
  dispatch(sessionActions.setSelectedSearchedStopIndex(-1));
  return index => order.indexOf(index);
}
