import { selectToken } from '@/app/rider/auth-slice';
import { selectActiveBookingIds } from '@/app/rider/user-selectors';
import { isSearchOver, isWaitingForDriver } from '@/app/session/driver-search';
import { type AppState, store } from '@/app/store/store';
import { selectRidesUnderWay } from '@/booking/rides';
import { selectAppConfig } from '@/config/selectors';
import { keptTickets } from '@/events/tickets/kept-tickets';
import { ordersOf } from '@/payments/orders/orders-slice';
import { selectEarlierAlarms, selectOpenReports, selectToClose } from '@/safety/sos/reports-slice';
import { selectIsSafeUnheard, selectSos } from '@/safety/sos/sos-slice';
import { selectLiveJourney } from '@/transit/journey/live-journey-slice';
import { hasTravelled, whatFollows } from '@/transit/live/journey-end';
import { getCachedPurchasedPasses } from '@/transit/passes/pass-cache';
import { getCachedJourneyInfoFromMMKV } from '@/transit/tickets/offline-tickets';
import { isTokenValid } from './mock-backend/account/mock-tokens';
import { eventBookings } from './mock-backend/events/event-records';
import { dayIn } from './mock-backend/events/places';
import { waitsForDeposit } from './mock-backend/later/deposits';
import { mockClock } from './mock-backend/mock-clock';
import { mockRider } from './mock-backend/mock-rider';
import { endOf, heldPasses, passIdOf } from './mock-backend/passes/held-passes';
import { mockCharges } from './mock-backend/payments/ledger';
import { type MockOrder, mockOrders } from './mock-backend/payments/mock-orders';
import { selections } from './mock-backend/ride/driver-search';
import { isOver, mockBookings, statusesOf } from './mock-backend/ride/mock-bookings';
import type { MockBooking } from './mock-backend/ride/mock-trip';
import { mockAlarms } from './mock-backend/safety/mock-alarms';
import { isTransit, type Leg } from './mock-backend/transit/journeys/legs';
import { storedJourneys } from './mock-backend/transit/journeys/stored-journeys';

const repeated = (names: readonly string[]) => [
  ...new Set(names.filter((name, index) => names.indexOf(name) !== index)),
];

const idOf = ({ state }: MockBooking) => state.bookingId ?? '';

function rideFaults(state: AppState) {
  const known = selectActiveBookingIds(state);
  const running = mockBookings.underWay().map(idOf);
  const kept = [mockBookings.current(), ...mockBookings.others()]
    .filter(booking => !isOver(booking))
    .map(idOf);
  return [
    ...running.filter(id => !known.includes(id)).map(id => `the app doesn't know the ride ${id}`),
    ...selectRidesUnderWay(state)
      .filter(id => !kept.includes(id))
      .map(id => `the ride ${id} is over, and the app shows it as running`),
  ];
}

function isAsking() {
  const booking = mockBookings.current();
  return statusesOf(booking).flow === 'WAITING_FOR_DRIVER' && !waitsForDeposit(booking);
}

function searchFaults({ session: { bottomSheetStage: stage, isSearchRunning } }: AppState) {
  // Two drivers could have come. Once the second search is on, nothing else tells of the first.
  if (selections.get().overlapping > 0)
    return ["drivers were asked, and those asked before weren't called off"];
  const told = `the app is at ${stage}, its search is ${isSearchRunning ? 'on' : 'over'}`;
  if (isAsking() && !isWaitingForDriver(stage) && !isSearchOver(stage))
    return [`drivers are asked, but ${told}`];
  if (!isAsking() && isWaitingForDriver(stage)) return [`no driver is asked, but ${told}`];
  return [];
}

/** Without what a tool has told the safety team, as when a recording is sent to them: that calls nobody. */
function openAlarms(state: AppState) {
  const reports = selectOpenReports(state).flatMap(({ sosId, wasAlarm }) => (wasAlarm ? [] : sosId));
  return mockAlarms
    .list()
    .filter(
      ({ id, status, sosState, personId, flow }) =>
        status === 'Pending' &&
        sosState === 'SosActive' &&
        flow.tag === 'SafetyFlow' &&
        personId === mockRider.get().id &&
        !reports.includes(id),
    );
}

