/*
 * Checks that `oneRideRoad` takes up an unpaid booking again instead of making a second one, and
 * lets go of it once it can't be paid. The mock backend answers confirmations and status requests,
 * and the tests change its status between attempts. The number of confirmation calls shows whether
 * a booking was reused. The steps build on each other, so their order matters.
 */
import type { FRFSQuoteAPIRes } from '@/api/entities/transit/ticket-quotes';
import { metroJourney } from '@/api/samples/journeys';
import { dispatch } from '@/app/store/store';
import { authValidation } from '@/auth/session/auth-validation';
import { loggingOutUser } from '@/auth/session/log-out';
import { createMockOrder } from '@/devtools/mock-backend/payments/mock-orders';
import { keyValueStore } from '@/platform/storage/key-value-store';
import { backend } from '@/testing/backend';
import { freshApp } from '@/testing/fresh-app';
import { settled } from '@/testing/time';
import { collectTickets } from '../../booking/result/settle-order';
import { asAdultFare } from '../../legs/passengers/plain-fare';
import { createLegCategorySelection } from '../../legs/passengers/selections';
import { oneRideRoad } from './one-ride-road';

const signIn = (id: string) =>
  authValidation({ token: `token-of-${id}`, isPersonBlocked: false, person: { id } }, { channel: 'otp' });

const CONFIRM = 'POST /frfs/quote/v2/:id/confirm';

test('an unpaid seat is paid for the stops it was booked for, and not once its booking has run out or was charged', async () => {
  freshApp();
  signIn('asha');
  // Has an order for each booking made, so its size also numbers the next one: b1, then b2.
  const orders = new Map<string, object>();
  let status = 'PAYMENT_PENDING';
  let payment = 'NEW';
  backend.answer(CONFIRM, () => {
    const bookingId = `b${orders.size + 1}`;
    orders.set(bookingId, createMockOrder(50));
    // The answer names no order, so the new booking is waiting at first. The order comes with the
    // status request.
    return { bookingId, status: 'NEW' };
  });
  backend.answer('GET /frfs/booking/:id/status', ({ call }) => {
    // Splitting "GET /frfs/booking/b1/status" at the slashes leaves b1 at index 3.
    const bookingId = call.split('/')[3] ?? '';
    return { bookingId, status, payment: { status: payment, paymentOrder: orders.get(bookingId) } };
  });
  const passengers = createLegCategorySelection(
    asAdultFare({ amount: 50, currency: 'INR' }),
    { ADULT: 1 },
    0,
    'Bus',
  );
  /** How many bookings there are after another press on "pay". */
  async function bookingsAfter(fromStationCode: string) {
    const ride = {
      fromStationCode,
      toStationCode: 'C',
      vehicleType: 'BUS',
      tripId: 't',
      seatIds: ['1A'],
    } as const;
    // The quote names just its first stop, and its id differs for each stop, so A and B are
    // separate choices with separate quotes.
    const quote = { quoteId: `from-${fromStationCode}`, stations: [{ code: fromStationCode }] };
    await settled(oneRideRoad(ride, quote as FRFSQuoteAPIRes, passengers, () => {}).confirmBooking());
    // The count covers the whole test, so an unchanged number means that the earlier booking was
    // reused.
    return backend.calls(CONFIRM).length;
  }
  expect(await bookingsAfter('A')).toBe(1);
  expect(await bookingsAfter('A')).toBe(1);
  // Another phone has ended the session.
  loggingOutUser(dispatch);
  signIn('asha');
  // The same rider has signed in again, and the booking survives the logout.
  expect(await bookingsAfter('A')).toBe(1);
  // Another ticket, which is paid meanwhile, leaves the seat with its rider.
  backend.answer('GET /multimodal/:id/booking/info', metroJourney);
  await settled(collectTickets(metroJourney.journeyId));
  expect(await bookingsAfter('A')).toBe(1);
  // The next start of the app finds it there.
  expect(keyValueStore.getString('saved_state_ticketOrders')).toContain('"bookingId":"b1"');
  // Another stop makes another subject, so b1 doesn't fit and b2 is made.
  expect(await bookingsAfter('B')).toBe(2);
  status = 'FAILED';
  // The failed b2 is forgotten and b3 takes its place.
  expect(await bookingsAfter('B')).toBe(3);
  status = 'PAYMENT_PENDING';
  payment = 'REFUNDED';
  // The status is payable again, but the refunded payment alone rules out b3.
  expect(await bookingsAfter('B')).toBe(4);
  // Paid, but no ticket could be issued for it.
  payment = 'SUCCESS';
  expect(await bookingsAfter('B')).toBe(5);
});

test('seats that are chosen in another order are the same, and a booking that has failed isn’t paid', async () => {
  freshApp();
  signIn('asha');
  let status = 'PAYMENT_PENDING';
  const payment = { status: 'NEW', paymentOrder: createMockOrder(100) };
  backend.answer(CONFIRM, { bookingId: 'b1', status: 'NEW' });
  backend.answer('GET /frfs/booking/:id/status', () => ({ bookingId: 'b1', status, payment }));
  const quote = { quoteId: 'q', stations: [{ code: 'A' }] } as FRFSQuoteAPIRes;
  const price = asAdultFare({ amount: 50, currency: 'INR' });
  const road = (seatIds: string[]) =>
    oneRideRoad(
      { fromStationCode: 'A', toStationCode: 'C', vehicleType: 'BUS', tripId: 't', seatIds },
      quote,
      createLegCategorySelection(price, { ADULT: 2 }, 0, 'Bus'),
      () => {},
    );
  // This first attempt records seats 1A and 1B under b1.
  await settled(road(['1A', '1B']).confirmBooking());
  const again = road(['1B', '1A']);
  expect(await settled(again.confirmBooking())).toMatchObject({ is: 'payable' });
  // The second attempt has asked for the status of b1 and sent no new confirmation.
  expect(backend.calls(CONFIRM)).toHaveLength(1);
  // The loop assigns the outer `status`, which the mock reads at each request. The order is still
  // named each time, so the status alone closes the booking.
  for (status of ['FAILED', 'CANCEL_INITIATED', 'COUNTER_CANCELLED'])
    expect(await settled(again.poll())).toEqual({ is: 'closed' });
});
