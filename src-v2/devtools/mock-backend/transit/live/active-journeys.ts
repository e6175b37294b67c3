/*
 * Reports the rider's journeys in progress as a flow status, read from the stored journeys at each
 * call. A journey is listed only while its status is INPROGRESS. With none left the result is
 * undefined rather than an empty list, so a caller can tell at once that the rider isn't
 * travelling.
 */
import { mockRider } from '../../mock-rider';
import type { Place } from '../journeys/legs';
import { type StoredJourney, storedJourneys } from '../journeys/stored-journeys';
import { known } from '../network/network';

const journeysUnderWay = () => storedJourneys.all().filter(({ status }) => status === 'INPROGRESS');

/**
 * Stored journeys keep no time of their last change, so the time of creation stands for both. The
 * journey's id also serves as the id of its search request and of both locations. There must be at
 * least one leg, as the ends are taken from the first and the last.
 */
function summaryOf({ id, legs, status, createdAt: created }: StoredJourney) {
  const createdAt = new Date(created).toISOString();
  const times = { createdAt, updatedAt: createdAt };
  const locationOf = ({ lat, lon, title }: Place) => ({ id, lat, lon, address: { title }, ...times });
  return {
    id,
    status,
    ...times,
    convenienceCost: 0,
    searchRequestId: id,
    riderId: String(mockRider.get().id),
    estimatedDistance: { unit: 'Meter', value: legs.reduce((sum, leg) => sum + leg.metres, 0) },
    fromLocation: locationOf(known(legs[0]).from),
    toLocation: locationOf(known(legs.at(-1)).to),
    merchantId: 'mock-merchant',
    merchantOperatingCityId: 'mock-bangalore',
    modes: legs.map(leg => leg.mode),
    totalLegs: legs.length,
  };
}

/** The flow status of a rider who is on a journey. */
export function activeJourneysStatus() {
  const journeys = journeysUnderWay().map(summaryOf);
  return journeys.length > 0 ? { status: 'ACTIVE_JOURNEYS', journeys } : undefined;
}
