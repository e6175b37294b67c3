import { selectToken } from '@/app/rider/auth-slice';
import { selectActiveBookingIds } from '@/app/rider/user-selectors';
import { isOfRunningSearch, isWaitingForDriver } from '@/app/session/driver-search';
import { type AppState, store } from '@/app/store/store';
import { selectRidesUnderWay } from '@/booking/rides';
import { ordersOf } from '@/payments/orders/orders-slice';
import { selectSos } from '@/safety/sos/sos-slice';
import { mockClock } from './mock-backend/mock-clock';
import { mockRider } from './mock-backend/mock-rider';
import { mockCharges } from './mock-backend/payments/ledger';
import { mockOrders } from './mock-backend/payments/mock-orders';
import { isOver, mockBookings, statusesOf } from './mock-backend/ride/mock-bookings';
import { mockAlarms } from './mock-backend/safety/mock-alarms';
import { storedJourneys } from './mock-backend/transit/journeys/stored-journeys';

/** Until then only home's card tells of a ride that is booked for later. */
const NEAR_MS = 25 * 60_000;

const repeated = (names: readonly string[]) => [
  ...new Set(names.filter((name, index) => names.indexOf(name) !== index)),
];

function ridesUnderWay() {
  return [mockBookings.current(), ...mockBookings.others()].filter(
    booking =>
      !booking.replaced &&
      statusesOf(booking).flow === 'ACTIVE_BOOKINGS' &&
      !(Date.parse(booking.trip.startTime ?? '') > mockClock.now() + NEAR_MS),
  );
}

function rideFaults(state: AppState) {
  const known = selectActiveBookingIds(state);
  const running = ridesUnderWay().map(({ state: { bookingId } }) => bookingId ?? '');
  return [
    ...running.filter(id => !known.includes(id)).map(id => `the app doesn't know the ride ${id}`),
    ...selectRidesUnderWay(state)
      .filter(id => isOver(mockBookings.find(id)))
      .map(id => `the ride ${id} is over, and the app shows it as running`),
  ];
}

function searchFaults({ session: { bottomSheetStage: stage, driverSearch } }: AppState) {
  const isAsking = statusesOf(mockBookings.current()).flow === 'WAITING_FOR_DRIVER';
  const told = `the app is at ${stage}, its search is "${driverSearch}"`;
  if (isAsking && !isOfRunningSearch(stage)) return [`drivers are asked, but ${told}`];
  if (!isAsking && isWaitingForDriver(stage)) return [`no driver is asked, but ${told}`];
  return [];
}

function sosFaults(state: AppState) {
  const { sosId, unsent, rideId } = selectSos(state);
  const open = mockAlarms
    .list()
    .filter(
      ({ status, sosState, personId, flow }) =>
        status === 'Pending' &&
        sosState === 'SosActive' &&
        flow.tag === 'SafetyFlow' &&
        personId === mockRider.get().id,
    );
  const shown = open.find(({ id }) => id === sosId);
  const rides = ridesUnderWay().map(booking => booking.state.rideId);
  return [
    ...(unsent ? ['an SOS has not been sent'] : []),
    ...(sosId && !shown ? [`the app shows the SOS ${sosId}, which isn't open`] : []),
    ...open.filter(alarm => alarm !== shown).map(({ id }) => `the open SOS ${id} isn't shown`),
    ...(shown && shown.rideId !== rideId ? [`the SOS names ${shown.rideId}, the app ${rideId}`] : []),
    ...(shown?.rideId && rides.length > 0 && !rides.includes(shown.rideId)
      ? [`the SOS names ${shown.rideId}, and the rider has ${rides.join()}`]
      : []),
  ];
}

function orderFaults(state: AppState) {
  const followed = ordersOf(state).map(({ orderId }) => orderId);
  const orders = mockOrders();
  const bought = orders.flatMap(({ state: paid, seller, entityId }) =>
    paid === 'paid' && entityId ? `${seller} ${entityId}` : [],
  );
  const charged = mockCharges().flatMap(({ paidFor }) => (paidFor === 'dues' ? [] : paidFor));
  return [
    ...repeated([...charged, ...bought]).map(name => `${name} was paid more than once`),
    ...orders
      .filter(({ id, state: paid }) => paid === 'pending' && !followed.includes(id))
      .map(({ id }) => `the bank has the order ${id}, and nobody follows it`),
  ];
}

function journeyFaults({ session: { liveJourneyId } }: AppState) {
  const running = storedJourneys.all().filter(({ status }) => status === 'INPROGRESS');
  return running.length > 0 && !running.some(({ id }) => id === liveJourneyId)
    ? [`the journey ${running.map(({ id }) => id).join()} is under way, the app has ${liveJourneyId}`]
    : [];
}

/** In what the app's belief differs from what the mock backend holds. While calls are on their way it may. */
export function unbalanced(): string[] {
  const state = store.getState();
  if (!selectToken(state)) return selectSos(state).sosId ? ['an SOS is left after logging out'] : [];
  return [rideFaults, searchFaults, sosFaults, orderFaults, journeyFaults].flatMap(faultsOf =>
    faultsOf(state),
  );
}
