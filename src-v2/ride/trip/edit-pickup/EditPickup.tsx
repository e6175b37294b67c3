/*
 * Lets the rider move a booked pickup by dragging the map under a centre pin. The distance between
 * the pin and the booked point decides the look of circle and pin and whether the change can be
 * confirmed. usePlaceUnderPin finds the place for each gesture, and useEditPickup sends it.
 * Recentering has to reset camera, distance and place together, as the lookup ignores moves that
 * aren't gestures.
 */
import { use, useEffect, useEffectEvent, useState } from 'react';
import { View } from 'react-native';
import type { ScreenProps } from '@/app/routes/screen-params';
import type { LatLong, LocationObject } from '@/app/session/places';
import { useRide } from '@/booking/use-ride';
import { Button } from '@/design/button/Button';
import { Screen } from '@/design/screen/Screen';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { useTranslate } from '@/i18n/translate';
import { RecenterPill } from '@/maps/controls/RecenterPill';
import { distanceMetres, fromLatLng, toLatLng } from '@/maps/geometry/spherical-geometry';
import { MapContext } from '@/maps/map-context';
import { strokeInsetMeters } from '@/maps/zones/edit-pickup-circle';
import { PinnedAddress } from '@/places/pin/PinnedAddress';
import { usePlaceUnderPin } from '@/places/pin/use-place-under-pin';
import { changeTexts as texts } from '../../shared/changes/change-texts';
import { ChangeFailure } from '../changes/ChangeFailure';
import { EditMap, EditPanel } from '../changes/EditMap';
import { EditPickupCenterPin } from './EditPickupCenterPin';
import { useEditPickup } from './use-edit-pickup';

/** In metres. */
const circleRadius = 200;
/**
 * The zoom for showing the booked pickup, and the fallback where the map's camera can't be read.
 */
const ZOOM = 16.5;
const strokes = {
  inside: { strokeColor: '#FFD506', strokeWidth: 2 },
  outside: { strokeColor: 'red', strokeWidth: 4 },
};

/** Draws the pin and the circle within which it has to stay. */
function useCircleAndPin(center: LatLong, outsideCircle: boolean) {
  const { mapRef } = use(MapContext);
  useEffect(() => {
    const { current: map } = mapRef;
    const stroke = outsideCircle ? strokes.outside : strokes.inside;
    map?.setCenterView(() => <EditPickupCenterPin outsideCircle={outsideCircle} />);
    // The inset depends on the zoom, so the camera is read first. A failure to read it becomes
    // undefined and leads to ZOOM. Without a map the whole chain is skipped, which is why map can
    // be used freely inside it.
    void map
      ?.getCamera()
      .catch(() => undefined)
      .then(camera => {
        // The inset changes with the stroke's width, 2 inside and 4 outside, and affects only the
        // drawing. The limit PickupPin checks stays at circleRadius.
        const radius = circleRadius + strokeInsetMeters(center.lat, camera?.zoom ?? ZOOM, stroke.strokeWidth);
        map.addCircle({
          id: 'editPickup',
          center: toLatLng(center),
          radius,
          fillColor: 'rgba(255, 213, 6, 0.2)',
          ...stroke,
        });
      });
  }, [mapRef, center, outsideCircle]);
}

function PickupPin({ bookingId, booked }: { bookingId: string; booked: LocationObject }) {
  const t = useTranslate();
  const { mapRef } = use(MapContext);
  // Fixed in state, because the effect that draws the circle depends on this object and a new one
  // on each render would draw it again each time. Distances are measured from this point too.
  const [center] = useState({ lat: booked.lat ?? 0, lon: booked.lng ?? 0 });
  const [currentDist, setCurrentDist] = useState(0);
  // The edge itself still counts as inside: 200 metres can be confirmed, 200.5 can't.
  const outsideCircle = currentDist > circleRadius;
  const { handleConfirmLocation, finalIsLoading, confirmError, isUsedUp, dismissConfirmError } =
    useEditPickup(bookingId);
  const { state, place, setPlace, retry } = usePlaceUnderPin({
    input: 'source',
    // Moves made by code, such as the animation in showBookedPickup, return false and so leave the
    // distance and place set there alone. A gesture measures anew and clears the error of the last
    // attempt, which was about another place.
    shouldLookUp({ isGesture, region }) {
      if (!isGesture) return false;
      setCurrentDist(distanceMetres(center, fromLatLng(region)));
      dismissConfirmError();
      return true;
    },
  });
  useCircleAndPin(center, outsideCircle);

  // The booked place is set directly, so returning to it needs no lookup.
  const showBookedPickup = (duration: number) => {
    mapRef.current?.animateCamera({ ...center, zoom: ZOOM, duration });
    setCurrentDist(0);
    setPlace(booked);
  };
  // showBookedPickup is a new function on each render. The effect event lets the effect call it on
  // mount only, without listing it as a dependency.
  const open = useEffectEvent(() => showBookedPickup(100));
  useEffect(() => open(), []);

  const recenter = (
    <RecenterPill
      testID="edit_pickup_recenter"
      accessibilityLabel={t(texts.RecenterMapOnPickup)}
      bottomOffset={12}
      onRecenter={() => showBookedPickup(400)}
    />
  );
  // Confirming needs a place, attempts that aren't used up and a pin inside the circle. After a
  // failed lookup the retry button takes its place.
  return (
    <EditPanel recenter={recenter}>
      <Text textKey={texts.MovePickupHint} type="body-4" tone="muted" />
      <View aria-live="polite" style={tailwind.style('flex-row h-12')}>
        <PinnedAddress place={place} state={state} />
      </View>
      {confirmError && <ChangeFailure text={confirmError} />}
      {state === 'failed' ? (
        <Button testID="retry-pin" textKey="Retry" onPress={retry} />
      ) : (
        <Button
          testID="edit_pickup_confirm"
          textKey={texts.UpdatePickup}
          disabled={!place || isUsedUp || outsideCircle}
          isLoading={finalIsLoading}
          onPress={() => place && handleConfirmLocation(place)}
        />
      )}
    </EditPanel>
  );
}

/** Moves a booked pickup within a circle around it. */
export function EditPickup({ bookingId }: ScreenProps<'editPickup'>) {
  // Keeps the pickup from the first render, so the circle stays where it is even if the booking's
  // pickup changes while the screen is open.
  const [booked] = useState(useRide(bookingId).source);
  return (
    <Screen testID="edit-pickup" titleKey={texts.MovePickup} scrolls={false} isPadded={false}>
      <EditMap mapId="MapEditPickup" start={booked}>
        {booked && <PickupPin bookingId={bookingId} booked={booked} />}
      </EditMap>
    </Screen>
  );
}
