import { fixedQuotesOf } from '../ride/fixed-quotes';
import type { MockTrip } from '../ride/mock-trip';
import type { ScenarioState } from '../scenario-engine';

const RENTAL = { duration: 2 * 3600, distance: 20_000 };
const RENTAL_MARK = '-byhour-';

/** Ids begin with their search and end with their tier, so the mark goes in between. */
const marked = (id: string) => id.replace(/-(?=[^-]*$)/, RENTAL_MARK);

/** What an ordinary search may find among its fares: a cab by the hour, and ambulances. */
export async function mixedFaresOf(trip: MockTrip, found: Pick<ScenarioState, 'name' | 'estimateId'>) {
  const rentals = await fixedQuotesOf({ ...trip, kind: 'RENTAL', rental: RENTAL }, found);
  const byTheHour = rentals.flatMap(({ onRentalCab: quote }) =>
    quote?.vehicleVariant === 'SEDAN'
      ? { onRentalCab: { ...quote, id: marked(quote.id), serviceTierShortDesc: '2 hours, 20 km' } }
      : [],
  );
  return [...byTheHour, ...(await fixedQuotesOf({ ...trip, kind: 'AMBULANCE' }, found))];
}

/** What becomes of an ordinary search's trip when such a fare is booked. */
export function changedByFare(quoteId: string): Partial<MockTrip> {
  if (quoteId.includes(RENTAL_MARK)) return { kind: 'RENTAL', rental: RENTAL };
  return quoteId.includes('-ambulance_') ? { kind: 'AMBULANCE' } : {};
}
