/*
 * Checks on which rides `TicketPill` offers the metro ticket. Each row stores the same booking and
 * buys a journey on the mock backend, then differs only in what the ride's leg says about the leg
 * before it. The real `JourneyTicket` is provided through the context, since the pill shows
 * nothing without one.
 */
import { bookedTrip } from '@/api/samples/bookings';
import { dispatch } from '@/app/store/store';
import { bookingActions } from '@/booking/store/booking-slice';
import { buyDemoJourney } from '@/devtools/mock-backend/transit/live/demo-journeys';
import { legRideBegan, type MultimodalProps } from '@/ride/journey-leg';
import { freshApp } from '@/testing/fresh-app';
import { renderInApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { settled } from '@/testing/time';
import { JourneyTicket } from '@/transit/ticket-screens/JourneyTicket';
import { JourneyTicketContext, TicketPill } from './TicketPill';

const booking = bookedTrip as unknown as Parameters<typeof bookingActions.setBookingData>[0]['payload'];
/**
 * A leg on which the pill shows. Each row's own values are spread after these and so replace them,
 * one at a time.
 */
const afterMetro = {
  currentLegOrder: '2',
  isLastMile: true,
  previousLegOrderTravelMode: 'Metro',
  previousLegOrderTravelModeStatusConfirmed: true,
};

it.each<[string, Partial<MultimodalProps> | undefined, boolean]>([
  ['after a metro', {}, true],
  ['after a metro without a ticket', { previousLegOrderTravelModeStatusConfirmed: false }, false],
  ['after a walk', { previousLegOrderTravelMode: 'Walk' }, false],
  ['of no journey', undefined, false],
])('a ride %s', async (_, leg, isShown) => {
  freshApp();
  const bookingId = booking.id;
  dispatch(bookingActions.setBookingData({ id: bookingId, payload: booking }));
  // As after a restart: only the backend knows the journey.
  const journeyId = await settled(buyDemoJourney('auto'));
  // An empty object still counts as a leg and takes the values above unchanged. Only undefined
  // skips this step, and then the booking belongs to no journey, although one has been bought.
  if (leg) dispatch(legRideBegan({ bookingId, multimodalProps: { journeyId, ...afterMetro, ...leg } }));
  renderInApp(
    <JourneyTicketContext value={JourneyTicket}>
      <TicketPill bookingId={bookingId} />
    </JourneyTicketContext>,
  );
  expect(await rider.sees('ride_confirmed_multimodal_exit', 3000)).toBe(isShown);
});
