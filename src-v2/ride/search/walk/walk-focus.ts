import { dispatch, store } from '@/app/store/store';
import type { MapFocus } from '../record/search-record';
import { searchActions } from '../record/search-slice';
import type { WalkOption } from './walk-options';
import { selectActiveOption, selectOwnerId } from './walk-selectors';

const ownerId = () => selectOwnerId(store.getState());

export const focusMap = (focus: MapFocus) =>
  void dispatch(searchActions.setMapFocus({ id: ownerId(), payload: focus }));

/** Selects a walk in the sheet of walks and shows it on the map. Without one the sheet is closed. */
export function lookAtWalk(option?: WalkOption) {
  const payload = { key: option?.key, focus: option?.kind ?? ('trip' as const) };
  dispatch(searchActions.lookAtWalk({ id: ownerId(), payload }));
}

export const openWalkOptions = () => lookAtWalk(selectActiveOption(store.getState()));
