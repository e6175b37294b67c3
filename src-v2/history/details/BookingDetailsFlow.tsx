/*
 * Chooses between the page of a single booking and that of a whole journey, and loads what the
 * chosen one needs. The route's parameters decide: a booking id wins even when a journey id comes
 * with it, which is how a taxi leg of a journey opens as a ride.
 */
import type { ScreenProps } from '@/app/routes/screen-params';
import { LoadedContent } from '@/design/screen/LoadedContent';
import { Screen } from '@/design/screen/Screen';
import { usePastBooking, usePastJourney } from '@/ride/after/use-past-trip';
import { detailsTexts } from '@/ride/shared/details/details-texts';
import { BookingDetails } from './BookingDetails';
import { pastRideTexts as texts } from './details-texts';
import { JourneyDetails } from './JourneyDetails';

type Props = ScreenProps<'myRideDetails'>;

/**
 * The key remounts the page for another booking, so an open help sheet doesn't carry over. A leg
 * is passed on only when both the journey id and the leg details are there.
 */
const PastBooking = ({ bookingId = '', journeyId, subAutoDetails, issueCategories }: Props) => (
  <LoadedContent query={usePastBooking(bookingId)}>
    {booking => (
      <BookingDetails
        key={booking.id}
        booking={booking}
        issueCategories={issueCategories}
        journeyLeg={journeyId && subAutoDetails ? { journeyId, ...subAutoDetails } : undefined}
      />
    )}
  </LoadedContent>
);

const PastJourney = ({ journeyId = '', issueCategories }: Props) => (
  <LoadedContent query={usePastJourney(journeyId)}>
    {journey => <JourneyDetails journey={journey} issueCategories={issueCategories} />}
  </LoadedContent>
);

/** One ride or journey of the rider's history. */
export function BookingDetailsFlow(props: Props) {
  // An empty booking id counts as none and leads to the journey.
  const isRide = !!props.bookingId;
  return (
    <Screen
      testID="ride-details"
      titleKey={isRide ? detailsTexts.PastRideDetails : texts.JourneyDetails}
      background="page"
    >
      {isRide ? <PastBooking {...props} /> : <PastJourney {...props} />}
    </Screen>
  );
}
