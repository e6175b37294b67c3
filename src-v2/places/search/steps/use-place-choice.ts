import { useEffect, useRef, useState } from 'react';
import type { LocationObject } from '@/app/session/places';
import { BottomSheetStage } from '@/app/session/session-enums';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { hapticEffect } from '@/design/press/haptics';
import { recordSearchSelection } from '../../memory/record-search-selection';
import { openSlot, openSlotOf, type SearchSlot } from '../inputs/use-search-inputs';
import { awaitPickup } from './await-pickup';
import { goOnWithin } from './go-on';
import { getParsedLocation } from './parsed-location';
import { slotToFill } from './slot-to-fill';
import { hasOnlyDropGates } from './stage-after-search';

function fill(slot: SearchSlot, found: LocationObject) {
  const place: LocationObject = { ...found, tag: 'RECENTS' };
  dispatch(sessionActions.setIsServiceable(place.serviceable === true));
  if (slot === 'source') {
    dispatch(sessionActions.setSearchedSource(place));
    dispatch(sessionActions.setSourceSetUsingPin(false));
  } else {
    dispatch(sessionActions.updateSelectedSearchedStop(place));
  }
  if (place.serviceable) recordSearchSelection(place);
}

/** A destination that has only drop gates is confirmed in the pickup's stead. */
function setDropGateAndNavigate(place: LocationObject, isDestination: boolean): Promise<void> {
  dispatch(sessionActions.setIsPickup(!isDestination || !hasOnlyDropGates(place)));
  return goOnWithin(isDestination ? 'destination' : 'source');
}

/** Once a place stands in its input: the next open input of the search, or on with the ride. */
async function goOnFrom(slot: SearchSlot, place: LocationObject) {
  const { searchedSource, searchedStops, bottomSheetStage } = store.getState().session;
  const next = slotToFill(slot, searchedSource, searchedStops);
  if (next !== undefined) {
    if (next !== slot) openSlot(next);
    if (bottomSheetStage !== BottomSheetStage.Search) {
      dispatch(sessionActions.setBottomSheetStage({ stage: BottomSheetStage.Search, src: 'place_missing' }));
    }
    return;
  }
  await setDropGateAndNavigate(place, slot !== 'source');
}

interface Press {
  card: LocationObject;
  slot: SearchSlot;
  hasFailed?: boolean;
}

/**
 * What a press on a listed place does. A place that is still being looked up belongs to the input and the screen that
 * it was pressed for: it is dropped when the rider has left either.
 */
export function usePlaceChoice(slot: SearchSlot, onFilled: () => void) {
  const latest = useRef<Press>(undefined);
  const [shown, setShown] = useState<Press>();
  useEffect(
    () => () => {
      latest.current = undefined;
    },
    [],
  );

  /** A past ride can be taken again from its own `start`. */
  const choose = async (card: LocationObject, start?: LocationObject) => {
    if (latest.current?.slot === slot) return;
    const press = { card, slot };
    latest.current = press;
    setShown(press);
    hapticEffect('selection');
    const isLeft = () => latest.current !== press || openSlotOf(store.getState()) !== slot;
    try {
      const [place, pickup] = await Promise.all([
        getParsedLocation(card, slot),
        start && getParsedLocation(start, 'source'),
      ]);
      if (slot !== 'source') await awaitPickup();
      if (isLeft()) return;
      fill(slot, place);
      if (pickup) dispatch(sessionActions.setSearchedSource(pickup));
      onFilled();
      await goOnFrom(slot, place);
    } catch {
      if (!isLeft()) setShown({ ...press, hasFailed: true });
    } finally {
      if (latest.current === press) latest.current = undefined;
      setShown(now => (now === press ? undefined : now));
    }
  };
  const current = shown?.slot === slot ? shown : undefined;
  return {
    choose,
    resolving: current?.hasFailed ? undefined : current?.card,
    hasFailed: !!current?.hasFailed,
  };
}
