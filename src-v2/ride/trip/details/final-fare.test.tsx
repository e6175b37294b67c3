/*
 * Checks the fare card and the rate card of a booking against a mocked backend. Both tests start
 * in a running ride, load its booking, replace the backend's answer with a changed copy and load
 * again. The first renders its card before the second load, to see it change on the screen; the
 * second renders its card after it.
 */
import { screen } from '@testing-library/react-native';
import { dispatch } from '@/app/store/store';
import { bookingApi } from '@/booking/endpoints/booking-endpoints';
import { mockBookings } from '@/devtools/mock-backend/ride/mock-bookings';
import { backend } from '@/testing/backend';
import { startStory } from '@/testing/fresh-app';
import { renderInApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { settled } from '@/testing/time';
import { BookedRateCard } from './BookedRateCard';
import { FareCard } from './FareCard';

test('a ride that is over tells its fare, and no longer the estimate', async () => {
  await startStory('riding');
  const bookingId = mockBookings.current().state.bookingId ?? '';
  // The second call has to bring the changed answer into the store, since what is expected below
  // rests on it.
  const load = () => settled(dispatch(bookingApi.endpoints.getBookingDetails.initiate(bookingId)).unwrap());
  const booking = await load();
  renderInApp(<FareCard bookingId={bookingId} />);
  expect(screen.getByText('Fare estimate')).toBeTruthy();

  // The copy still holds the estimate, so the test shows that the card prefers the computed price
  // of 87 once the ride is completed, rather than merely lacking another fare.
  const [ride] = booking.rideList;
  const computedPriceWithCurrency = { amount: 87, currency: 'INR' };
  const rideList = [{ ...ride, status: 'COMPLETED', computedPriceWithCurrency, selectedOffers: [] }];
  backend.answer('POST /rideBooking/:id', { ...booking, status: 'COMPLETED', rideList });
  await load();
  expect(screen.getByTestId('booked-fare')).toHaveTextContent('₹87');
  expect(screen.queryByText('Fare estimate')).toBeNull();
});

test('the rate card of a ride with a pet names its charge, and calls extra only what the fare doesn’t hold', async () => {
  await startStory('riding');
  const bookingId = mockBookings.current().state.bookingId ?? '';
  const load = () => settled(dispatch(bookingApi.endpoints.getBookingDetails.initiate(bookingId)).unwrap());
  const booking = await load();
  // Gives lines of 900, 60 and 40 rupees. Parking is among them, so the card has to list it and
  // mustn't call it extra. Tolls are not, so they have to be named as extra.
  const estimatedFareBreakup = Object.entries({ BASE_FARE: 900, PET_CHARGES: 60, PARKING_CHARGE: 40 }).map(
    ([description, amount]) => ({ description, amount, amountWithCurrency: { amount, currency: 'INR' } }),
  );
  const { contents } = booking.bookingDetails;
  const bookingDetails = { contents, fareProductType: 'INTER_CITY' };
  const changes = { isPetRide: true, estimatedFareBreakup, bookingDetails };
  backend.answer('POST /rideBooking/:id', { ...booking, ...changes });
  await load();
  renderInApp(<BookedRateCard bookingId={bookingId} onClose={jest.fn()} />);
  // Comparing the pattern together with the result makes a failure tell which text wasn't seen.
  for (const text of [/^Pet charge$/, /^Parking charges$/, /^Tolls are extra\.$/])
    expect([text, await rider.sees(text, 5000)]).toEqual([text, true]);
  expect(screen.queryByText(/parking (is|are) extra/i)).toBeNull();
});