function sosFaults(state: AppState) {
  const { sosId, sosStage, unsent, rideId, isSubjectChosen } = selectSos(state);
  // An SOS that was raised for another ride first is closed together with the SOS that runs. If its answer
  // got lost, and the rider came back to that ride, there are two about it.
  // One from which the rider was safe stays open, too, while they need help again.
  const raised = [
    ...selectEarlierAlarms(state),
    ...selectToClose(state),
    ...(isSubjectChosen ? [{ sosId, rideId }] : []),
  ];
  const isReport = (one: { id: string; rideId?: string }) =>
    !!sosId && raised.some(alarm => alarm.sosId === one.id || alarm.rideId === one.rideId);
  const open = openAlarms(state);
  const shown = open.find(({ id }) => id === sosId);
  return [
    ...(unsent || sosStage === 'Activating' ? ['an SOS has not been sent'] : []),
    ...(sosId && !shown ? [`the app shows the SOS ${sosId}, which isn't open`] : []),
    ...open
      .filter(alarm => alarm !== shown && !isReport(alarm))
      .map(({ id }) => `the open SOS ${id} isn't shown`),
    ...open.flatMap(({ id, leftOut }) =>
      leftOut.length > 0 ? `nobody told ${leftOut.join()} of the SOS ${id}` : [],
    ),
    ...(shown && shown.rideId !== rideId ? [`the SOS names ${shown.rideId}, the app ${rideId}`] : []),
    // Who says themselves whom their SOS is about may mean a ride that they have left longer ago.
    ...(!isSubjectChosen &&
    shown?.rideId &&
    shown.ridesThen.length > 0 &&
    !shown.ridesThen.includes(shown.rideId)
      ? [`the SOS names ${shown.rideId}, and the rider had ${shown.ridesThen.join()}`]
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

/** What an order has bought, as long as the rider may travel or enter with it. */
function boughtWith({ id, seller, entityId = '' }: MockOrder): string | undefined {
  const now = mockClock.now();
  if (seller === 'tickets') {
    const journey = storedJourneys.get(entityId);
    const isGood = (leg: Leg) =>
      isTransit(leg) && (leg.tickets?.validTill ?? 0) > now && leg.bookingStatus?.contents === 'ACTIVE';
    return journey && /CONFIRMED|INPROGRESS/.test(journey.status) && journey.legs.some(isGood)
      ? entityId
      : undefined;
  }
  if (seller === 'passes') {
    const pass = heldPasses.all().find(({ periods }) => periods.some(period => period.id === entityId));
    const period = pass?.periods.find(each => each.id === entityId);
    return pass && period && endOf(pass.code, period) > now ? passIdOf(pass.code) : undefined;
  }
  const visit = eventBookings.get()[id];
  return visit?.fate === 'booked' && visit.visitDate >= dayIn(0) ? id : undefined;
}

/** There may be no network at the gate. */
function deviceFaults() {
  const onDevice = [
    ...getCachedJourneyInfoFromMMKV().map(({ journeyId }) => journeyId),
    ...(getCachedPurchasedPasses()?.data ?? []).map(pass => pass.id),
    ...keptTickets().map(({ ticketShortId }) => ticketShortId),
  ];
  return mockOrders()
    .filter(({ state }) => state === 'paid')
    .flatMap(order => boughtWith(order) ?? [])
    .filter(id => !onDevice.includes(id))
    .map(id => `${id} was bought and isn't on the device`);
}

/**
 * Whoever has set out on a journey, never boarded, and gone all of another since isn't on the first any more.
 */
function wentAnotherWay(state: AppState, journeyId: string) {
  const { begunAt = Infinity } = selectLiveJourney(state, journeyId);
  const wasGoneSince = ({ id }: { id: string }) =>
    (selectLiveJourney(state, id).begunAt ?? 0) > begunAt &&
    hasTravelled(state, id) &&
    whatFollows(state, id).givesWay;
  return !hasTravelled(state, journeyId) && storedJourneys.all().some(wasGoneSince);
}

/** Without those that the rider has left or that lie behind them, which may still end by themselves. */
const runningJourneys = (state: AppState) =>
  storedJourneys
    .all()
    .filter(
      ({ id, status }) =>
        status === 'INPROGRESS' &&
        selectLiveJourney(state, id).stage !== 'left' &&
        !whatFollows(state, id).givesWay &&
        !wentAnotherWay(state, id),
    );

function journeyFaults(state: AppState) {
  const { liveJourneyId, isOnJourney } = state.session;
  const running = runningJourneys(state);
  return running.length > 0 && !isOnJourney
    ? [`the journey ${running.map(({ id }) => id).join()} is under way, the app has ${liveJourneyId}`]
    : [];
}

function hasSession(state: AppState) {
  const token = selectToken(state);
  return !!token && isTokenValid(token);
}

/**
 * After the end of a session the rider is signed out, but first an SOS has to
 * tell them that it can't be sent.
 */
function faultsWithoutSession(state: AppState) {
  const { sosId, unsent } = selectSos(state);
  if (!selectToken(state)) return sosId ? ['an SOS is left after logging out'] : [];
  return unsent?.hasSessionEnded ? [] : ['the session has ended, and the rider is still signed in'];
}

/** In what the app's belief differs from what the mock backend holds. While calls are on their way it may. */
export function unbalanced(): string[] {
  const state = store.getState();
  if (!hasSession(state)) return faultsWithoutSession(state);
  return [rideFaults, searchFaults, sosFaults, orderFaults, deviceFaults, journeyFaults].flatMap(faultsOf =>
    faultsOf(state),
  );
}

/** What the first screens have to lead the rider to, by what the mock backend holds. */
export function underWay() {
  const state = store.getState();
  const isSignedIn = hasSession(state);
  const { enableLiveTracking } = selectAppConfig(state).flowConfig;
  const sent = selectIsSafeUnheard(state) ? 'safeUnheard' : 'active';
  return {
    /** As its status says. */
    sos: isSignedIn && openAlarms(state).length > 0 ? sent : selectSos(state).unsent && 'unsent',
    /** Their ids. */
    rides: isSignedIn ? mockBookings.underWay().map(idOf) : [],
    isAsking: isSignedIn && isAsking(),
    isTravelling: isSignedIn && enableLiveTracking && runningJourneys(state).length > 0,
  };
}
