import type { LegInfo } from '@/api/entities/transit/journeys';
import { legEnds } from '../../legs/leg-ends';
import { busExtrasOf, transitLegsOf } from '../../legs/leg-extras';
import { getLegSignature } from '../../legs/leg-signature';
import type { Selections } from '../../legs/passengers/selections';
import { modeOfTravel } from '../../modes/modes';
import { subjectOf } from './subject';

/** What tickets for these legs of a journey are for. */
export const subjectOfLegs = (
  legs: readonly LegInfo[],
  passengersOf?: (leg: LegInfo) => Selections | undefined,
  amount?: number,
) =>
  subjectOf(
    transitLegsOf(legs).map(leg => {
      const { origin, destination } = legEnds(leg);
      return {
        mode: modeOfTravel(leg.travelMode)?.vehicleType,
        from: origin?.stop,
        to: destination?.stop,
        tripId: busExtrasOf(leg)?.tripId,
        way: getLegSignature(leg),
        passengers: passengersOf?.(leg),
      };
    }),
    amount,
  );
