/*
 * The screen on which the rider picks a new destination and confirms its fare. useEditDestination
 * holds the current step, the place and the fare, and the screen turns each step into a view: a
 * searchable list, a pin on the map, or the request with its fare. A place from the list and one
 * from the pin both go through edit.choose, which leads to the request. The two map steps share
 * one EditMap, so the map stays mounted between pin and fare.
 */
import { useMemo, useState } from 'react';
import { View } from 'react-native';
import type { ScreenProps } from '@/app/routes/screen-params';
import type { LocationObject } from '@/app/session/places';
import { useAppSelector } from '@/app/store/hooks';
import { selectIsRoundTripWithId } from '@/booking/store/booking-selectors';
import { useRide } from '@/booking/use-ride';
import { Button } from '@/design/button/Button';
import { Screen } from '@/design/screen/Screen';
import { CardDefault } from '@/design/selection/CardDefault';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import type { TextKey } from '@/i18n/english';
import { RecenterRouteButton } from '@/maps/controls/RecenterRouteButton';
import { PinnedAddress } from '@/places/pin/PinnedAddress';
import { useMapPin } from '@/places/pin/use-map-pin';
import { FloatingMapButton } from '@/places/search/FloatingMapButton';
import { changeTexts as texts } from '../../shared/changes/change-texts';
import { EditMap, EditPanel } from '../changes/EditMap';
import { PlaceChoice } from '../changes/PlaceChoice';
import { RevisedFareCard } from './RevisedFareCard';
import { EditDestSubView, useEditDestination } from './use-edit-destination';
import { useRoutePreview } from './use-route-preview';

/**
 * Offers the place under the map's pin as the destination. A failed lookup swaps the button for a
 * retry; otherwise the button stays disabled until a place is found.
 */
function DropPin({ start, onChoose }: { start?: LocationObject; onChoose(place: LocationObject): void }) {
  const { state, place, retry } = useMapPin('destination', start);
  return (
    <EditPanel>
      <Text textKey="MoveTheMap" type="body-4" tone="muted" />
      <View aria-live="polite" style={tailwind.style('flex-row h-12')}>
        <PinnedAddress place={place} state={state} />
      </View>
      {state === 'failed' ? (
        <Button testID="retry-pin" textKey="Retry" onPress={retry} />
      ) : (
        <Button
          testID="edit_destination_pin"
          textKey={texts.SeeNewFare}
          disabled={!place}
          onPress={() => place && onChoose(place)}
        />
      )}
    </EditPanel>
  );
}

interface ChangeRequestProps {
  /**
   * The hook's whole result, so the request works on the same state as the screen around it.
   */
  edit: ReturnType<typeof useEditDestination>;
  /** The pickup and the stops, which stay as they are. */
  keptPlaces: readonly LocationObject[];
  currency: string;
  /** Where a round trip leads now. The new destination has no way back. */
  roundTripTo?: string;
}

/**
 * Shows the chosen place, the route to it and its fare, and takes the rider's yes. Confirming
 * stays disabled until the revised fare is there, because the call that makes the change comes
 * with that fare.
 */
