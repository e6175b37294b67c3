/*
 * Checks that the way a rider pays decides what they read about paying for a ride, both after a
 * leg's ride and before the journey starts. The first test takes the method from the booking, the
 * second from the rider's own selection. Each signs a rider in and fills the store before
 * rendering, so the screen finds its data at once.
 */
import { bookedTrip } from '@/api/samples/bookings';
import { changeRider } from '@/app/rider/change-rider';
import { dispatch } from '@/app/store/store';
import { bookingActions } from '@/booking/store/booking-slice';
import { backend } from '@/testing/backend';
import { signedInRider, turn } from '@/testing/fresh-app';
import { renderInApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { AutoInfoPopUp } from '../../planning/sheets/JourneyPopUps';
import { AutoAndCabStatusModal } from './AutoAndCabStatusModal';

// The patterns are anchored at both ends, so the whole text has to match and not just a part of
// it.
test.each([
  ['Card', /^Payment in the app$/],
  ['Cash', /^Pay directly to the driver\.$/],
])('at the end of a leg’s ride, who pays by %s reads %s', async (instrumentType, told) => {
  await signedInRider();
  const payload = { ...bookedTrip, paymentInstrument: { instrumentType } } as never;
  // Stored under the same id that the modal gets as bookingId. None of the other props mentions
  // the payment, so the booking is what ties the two together.
  dispatch(bookingActions.setBookingData({ id: 'ride-1', payload }));
  const press = () => {};
  renderInApp(
    <AutoAndCabStatusModal
      status="ride-complete"
      mode="cab"
      bookingId="ride-1"
      otpValue={undefined}
      vehicleNumber={undefined}
      vehicleIconUrl={undefined}
      fare={12.5}
      onClosePress={press}
      onTripDetailsPress={press}
      onRateThisRidePress={press}
      onGoToNextTransitPress={press}
    />,
  );
  expect(await rider.sees(told, 5000)).toBe(true);
});

/**
 * Serves as the selected method and also as the one card in the backend's list, so that the
 * selection matches a card the rider has.
 */
const visa = { cardId: 'card-visa', brand: 'visa', last4: '4242', expMonth: 1, expYear: 2030 };

// A card is chosen as an object, cash as a plain word, so the two rows cover both shapes of the
// method.
test.each([
  ['a card', visa, /^Charged in the app after the ride$/],
  ['cash', 'Cash' as const, /directly to the driver when it ends/],
])('before a journey, who pays its rides by %s reads %s', async (_, method, told) => {
  await signedInRider();
  turn('setSwitch', 'enableStripePayments', true);
  changeRider.setSelectedPaymentMethod(method);
  // Set up before rendering, so that a request for the saved cards finds its answer ready.
  backend.answer('GET /payment/methods', { list: [visa] });
  renderInApp(<AutoInfoPopUp />);
  expect(await rider.sees(told, 5000)).toBe(true);
});
