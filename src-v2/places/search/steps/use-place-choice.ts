import { useRef, useState } from 'react';
import { useIsMounted } from '@/app/async/use-is-mounted';
import { gotoStage } from '@/app/session/goto-stage';
import type { LocationObject } from '@/app/session/places';
import { BottomSheetStage } from '@/app/session/session-enums';
import { selectIsRentalSearch } from '@/app/session/session-selectors';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { hapticEffect } from '@/design/press/haptics';
import { recordSearchSelection } from '../../memory/record-search-selection';
import type { NewIndex } from '../inputs/change-stops';
import { openSlot, openSlotOf, type SearchSlot } from '../inputs/use-search-inputs';
import { watchNewestSearch } from '../start/newest-search';
import { searchStep } from '../start/search-step';
import { askForPickup } from './ask-for-pickup';
import { awaitPickup } from './await-pickup';
import { checkCityAhead, checkCityAndGoOn } from './next-stage';
import { getParsedLocation } from './parsed-location';
import { isNearRider } from './pickup-of-rider';
import { slotToFill } from './slot-to-fill';
import { hasOnlyDropGates } from './stage-after-search';

function fill(slot: SearchSlot, found: LocationObject, isHere: boolean) {
  const place: LocationObject = { ...found, tag: 'RECENTS' };
  const isOpen = openSlotOf(store.getState()) === slot;
  if (isOpen) dispatch(sessionActions.setIsServiceable(place.serviceable === true));
  if (slot === 'source') {
    dispatch(sessionActions.setSearchedSource(place, isHere));
    dispatch(sessionActions.setSourceSetUsingPin(false));
    dispatch(sessionActions.setSkipConfirmPickup(false));
  } else if (isOpen) {
    dispatch(sessionActions.updateSelectedSearchedStop(place));
  } else {
    dispatch(sessionActions.updateSearchedStop({ index: slot, location: place }));
  }
  if (place.serviceable) recordSearchSelection(place);
}

/** Goes on from a chosen place. Next the pickup is confirmed, or a destination that has only drop gates. */
function setDropGateAndNavigate(place: LocationObject, isDestination: boolean, isWanted: () => boolean) {
  dispatch(sessionActions.setIsPickup(!isDestination || !hasOnlyDropGates(place)));
  return checkCityAndGoOn(isDestination ? 'destination' : 'source', '', isWanted);
}

/** Once a place stands in its input: the next open input of the search, or on with the ride. */
async function goOnFrom(slot: SearchSlot, place: LocationObject, isWanted: () => boolean): Promise<void> {
  const { searchedSource, searchedStops, bottomSheetStage } = store.getState().session;
  const next = slotToFill(slot, searchedSource, searchedStops, selectIsRentalSearch(store.getState()));
  if (next === 'source') return askForPickup(isStillWanted => goOnFrom(slot, place, isStillWanted));
  if (next !== undefined) {
    if (next !== slot) openSlot(next);
    if (bottomSheetStage !== BottomSheetStage.Search) {
      gotoStage(BottomSheetStage.Search, 'place_missing');
    }
    return;
  }
  await setDropGateAndNavigate(place, slot !== 'source', isWanted);
}

interface Press {
  id: object;
  card: LocationObject;
  /** The input it was pressed for. A stop's input moves when others are added, removed or dragged. */
  slot: SearchSlot;
  hasFailed?: boolean;
}

/**
 * What a press on a listed place does. Once the place is known it fills the input that it was pressed
 * for, and leads on if the rider is still there. It is dropped when that input has gone or is typed into,
 * or the rider has left the screen.
 */
export function usePlaceChoice(slot: SearchSlot, onFilled: () => void) {
  const latest = useRef<readonly Press[]>([]);
  const [presses, setPresses] = useState<readonly Press[]>([]);
  const change = (next: readonly Press[]) => {
    latest.current = next;
    setPresses(next);
  };
  const isOpen = useIsMounted();

  /** A past ride is taken again from its own `start`, if the rider is still there. */
  const choose = async (card: LocationObject, start?: LocationObject) => {
    if (latest.current.some(press => press.slot === slot && !press.hasFailed)) return;
    const id = {};
    change([...latest.current.filter(press => press.slot !== slot), { id, card, slot }]);
    hapticEffect('selection');
    const { bottomSheetStage, currentLocation } = store.getState().session;
    const isHere = card === currentLocation;
    const isNewest = watchNewestSearch();
    const find = () =>
      isNewest() && store.getState().session.bottomSheetStage === bottomSheetStage
        ? latest.current.find(press => press.id === id)
        : undefined;
    let hasFailed = false;
    try {
      const ownStart = isNearRider(start) ? start : undefined;
      const [place, pickup] = await searchStep(
        Promise.all([
          getParsedLocation(card, slot, point => checkCityAhead(slot, point, ownStart)),
          ownStart && getParsedLocation(ownStart, 'source'),
        ]),
      );
      if (slot !== 'source' && !pickup) await searchStep(awaitPickup());
      const press = find();
      if (!press || !isOpen()) return;
      // `isOpen` isn't asked after this: filling the input may close the list by itself.
      const isStillThere = () => openSlotOf(store.getState()) === find()?.slot;
      const mayGoOn = isStillThere();
      fill(press.slot, place, isHere);
      // It stands for where the rider is. Nobody has chosen it, so whoever leaves is asked anew.
      if (isNearRider(pickup)) dispatch(sessionActions.setSearchedSource(pickup, true));
      if (!mayGoOn) return;
      onFilled();
      await goOnFrom(press.slot, place, isStillThere);
    } catch {
      hasFailed = true;
    } finally {
      const others = latest.current.filter(press => press.id !== id);
      const press = find();
      change(press && hasFailed ? [...others, { ...press, hasFailed }] : others);
    }
  };

  const current = presses.find(press => press.slot === slot);
  return {
    choose,
    resolving: current?.hasFailed ? undefined : current?.card,
    hasFailed: !!current?.hasFailed,
    /** The rider looks for something else. */
    drop: () => change(latest.current.filter(press => press.slot !== openSlotOf(store.getState()))),
    followStops: (newIndex: NewIndex) =>
      change(
        latest.current.flatMap(press => {
          const moved = press.slot === 'source' ? press.slot : newIndex(press.slot);
          return moved === undefined ? [] : { ...press, slot: moved };
        }),
      ),
  };
}
