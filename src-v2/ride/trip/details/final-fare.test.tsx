import { screen } from '@testing-library/react-native';
import { dispatch } from '@/app/store/store';
import { bookingApi } from '@/booking/endpoints/booking-endpoints';
import { mockBookings } from '@/devtools/mock-backend/ride/mock-bookings';
import { backend } from '@/testing/backend';
import { startStory } from '@/testing/fresh-app';
import { renderInApp } from '@/testing/render';
import { settled } from '@/testing/time';
import { FareCard } from './FareCard';

test('a ride that is over tells its fare, and no longer the estimate', async () => {
  await startStory('riding');
  const bookingId = mockBookings.current().state.bookingId ?? '';
  const load = () => settled(dispatch(bookingApi.endpoints.getBookingDetails.initiate(bookingId)).unwrap());
  const booking = await load();
  renderInApp(<FareCard bookingId={bookingId} />);
  expect(screen.getByText('Fare estimate')).toBeTruthy();

  const [ride] = booking.rideList;
  const computedPriceWithCurrency = { amount: 87, currency: 'INR' };
  const rideList = [{ ...ride, status: 'COMPLETED', computedPriceWithCurrency, selectedOffers: [] }];
  backend.answer('POST /rideBooking/:id', { ...booking, status: 'COMPLETED', rideList });
  await load();
  expect(screen.getByTestId('booked-fare')).toHaveTextContent('₹87');
  expect(screen.queryByText('Fare estimate')).toBeNull();
});
