import { fieldsOf, itemsOf } from '@/api/codec/decoder';
import { createRoute, type MockRequest, refused } from '../../mock-routes';
import { phaseStatuses } from '../../phase-statuses';
import { scenarioEngine } from '../../scenario-engine';
import { acceptOffer, batchConfigOf, isBookingKnown, offersOf } from '../driver-search';
import { tierOfEstimate } from '../estimates';
import { mockTrip } from '../mock-trip';
import { keepFinishedRide } from '../past-rides';

const isRiding = () => phaseStatuses[scenarioEngine.getState().currentPhase].flow === 'ACTIVE_BOOKINGS';

const tipIn = ({ customerExtraFee, customerExtraFeeWithCurrency }: Record<string, unknown>) =>
  Number(customerExtraFee ?? fieldsOf(customerExtraFeeWithCurrency).amount) || 0;

/** Asks drivers for a ride. The same wish twice, as by two quick presses, is one booking. */
async function askDrivers(estimateIds: unknown[], body: Record<string, unknown>) {
  const tierTypes = estimateIds.flatMap(id => tierOfEstimate(String(id))?.type ?? []);
  const tip = tipIn(body);
  const trip = mockTrip.get();
  const isAsked = scenarioEngine.getState().currentPhase === 'BOOKING_REQUESTED';
  if (isAsked && trip.tip === tip && trip.tierTypes.join() === tierTypes.join()) return;
  await keepFinishedRide();
  mockTrip.update({
    ...{ tierTypes, tip, rating: undefined, isConfirmed: false, offer: undefined },
    isChoosing: body.autoAssignEnabled === false,
    paymentInstrument: body.paymentInstrument,
  });
  scenarioEngine.setState('BOOKING_REQUESTED');
}

const activeBookingExists = () => refused(400, 'ACTIVE_BOOKING_EXISTS', 'ACTIVE_BOOKING_EXISTS');

async function selectEstimate({ params, body }: MockRequest) {
  if (isRiding()) return activeBookingExists();
  const others = itemsOf(body.otherSelectedEstimates);
  await askDrivers([params.estimateId, ...others], body);
  return { result: 'Success' };
}

async function confirmQuote({ params, query, state }: MockRequest) {
  if (isRiding()) return activeBookingExists();
  // A driver's offer belongs to the booking that is being made; any other quote begins one.
  if (!acceptOffer(params.quoteId, state)) {
    const instrumentType = query.get('paymentInstrument')?.split('_')[0] ?? 'Cash';
    await askDrivers([params.quoteId], { paymentInstrument: { instrumentType } });
  }
  mockTrip.update({ isConfirmed: true });
  return { bookingId: scenarioEngine.getState().bookingId, confirmTtl: 300 };
}

async function progressOf({ state }: MockRequest) {
  const selectedQuotes = await offersOf(state);
  return {
    batchConfig: batchConfigOf(state),
    bookingIdV2: isBookingKnown(state) ? state.bookingId : undefined,
    selectedQuotes: selectedQuotes && { selectedQuotes },
  };
}

function cancelSearch() {
  if (isRiding()) return { result: 'BookingAlreadyCreated' };
  if (scenarioEngine.getState().currentPhase === 'BOOKING_REQUESTED') {
    mockTrip.update({ cancellationReason: { source: 'ByUser', reasonStage: 'OnSearch' } });
    scenarioEngine.setState('RIDER_CANCELLED');
  }
  return { result: 'Success' };
}

export const getEstimateRoutes = () => [
  createRoute('POST', '/estimate/:estimateId/select2', selectEstimate),
  createRoute('GET', '/estimate/:estimateId/results', progressOf),
  createRoute('POST', '/estimate/:estimateId/cancel', cancelSearch),
  createRoute('POST', '/rideSearch/quotes/:quoteId/confirm', confirmQuote),
];
