/*
 * Adds a stop to a rental, or edits its last one where it has stops already. The place chosen in
 * the search is sent through `changeTrip`, which copes with lost answers and fetches the booking
 * again. After a success the stop goes into the store and into the remembered searches, and the
 * sheet closes; after a failure the sheet stays open for another try.
 */
import { useWindowDimensions, View } from 'react-native';
import { logger } from '@/app/log/logger';
import type { LocationObject } from '@/app/session/places';
import { dispatch } from '@/app/store/store';
import { bookingActions } from '@/booking/store/booking-slice';
import { useRide } from '@/booking/use-ride';
import { ShownSheet } from '@/design/sheet/ShownSheet';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { showToast } from '@/design/toast/show-toast';
import { tellOutcome } from '@/payments/lost-answers/until-answered';
import { recordSearchSelection } from '@/places/memory/record-search-selection';
import { changeTexts as texts } from '../../shared/changes/change-texts';
import { changeApi } from './change-endpoints';
import { changeTrip, editLocationOf, isAt } from './change-trip';
import { PlaceChoice } from './PlaceChoice';

/**
 * The keys are also the names of the two mutations, so one `kind` picks both the texts and the
 * call.
 */
const kinds = {
  addStop: {
    titleKey: texts.AddRentalStop,
    doneKey: texts.StopAddedSuccessfully,
    failedKey: texts.AddStopFailedTryAgain,
  },
  editStop: {
    titleKey: texts.EditRentalStop,
    doneKey: texts.StopUpdatedSuccessfully,
    failedKey: texts.EditStopFailedTryAgain,
  },
};

const TOAST_MS = 1500;
const SHARE_OF_SCREEN = 0.8;

/** The place search in which a rental gets its next stop. */
export function StopSheet({ bookingId, onClose }: { bookingId: string; onClose(): void }) {
  const { height } = useWindowDimensions();
  const kind = useRide(bookingId).stops.length > 0 ? 'editStop' : 'addStop';
  const [addStop] = changeApi.useRideBookingRideBookingIdAddStopPostMutation();
  const [editStop] = changeApi.useRideBookingRideBookingIdEditStopPostMutation();

  // `PlaceChoice` awaits this promise, so the row stays busy until the change is settled.
  const rentalEditorAddStopApiCall = async (stop: LocationObject) => {
    // `kind` stays as it was when the place was chosen. An added first stop that is sent again
    // remains an add, even if the booking has been fetched in between.
    const { doneKey, failedKey } = kinds[kind];
    const body = editLocationOf(stop);
    // A place without coordinates can't be sent, so nothing happens and the sheet stays open.
    if (!body) return;
    const result = await changeTrip({
      bookingId,
      what: 'stop',
      send: () => ({ addStop, editStop })[kind]({ rideBookingId: bookingId, body }),
      // The new stop is looked for in last position, within the two metres that `isAt` allows. A
      // booking without stops gives undefined, which counts as not made.
      isMade: ({ bookedStops }) => isAt(bookedStops.at(-1), body.gps),
    });
    if (!result.isDone) {
      logger.error('Error during editStopApiCall:', result.error);
      return tellOutcome(result.error, failedKey, TOAST_MS);
    }
    // Has to follow `changeTrip`, whose own fetch of the booking is over by now.
    dispatch(bookingActions.setBookedStops({ id: bookingId, payload: stop }));
    recordSearchSelection({ ...stop, serviceable: true });
    showToast(doneKey, { tone: 'success', durationMs: TOAST_MS });
    onClose();
  };

  return (
    <ShownSheet onClose={onClose} isScrollable={false} enableContentPanningGesture={false}>
      <View testID="stop-sheet" style={[tailwind.style('gap-4 pt-6'), { height: height * SHARE_OF_SCREEN }]}>
        <Text
          textKey={kinds[kind].titleKey}
          type="title-3"
          accessibilityRole="header"
          style={tailwind.style('px-4')}
        />
        <PlaceChoice placeholderKey={texts.SearchNextStop} onChoose={rentalEditorAddStopApiCall} />
      </View>
    </ShownSheet>
  );
}
