import { type ComponentType, type RefObject, use, useEffect, useEffectEvent, useRef, useState } from 'react';
import { View } from 'react-native';
import { logEvent } from '@/app/analytics/log-event';
import { type LatLong, type LocationObject, latLongOf, type PickupGate } from '@/app/session/places';
import { SearchInput } from '@/app/session/session-enums';
import {
  selectCurrentLocation,
  selectCurrentLocationCoords,
  selectIsPickup,
  selectIsRentalSearch,
  selectSearchedSource,
  selectSearchedStops,
  selectSelectedStopIndex,
} from '@/app/session/session-selectors';
import { sessionActions } from '@/app/session/session-slice';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch, store } from '@/app/store/store';
import { fromLatLng } from '@/maps/geometry/spherical-geometry';
import { MapContext } from '@/maps/map-context';
import { joined } from '../addresses/location-transforms';
import { usePickupPreference } from '../pickup-preferences/use-pickup-preference';
import { usePinOverMap } from '../pin/use-pin-over-map';
import { favouriteTagOf } from '../search/results/place-row-lines';
import { checkCityAndGoOn } from '../search/steps/next-stage';
import { isFar, isPickupOfRider } from '../search/steps/pickup-of-rider';
import { leadsNowhere } from '../search/steps/slot-to-fill';
import { ConfirmPickupView } from './ConfirmPickupView';
import { placeAtGate, withPickupGates } from './snap-place';
import { lookAt, usePickupSurroundings } from './use-pickup-surroundings';
import { usePinnedPlace } from './use-pinned-place';

/** The place that the stage starts with: the one to confirm, else where the rider is. */
function useConfirmedPlace(isPickup: boolean) {
  const source = useAppSelector(selectSearchedSource);
  const stops = useAppSelector(selectSearchedStops);
  const selected = useAppSelector(selectSelectedStopIndex);
  const current = useAppSelector(selectCurrentLocation);
  const isRental = useAppSelector(selectIsRentalSearch);
  const place = isPickup ? source && withPickupGates(source) : (stops[selected] ?? null);
  return { place, start: place ?? current ?? source, isRideless: leadsNowhere(source, stops, isRental) };
}

/** "Home" alone wouldn't tell where the ride goes. */
const nameOfDestination = ({ title, subtitle, tag }: LocationObject) =>
  favouriteTagOf(tag) ? joined(title, subtitle) : title;

interface PinnedPosition {
  /** Absent while none is known. */
  at?: LatLong;
}

/**
 * The position of the rider for which the pickup is where it is; nothing when they have chosen the pickup.
 */
function pinnedPosition(): PinnedPosition | undefined {
  const { session } = store.getState();
  const { searchedSource } = session;
  return !searchedSource || isPickupOfRider(session) ? { at: latLongOf(searchedSource) } : undefined;
}

