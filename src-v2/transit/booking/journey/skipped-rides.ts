import type { JourneyInfoResp } from '@/api/entities/transit/journeys';
import { isLegCancelled } from '../../legs/leg-status';
import { journeyActionsFor } from '../../live/engine/journey-actions';

const skipped = new Map<string, readonly number[]>();

/** Notes which rides of a journey the rider has skipped while planning it, until its tickets are bought. */
export const noteSkipped = (journeyId: string, legOrders: readonly number[]) =>
  void skipped.set(journeyId, legOrders);

/** Skips those rides of a bought journey, which would otherwise be offered again on the way. */
export async function skipUnwanted({ journeyId, legs }: Pick<JourneyInfoResp, 'journeyId' | 'legs'>) {
  const orders = skipped.get(journeyId) ?? [];
  skipped.delete(journeyId);
  for (const leg of legs) {
    if (leg.travelMode === 'Taxi' && orders.includes(leg.order) && !isLegCancelled(leg))
      await journeyActionsFor(journeyId).skipJourneyLeg(String(leg.order));
  }
}
