import { type ComponentType, use, useEffect, useEffectEvent } from 'react';
import { View } from 'react-native';
import { logEvent } from '@/app/analytics/log-event';
import type { LatLong, LocationObject, PickupGate } from '@/app/session/places';
import { SearchInput } from '@/app/session/session-enums';
import {
  selectCurrentLocation,
  selectIsPickup,
  selectSearchedSource,
  selectSearchedStops,
  selectSelectedStopIndex,
} from '@/app/session/session-selectors';
import { sessionActions } from '@/app/session/session-slice';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import { fromLatLng } from '@/maps/geometry/spherical-geometry';
import { MapContext } from '@/maps/map-context';
import { usePickupPreference } from '../pickup-preferences/use-pickup-preference';
import { goOnWithin } from '../search/steps/go-on';
import { leadsNowhere } from '../search/steps/slot-to-fill';
import { MovingMapPin } from './AnimatedPickupMarker';
import { ConfirmPickupView } from './ConfirmPickupView';
import { placeAtGate } from './snap-place';
import { lookAt, usePickupSurroundings } from './use-pickup-surroundings';
import { setPinnedPlace, usePinnedPlace } from './use-pinned-place';

/** The place that the stage starts with: the one to confirm, else where the rider is. */
function useConfirmedPlace(isPickup: boolean) {
  const source = useAppSelector(selectSearchedSource);
  const stops = useAppSelector(selectSearchedStops);
  const selected = useAppSelector(selectSelectedStopIndex);
  const current = useAppSelector(selectCurrentLocation);
  const place = isPickup ? source : (stops[selected] ?? null);
  return { place, start: place ?? current ?? source, isRideless: leadsNowhere(source, stops) };
}

interface ConfirmPickupProps {
  /** Stands below a pickup's address. */
  Note?: ComponentType<{ place: LocationObject | null; isSettled: boolean }>;
}

/** The stage in which the rider sets a place exactly, by moving the map under a pin. */
export function ConfirmPickup({ Note }: ConfirmPickupProps) {
  const { mapRef } = use(MapContext);
  const isPickup = useAppSelector(selectIsPickup);
  const { place, start, isRideless } = useConfirmedPlace(isPickup);
  const { state, pinAt, retry } = usePinnedPlace(isPickup);

  const { preference, remember } = usePickupPreference(isPickup ? start : null);

  const goTo = (point: LatLong) => {
    lookAt(mapRef, point, start?.specialLocation);
    void pinAt(point);
  };
  const handleSpecialLocClick = (gate: PickupGate) => {
    if (!place) return;
    lookAt(mapRef, gate.point, place.specialLocation);
    setPinnedPlace(placeAtGate(gate, place, isPickup), isPickup);
  };
  usePickupSurroundings({
    place,
    isPickup,
    preference,
    onGatePress: handleSpecialLocClick,
    onHotSpotPress: goTo,
  });

  const open = useEffectEvent(() => {
    dispatch(sessionActions.setActiveInput(isPickup ? SearchInput.Source : SearchInput.Destination));
    if (start?.lat === undefined || start.lng === undefined) return;
    const point = { lat: start.lat, lon: start.lng };
    // A place in a zone is moved to one of its gates, and one without an address isn't known yet.
    if (place?.addressComponents && !place.specialLocation) lookAt(mapRef, point);
    else goTo(point);
  });
  useEffect(() => {
    const { current: map } = mapRef;
    map?.setCenterView(() => <MovingMapPin />);
    open();
    return () => map?.setCenterView(() => null);
  }, [mapRef]);

  const handleLocationPickupOnPress = () => {
    const point = { lat: place?.lat, lng: place?.lng };
    logEvent('VR_USER_CONFIRM_PICKUP', { isPickup, ...point });
    const settled = mapRef.current?.currentRegion.current.region;
    if (isPickup) {
      if (place?.serviceable) remember(place);
      dispatch(sessionActions.setSourceSetUsingPin(true));
      if (settled) dispatch(sessionActions.setConfirmedPickupRawCoords(fromLatLng(settled)));
    } else {
      dispatch(sessionActions.updateSelectedSearchedStop(place));
      dispatch(sessionActions.setIsPickup(true));
    }
    void goOnWithin(isPickup ? 'pickup' : 'drop');
  };

  return (
    <View
      onLayout={({ nativeEvent }) =>
        mapRef.current?.addStaticMapPadding({ bottom: nativeEvent.layout.height }, { animated: false })
      }
    >
      <ConfirmPickupView
        isPickup={isPickup}
        place={place}
        state={state}
        isRideless={isRideless}
        preference={preference}
        note={isPickup && Note && <Note place={place} isSettled={state === 'ready'} />}
        onSelectPreferenceLocation={goTo}
        onChooseGate={handleSpecialLocClick}
        onConfirm={handleLocationPickupOnPress}
        onRetry={retry}
      />
    </View>
  );
}