/** Reports where the rider turns up, far from the position that the pin stands for. */
function useTurningUp(pinned: RefObject<PinnedPosition | undefined>, onTurnUp: (here: LatLong) => void) {
  const coords = useAppSelector(selectCurrentLocationCoords)?.coords;
  const compare = useEffectEvent(() => {
    if (!coords || !pinned.current) return;
    const { at } = pinned.current;
    const here = fromLatLng(coords);
    if (at && !isFar(at, here)) return;
    onTurnUp(here);
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: each new position is compared with the pinned one
  useEffect(() => compare(), [coords]);
}

interface ConfirmPickupProps {
  /** Stands below a pickup's address. */
  Note?: ComponentType<{ place: LocationObject | null; isSettled: boolean }>;
}

function PlaceToConfirm({ Note, isPickup }: ConfirmPickupProps & { isPickup: boolean }) {
  const { mapRef } = use(MapContext);
  const { place, start, isRideless } = useConfirmedPlace(isPickup);
  const destination = useAppSelector(selectSearchedStops).at(-1);
  const [firstPosition] = useState(pinnedPosition);
  /** The pin follows the rider until they choose a spot. */
  const followed = useRef(isPickup ? firstPosition : undefined);
  const stay = () => {
    followed.current = undefined;
  };
  const { state, pinAt, setPlace, retry } = usePinnedPlace(isPickup, stay, () => !!followed.current);
  const [isConfirming, setIsConfirming] = useState(false);

  const { preference, remember, startAt } = usePickupPreference(isPickup ? start : null);

  /** Counts the spots that were chosen by other means than moving the map. */
  const choices = useRef(0);
  const goTo = (point: LatLong) => {
    choices.current++;
    lookAt(mapRef, point, start?.specialLocation);
    void pinAt(point);
  };
  const choose = (point: LatLong) => {
    stay();
    goTo(point);
  };
  const handleSpecialLocClick = (gate: PickupGate) => {
    if (!place) return;
    stay();
    lookAt(mapRef, gate.point, place.specialLocation);
    setPlace(placeAtGate(gate, place, isPickup));
  };
  usePinOverMap(() => {
    dispatch(sessionActions.setActiveInput(isPickup ? SearchInput.Source : SearchInput.Destination));
    if (start?.lat === undefined || start.lng === undefined) return;
    const point = { lat: start.lat, lon: start.lng };
    // A place in a zone is moved to one of its gates, and a place without an address has to be looked up.
    const isInZone = place?.specialLocation ?? place?.gateInfo;
    if (place?.addressComponents && !isInZone) lookAt(mapRef, point);
    else goTo(point);
  });
  // After the pin, whose first move of the map would undo the one to a hot spot.
  usePickupSurroundings({
    place,
    isPickup,
    preference,
    onGatePress: handleSpecialLocClick,
    onHotSpotPress: choose,
    onHotSpotNear: ({ lat, lon }) => place && setPlace({ ...place, lat, lng: lon }),
  });
  const followTo = (here: LatLong) => {
    followed.current = { at: here };
    startAt(here);
    goTo(here);
  };
  useTurningUp(followed, followTo);

  const handleLocationPickupOnPress = async () => {
    logEvent('VR_USER_CONFIRM_PICKUP', { isPickup, lat: place?.lat, lng: place?.lng });
    const settled = mapRef.current?.currentRegion.current;
    if (isPickup) {
      if (place?.serviceable) remember(place);
      dispatch(sessionActions.setSourceSetUsingPin(true));
      if (settled) dispatch(sessionActions.setConfirmedPickupRawCoords(fromLatLng(settled.region)));
    } else {
      dispatch(sessionActions.updateSelectedSearchedStop(place));
    }
    const chosenBefore = choices.current;
    const isPinKept = () => {
      const now = mapRef.current?.currentRegion.current;
      return choices.current === chosenBefore && (now === settled || !now?.isGesture);
    };
    setIsConfirming(true);
    await checkCityAndGoOn(isPickup ? 'pickup' : 'drop', '', isPinKept);
    setIsConfirming(false);
  };

  return (
    <View
      onLayout={({ nativeEvent }) =>
        mapRef.current?.addStaticMapPadding({ bottom: nativeEvent.layout.height }, { animated: false })
      }
    >
      <ConfirmPickupView
        isPickup={isPickup}
        destination={isPickup && destination ? nameOfDestination(destination) : undefined}
        place={place}
        state={state}
        isConfirming={isConfirming}
        isRideless={isRideless}
        preference={preference}
        note={isPickup && Note && <Note place={place} isSettled={state === 'ready'} />}
        onSelectPreferenceLocation={choose}
        onChooseGate={handleSpecialLocClick}
        onPickUpHere={followTo}
        onConfirm={handleLocationPickupOnPress}
        onRetry={retry}
      />
    </View>
  );
}

/** The stage in which the rider sets a place exactly, by moving the map under a pin. */
export function ConfirmPickup(props: ConfirmPickupProps) {
  const isPickup = useAppSelector(selectIsPickup);
  // The pickup can follow a destination that was set on the map. Its own `key` makes it start afresh.
  return <PlaceToConfirm key={isPickup ? 'pickup' : 'drop'} {...props} isPickup={isPickup} />;
}
