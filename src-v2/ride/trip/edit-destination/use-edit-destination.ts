/*
 * Leads from a place to its fare and on to the change, for a booked ride or a journey's leg.
 * Choosing a place clears the old fare and enters the ReqDestChange step; entering that step asks
 * for the fare, and leaving it aborts the question. The rider's yes then runs the confirm that
 * came with the fare. A failure leads back to the list, except when the attempts are used up,
 * which closes the screen.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { useOneAtATime } from '@/app/async/use-one-at-a-time';
import { isEditLocationAttemptsExhaustedError } from '@/app/http/api-error';
import { logger } from '@/app/log/logger';
import type { LocationObject } from '@/app/session/places';
import { dispatch } from '@/app/store/store';
import { bookingActions } from '@/booking/store/booking-slice';
import { showToast } from '@/design/toast/show-toast';
import { recordSearchSelection } from '@/places/memory/record-search-selection';
import { placeAt } from '@/places/resolve/place-at';
import { useCanChange } from '../../shared/changes/change-rules';
import { changeTexts } from '../../shared/changes/change-texts';
import { editLocationOf, failureTextOf } from '../changes/change-trip';
import { useCloseEdit } from '../changes/use-close-edit';
import type { EditDestinationParams } from './edit-destination-params';
import { type RevisedFare, reviseLegFare, reviseRideFare } from './revised-fare';

export enum EditDestSubView {
  LocationList = 0,
  LocationOnMap = 1,
  ReqDestChange = 2,
}

const failureLook = { tone: 'danger', durationMs: 2000 } as const;

/**
 * The destination the caller has given, if the search is to be skipped. Both coordinates are
 * tested for truth, so a missing one means no preset.
 */
function presetOf({ multimodalExtendLegProps: leg, skipEditLocation }: EditDestinationParams) {
  return skipEditLocation && leg?.destinationLat && leg.destinationLon
    ? { lat: leg.destinationLat, lng: leg.destinationLon, title: leg.destinationName }
    : undefined;
}

/** From a new place to its fare and the rider's yes. */
export function useEditDestination(editDestinationProps: EditDestinationParams) {
  const { bookingId, multimodalExtendLegProps: leg } = editDestinationProps;
  // Held in state because its identity matters: the lookup below runs once per preset, and chosen
  // is compared with it.
  const [preset] = useState(presetOf(editDestinationProps));
  const [editDestSubView, setEditDestSubView] = useState(
    preset && leg?.getFare ? EditDestSubView.ReqDestChange : EditDestSubView.LocationList,
  );
  const [chosen, setSelectedLocation] = useState<LocationObject | undefined>(preset);
  const [presetPlace, setPresetPlace] = useState<LocationObject>();
  const [revised, setRevised] = useState<RevisedFare>();
  const { isRunning: isConfirming, run } = useOneAtATime();
  // A leg counts as changeable whatever the rules say about the booking, which it may not have.
  const close = useCloseEdit(useCanChange(bookingId, 'destination') || !!leg);
  // As long as the rider has chosen nothing else, the looked-up place stands in for the bare
  // preset once it is there. Without a preset, both sides are undefined until the first choice,
  // and so is the result.
  const selectedLocation = chosen === preset ? (presetPlace ?? preset) : chosen;

  useEffect(() => {
    if (!preset) return;
    // The name given with the preset wins over the title found for its coordinates. If the lookup
    // fails, the preset itself stays in use.
    placeAt({ lat: preset.lat, lon: preset.lng }, 'destination').then(
      ({ location }) => setPresetPlace(location && { ...location, title: preset.title ?? location.title }),
      error => logger.error('Error in reverse geocoding for destination:', error),
    );
  }, [preset]);

  const handleEditLocationFailure = (error: unknown) => {
    // With no attempts left the list would be a dead end, so this is noted in the store for the
    // booking and the screen closes. After other failures the rider can choose another place.
    if (isEditLocationAttemptsExhaustedError(error)) {
      dispatch(bookingActions.setEditLocationAttemptsExhausted({ id: bookingId, payload: true }));
      showToast(changeTexts.Youhavereachedthemaximumnumberofattemptstochangethedroplocation, failureLook);
      return close();
    }
    showToast({ text: failureTextOf(error) }, failureLook);
    setEditDestSubView(EditDestSubView.LocationList);
  };

  const noteChanged = () => {
    if (selectedLocation) recordSearchSelection({ ...selectedLocation, serviceable: true });
    showToast(changeTexts.DestinationUpdated, { tone: 'success', durationMs: 1500 });
  };

  // As an effect event it reads the latest place and leg without being a dependency. A preset
  // whose address arrives during the question therefore doesn't ask for the fare a second time.
  const askForFare = useEffectEvent(async (signal: AbortSignal) => {
    const destination = selectedLocation && editLocationOf(selectedLocation);
    if (!destination) return handleEditLocationFailure(undefined);
    const asking: Promise<RevisedFare | 'changed'> = leg
      ? reviseLegFare(leg, destination)
      : reviseRideFare(bookingId ?? '', destination, signal);
    await asking.then(
      found => {
        // The trip has changed even if the rider has left this step, so that is noted before the
        // signal is checked. Closing the screen or showing a fare only makes sense while the step
        // is still open.
        if (found === 'changed') noteChanged();
        if (signal.aborted) return;
        if (found === 'changed') close();
        else setRevised(found);
      },
      error => signal.aborted || handleEditLocationFailure(error),
    );
  });
  const isAsking = editDestSubView === EditDestSubView.ReqDestChange;
  useEffect(() => {
    if (!isAsking) return undefined;
    const asked = new AbortController();
    void askForFare(asked.signal);
    return () => asked.abort();
  }, [isAsking]);

  const confirm = async () => {
    // Without a revised fare there is nothing to confirm, and the function ends quietly.
    const result = await revised?.confirm();
    if (!result) return;
    if (!result.isDone) return handleEditLocationFailure(result.error);
    leg?.onExtended?.();
    noteChanged();
    close();
  };

  return {
    editDestSubView,
    selectedLocation,
    initialText: presetPlace?.formattedAddress,
    revised,
    isConfirming,
    openMap: () => setEditDestSubView(EditDestSubView.LocationOnMap),
    choose(place: LocationObject) {
      setSelectedLocation(place);
      // The fare belongs to the former place. Left in place, it could be confirmed for the new
      // one.
      setRevised(undefined);
      setEditDestSubView(EditDestSubView.ReqDestChange);
    },
    // Goes through run, which also provides isConfirming for the button and for goBack.
    confirm: () => run(confirm),
    goBack() {
      // While a confirmation is running, going back closes the screen instead of offering the
      // list, since the change has already been sent.
      if (editDestSubView === EditDestSubView.LocationList || isConfirming) close();
      else setEditDestSubView(EditDestSubView.LocationList);
    },
  };
}
