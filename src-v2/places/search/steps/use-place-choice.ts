import { useEffect, useRef, useState } from 'react';
import type { LocationObject } from '@/app/session/places';
import { BottomSheetStage } from '@/app/session/session-enums';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { hapticEffect } from '@/design/press/haptics';
import { recordSearchSelection } from '../../memory/record-search-selection';
import { getLocationObjectAndServiceability } from '../../resolve/resolve-place';
import { openSlot, openSlotOf, type SearchSlot } from '../inputs/use-search-inputs';
import { awaitPickup } from './await-pickup';
import { goOnWithin } from './go-on';
import { slotToFill } from './slot-to-fill';
import { hasOnlyDropGates } from './stage-after-search';

/** A listed place with all that the backend knows of it. Places without an id are complete as they are. */
export async function getParsedLocation(card: LocationObject, slot: SearchSlot): Promise<LocationObject> {
  if (!card.placeId) return card;
  const { location } = await getLocationObjectAndServiceability(
    { tag: 'ByPlaceId', contents: card.placeId },
    {
      heading: card.title,
      subHeading: card.subtitle,
      locationType: card.locationType,
      input: slot === 'source' ? 'source' : 'destination',
    },
  );
  if (!location) throw new Error('The place is unknown');
  const areaCode = location.addressComponents?.areaCode || card.addressComponents?.areaCode;
  // Where the rider stands, or pasted a point, has the id of an address nearby.
  const { lat = location.lat, lng = location.lng } = card;
  return { ...location, lat, lng, addressComponents: { ...location.addressComponents, areaCode } };
}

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

  const choose = async (card: LocationObject) => {
    if (latest.current?.slot === slot) return;
    const press = { card, slot };
    latest.current = press;
    setShown(press);
    hapticEffect('selection');
    const isLeft = () => latest.current !== press || openSlotOf(store.getState()) !== slot;
    try {
      const place = await getParsedLocation(card, slot);
      if (slot !== 'source') await awaitPickup();
      if (isLeft()) return;
      fill(slot, place);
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
