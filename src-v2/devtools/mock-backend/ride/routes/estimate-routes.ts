/*
 * Leads from a chosen estimate or quote to a booking. Selecting and confirming both go through
 * `book`, which joins the search's trip with the rider's wish, then either books a ride for later
 * or starts asking drivers through the scenario engine. Progress and cancelling start from the
 * estimate's search and ask whether it has a ride for later or is the one the engine is working
 * on. Dues come first in both booking routes: a refusal for them skips the handler, so nothing is
 * booked.
 */
import { fieldsOf, itemsOf } from '@/api/codec/decoder';
import { isQueueQuote } from '../../choose-ride/airport-fares';
import { changedByFare } from '../../choose-ride/mixed-fares';
import { askForDeposit } from '../../later/deposits';
import { createRoute, type MockRequest, refused } from '../../mock-routes';
import { refusalForDues } from '../../payments/mock-dues';
import { phaseStatuses } from '../../phase-statuses';
import { scenarioEngine } from '../../scenario-engine';
import { acceptOffer, batchConfigOf, isBookingKnown, offersOf, selections } from '../driver-search';
import { tierOfEstimate } from '../estimates';
import { isOver, mockBookings, startsLater } from '../mock-bookings';
import { type MockSearch, mockSearches } from '../mock-searches';
import { type MockTrip, mockTrip } from '../mock-trip';
import { selectionHangs } from '../ride-switches';

const done = { result: 'Success' };
const activeBookingExists = () => refused(400, 'ACTIVE_BOOKING_EXISTS', 'ACTIVE_BOOKING_EXISTS');

const hasDriver = () => phaseStatuses[scenarioEngine.getState().currentPhase].flow === 'ACTIVE_BOOKINGS';

/**
 * While the engine has no search id, whichever search is asked about counts as the current one.
 */
const isCurrentSearch = ({ searchId }: MockSearch) =>
  (scenarioEngine.getState().searchId ?? searchId) === searchId;

/**
 * Finished rides are passed over, so the same search can be booked for later again.
 */
const laterBookingOf = ({ searchId }: MockSearch) =>
  mockBookings
    .others()
    .find(other => other.isForLater && other.state.searchId === searchId && !isOver(other));

/**
 * The plain number wins, even when it is 0; the amount with a currency counts only if that is
 * missing. Unreadable values give 0.
 */
const tipIn = ({ customerExtraFee, customerExtraFeeWithCurrency }: Record<string, unknown>) =>
  Number(customerExtraFee ?? fieldsOf(customerExtraFeeWithCurrency).amount) || 0;

/**
 * Later fields overrule earlier ones: the fare's changes go over the search's trip, and the wish
 * over both. The fields set to undefined clear what an earlier booking may have left on the trip.
 * Estimates without a known tier drop out of `tierTypes`, and the first estimate alone decides the
 * fare and the queue.
 */
const wishedTrip = (
  { trip }: MockSearch,
  estimateIds: unknown[],
  wish: Record<string, unknown>,
): MockTrip => ({
  ...trip,
  ...changedByFare(String(estimateIds[0])),
  rating: undefined,
  cancellationReason: undefined,
  isConfirmed: false,
  offer: undefined,
  journeys: undefined,
  tierTypes: estimateIds.flatMap(id => tierOfEstimate(String(id))?.type ?? []),
  tip: tipIn(wish),
  isPetRide: wish.isPetRide === true,
  isBusiness: wish.billingCategory === 'BUSINESS',
  isQueued: isQueueQuote(String(estimateIds[0])),
  selectedOfferId: typeof wish.selectedOfferId === 'string' ? wish.selectedOfferId : undefined,
  isChoosing: wish.autoAssignEnabled === false,
  paymentInstrument: wish.paymentInstrument,
  cardId: typeof wish.paymentMethodId === 'string' ? wish.paymentMethodId : undefined,
});

/** Asks drivers for a ride. The same wish twice, as by two quick presses, is one booking. */
function askDrivers(search: MockSearch, trip: MockTrip) {
  // Read before anything changes, as the new wish is compared with the one under way.
  const { trip: asked, state } = mockBookings.current();
  const isAsking = state.currentPhase === 'BOOKING_REQUESTED';
  const { made, overlapping } = selections.get();
  // Counted before the check for a repeat, so starting from zero, two quick presses give 2 made
  // and 1 overlapping, though only one booking.
  selections.update({ made: made + 1, overlapping: overlapping + (isAsking ? 1 : 0) });
  const isSameTrip = isAsking && isCurrentSearch(search);
  // The tiers are compared in their order: SEDAN,SUV and SUV,SEDAN are two wishes. Another tip
  // also asks anew.
  if (isSameTrip && asked.tip === trip.tip && asked.tierTypes.join() === trip.tierTypes.join()) return;
  // Has to come before the next two lines, which overwrite the current trip and phase.
  mockBookings.keepFinished();
  mockTrip.set(trip);
  scenarioEngine.setState('BOOKING_REQUESTED', { searchId: search.searchId, estimateId: search.estimateId });
}

