import type { ApiEnum } from '@/api/enums/api-enums';
import { storedRecord } from '../../stored-record';
import type { Ends } from './itinerary';
import type { Leg, StreetLeg } from './legs';

/** A journey without an origin is a ticket from stop to stop. A leg's order is its place in `legs`. */
export interface StoredJourney extends Ends {
  id: string;
  status: ApiEnum<'JourneyStatus'>;
  createdAt: number;
  /** When the rider sets out. */
  startsAt: number;
  /** Whether it keeps to the rider's preferences. */
  isPreferred: boolean;
  legs: Leg[];
  /** The order that paid for its tickets. */
  orderId?: string;
}

/** Journeys that were only looked at are forgotten once there are more than so many. */
const KEPT_PLANS = 30;

const stored = storedRecord<{ count: number; journeys: StoredJourney[] }>('journeys', {
  count: 0,
  journeys: [],
});

const isOnlyPlanned = ({ status }: StoredJourney) => status === 'NEW' || status === 'INITIATED';

export const storedJourneys = {
  all: () => stored.get().journeys,
  /** Also those without tickets, on which the rider walks or takes taxis. */
  confirmed: () => stored.get().journeys.filter(journey => !isOnlyPlanned(journey)),
  get: (id: unknown) => stored.get().journeys.find(journey => journey.id === id),

  add(plans: Omit<StoredJourney, 'id' | 'status' | 'createdAt'>[]): StoredJourney[] {
    const { count, journeys } = stored.get();
    const added = plans.map(
      (plan, i): StoredJourney => ({
        ...plan,
        id: `mock-journey-${count + i + 1}`,
        status: 'NEW',
        createdAt: plan.startsAt,
      }),
    );
    const forgotten = new Set(journeys.filter(isOnlyPlanned).slice(0, -KEPT_PLANS));
    stored.set({
      count: count + added.length,
      journeys: [...journeys.filter(journey => !forgotten.has(journey)), ...added],
    });
    return added;
  },

  save(journey: StoredJourney): StoredJourney {
    stored.update({
      journeys: stored.get().journeys.map(other => (other.id === journey.id ? journey : other)),
    });
    return journey;
  },
};

export const legIdOf = (journeyId: string, order: number) => `${journeyId}-leg-${order}`;

/** The ride search of a taxi leg. */
export const searchIdOf = (legId: string, { searches }: StreetLeg) =>
  searches ? `${legId}-${searches}` : legId;

export const legOfSearch = (searchId: string | null = '') => /^.+-leg-\d+/.exec(searchId ?? '')?.[0];

export function legBySearch(searchId: string): Leg | undefined {
  const [journeyId, order] = legOfSearch(searchId)?.split('-leg-') ?? [];
  return storedJourneys.get(journeyId)?.legs[Number(order)];
}