function ChangeRequest({ edit, keptPlaces, currency, roundTripTo }: ChangeRequestProps) {
  const { revised, isConfirming, confirm } = edit;
  const selectedLocation: LocationObject | null | undefined = edit.selectedLocation;
  // The panel reports its height here, and the route preview uses it to fit the route above the
  // panel. Until the panel is measured the value is 0, for which the preview has a padding of its
  // own.
  const [fareCardHeight, setFareCardHeight] = useState(0);
  // Kept the same between renders, since each new list fetches a route.
  const places = useMemo(
    () => (selectedLocation ? [...keptPlaces, selectedLocation] : keptPlaces),
    [keptPlaces, selectedLocation],
  );
  // A ref rather than a value: the recenter button gets the latest route from it, although a new
  // route causes no render here.
  const routeCoordsRef = useRoutePreview(places, fareCardHeight);
  return (
    <EditPanel
      onHeight={setFareCardHeight}
      recenter={<RecenterRouteButton routeCoordsRef={routeCoordsRef} bottomOffset={12} />}
    >
      <CardDefault
        testID="new-destination"
        title={selectedLocation ? (selectedLocation.title ?? '') : undefined}
        description={selectedLocation?.subtitle}
        isSelected={false}
      />
      {roundTripTo && (
        <Text testID="gives-up-way-back" textKey={texts.ReplacesWayBack} args={[roundTripTo]} type="body-1" />
      )}
      <RevisedFareCard revised={revised} currency={currency} />
      <Button
        testID="edit_destination_confirm"
        textKey={texts.ConfirmNewDestination}
        disabled={!revised}
        isLoading={isConfirming}
        onPress={confirm}
      />
    </EditPanel>
  );
}

/** Each step has a title of its own, so that screen readers tell one from the next. */
const titles: Record<EditDestSubView, TextKey> = {
  [EditDestSubView.LocationList]: texts.ChangeDestination,
  [EditDestSubView.LocationOnMap]: 'SetLocationOnMap',
  [EditDestSubView.ReqDestChange]: texts.NewDestination,
};

/** Moves the drop of a ride, or extends a journey's leg: a place from the list or the map, then its fare. */
export function EditDestination(params: ScreenProps<'editDestination'>) {
  // The last of these stops is the destination the ride has now.
  const { booking, ride, source: pickup, stops } = useRide(params.bookingId);
  const isKnownRoundTrip = useAppSelector(state => selectIsRoundTripWithId(state, params.bookingId));
  // A returnOtp on the ride also marks a round trip, where the selector doesn't know of one. The
  // title of the present destination then goes to ChangeRequest, which tells the rider what is
  // given up.
  const isRoundTrip = isKnownRoundTrip || !!ride?.returnOtp;
  // A start given by the caller goes before the booked pickup, as a journey's leg can begin
  // elsewhere.
  const source = params.source ?? pickup;
  // Fixed at the first render, so that the list stays the same object and a booking that changes
  // meanwhile doesn't alter the previewed route. The last stop is left out because it is the one
  // being replaced: pickup A with stops B and C gives A and B, and ChangeRequest adds the new
  // place after them.
  const [keptPlaces] = useState([...(source ? [source] : []), ...stops.slice(0, -1)]);
  // Its initialText can arrive late, once a given destination has been looked up. It is also the
  // key of PlaceChoice, so the search is then mounted anew with that text.
  const edit = useEditDestination(params);
  // Where the map starts: at the chosen place, else at the present destination, else at the start
  // of the route.
  const drop = edit.selectedLocation ?? stops.at(-1) ?? source;
  return (
    <Screen
      testID="edit-destination"
      titleKey={titles[edit.editDestSubView]}
      onBack={edit.goBack}
      scrolls={false}
      isPadded={false}
    >
      {edit.editDestSubView === EditDestSubView.LocationList ? (
        <>
          <PlaceChoice
            key={edit.initialText}
            initialText={edit.initialText}
            placeholderKey={texts.SearchNewDestination}
            onChoose={edit.choose}
          />
          <FloatingMapButton handleOnPress={edit.openMap} />
        </>
      ) : (
        <EditMap mapId="MapEditDestination" start={drop}>
          {edit.editDestSubView === EditDestSubView.LocationOnMap ? (
            <DropPin start={drop} onChoose={edit.choose} />
          ) : (
            <ChangeRequest
              edit={edit}
              keptPlaces={keptPlaces}
              currency={booking?.estimatedFareWithCurrency.currency ?? 'INR'}
              roundTripTo={isRoundTrip ? stops.at(-1)?.title : undefined}
            />
          )}
        </EditMap>
      )}
    </Screen>
  );
}