/** Gives the booking's id; none for a ride for now while another one is under way. */
function book(estimateIds: string[], wish: Record<string, unknown>) {
  const search = mockSearches.ofEstimate(estimateIds[0]);
  const trip = wishedTrip(search, estimateIds, wish);
  // A repeated wish for later gets the id of the booking that the search already has.
  if (startsLater(trip))
    return (laterBookingOf(search) ?? mockBookings.bookForLater(trip, search)).state.bookingId;
  if (hasDriver() || (mockBookings.isRideUnderWay() && !isCurrentSearch(search))) return undefined;
  askDrivers(search, trip);
  // Read from the engine after asking, so that it is the id of the booking just begun or still
  // running.
  return scenarioEngine.getState().bookingId;
}

function selectEstimate({ params, body }: MockRequest) {
  // With 'before' nothing is booked, with 'never' the request is answered, and any other value
  // books but leaves the app without an answer.
  const hangs = selectionHangs.take();
  // The estimate of the path has to stay first, because `book` finds the search by it.
  const estimateIds = [params.estimateId, ...itemsOf(body.otherSelectedEstimates)].map(String);
  const isBooked = hangs !== 'before' && book(estimateIds, body);
  if (hangs === 'never') return isBooked ? done : activeBookingExists();
  // This promise never settles, so the request hangs until the caller gives up.
  return new Promise(() => {});
}

function confirmQuote({ params: { quoteId = '' }, query, state }: MockRequest) {
  // `Card_Debit` gives the type Card and the name Debit. Without the parameter the type is Cash
  // and the name undefined.
  const [instrumentType = 'Cash', instrumentName] = query.get('paymentInstrument')?.split('_') ?? [];
  const wish = {
    paymentInstrument: { instrumentType, instrumentName },
    paymentMethodId: query.get('paymentMethodId') ?? undefined,
    selectedOfferId: query.get('selectedOfferId') ?? undefined,
  };
  // A driver's offer belongs to the booking that is being made; any other quote begins one.
  const isOffer = !hasDriver() && acceptOffer(quoteId, state);
  // An accepted offer keeps the id of the running booking, while `book` may give none.
  const bookingId = isOffer ? state.bookingId : book([quoteId], wish);
  if (!bookingId) return activeBookingExists();
  // Set after booking, since `book` puts `isConfirmed` to false on the trip it makes.
  mockBookings.changeTrip(bookingId, { isConfirmed: true });
  return { bookingId, confirmTtl: 300, ...(!isOffer && askForDeposit(bookingId, query)) };
}

async function progressOf({ params, state }: MockRequest) {
  const search = mockSearches.ofEstimate(params.estimateId);
  const later = laterBookingOf(search);
  // For a ride for later or a search that isn't current only the booking id is told, if there is
  // one, as the engine's offers belong to another search.
  if (later || !isCurrentSearch(search)) return { bookingIdV2: later?.state.bookingId };
  const selectedQuotes = await offersOf(state);
  return {
    batchConfig: batchConfigOf(state),
    bookingIdV2:
      mockBookings.isCurrent(state.bookingId) && isBookingKnown(state) ? state.bookingId : undefined,
    selectedQuotes: selectedQuotes && { selectedQuotes },
  };
}

function cancelSearch({ params, state }: MockRequest) {
  const search = mockSearches.ofEstimate(params.estimateId);
  // Too late to call off: the search has a ride for later, or its driver is found.
  if (laterBookingOf(search) || (isCurrentSearch(search) && hasDriver()))
    return { result: 'BookingAlreadyCreated' };
  // Drivers are asked under the first selected estimate. Cancelling another one changes nothing.
  const tier = tierOfEstimate(params.estimateId)?.type;
  // With SEDAN and SUV selected in this order, only cancelling the SEDAN estimate stops the
  // asking. An unknown tier, or a trip without tiers, counts as selected.
  const isSelected = !tier || (mockTrip.get().tierTypes[0] ?? tier) === tier;
  if (isSelected && isCurrentSearch(search) && state.currentPhase === 'BOOKING_REQUESTED') {
    mockTrip.update({ cancellationReason: { source: 'ByUser', reasonStage: 'OnSearch' } });
    scenarioEngine.setState('RIDER_CANCELLED');
  }
  // Given also when nothing was there to cancel.
  return done;
}

export const getEstimateRoutes = () => [
  createRoute(
    'POST',
    '/estimate/:estimateId/select2',
    request => refusalForDues() ?? selectEstimate(request),
  ),
  createRoute('GET', '/estimate/:estimateId/results', progressOf),
  createRoute('POST', '/estimate/:estimateId/cancel', cancelSearch),
  createRoute(
    'POST',
    '/rideSearch/quotes/:quoteId/confirm',
    request => refusalForDues() ?? confirmQuote(request),
  ),
];
