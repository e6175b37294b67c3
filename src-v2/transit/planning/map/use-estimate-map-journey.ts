import { useEffect, useEffectEvent, useState } from 'react';
import type { JourneyInfoResp, LegInfo } from '@/api/entities/transit/journeys';
import { useRetryWhile } from '@/app/async/use-retry-while';
import { legEnds } from '../../legs/leg-ends';
import { getJourneySignature, getLegSignature } from '../../legs/leg-signature';
import { mapCityToFrfsCityType } from '../../network/transit-city';
import {
  type JourneyMapData,
  type JourneyMapEntry,
  processJourneyMap,
  updateJourneyMapData,
} from './journey-map-data';

interface DrawnLeg {
  leg: LegInfo;
  entries: JourneyMapEntry[];
}

interface Drawn {
  journeyId: string;
  legs: DrawnLeg[];
}

/**
 * Compares positions alone, so a leg that merely changes its mode still counts as having the same
 * ends.
 */
const endsText = (leg: LegInfo) => JSON.stringify(Object.values(legEnds(leg)).map(end => end?.point));
const isOnStreet = ({ travelMode }: LegInfo) => travelMode === 'Walk' || travelMode === 'Taxi';
const isComplete = ({ entries }: DrawnLeg) => !entries.some(entry => entry.isStandIn);

/** Draws a leg again only if it has changed, or if its line couldn't be loaded before. */
async function drawLeg(leg: LegInfo, city: string, before: DrawnLeg | undefined) {
  if (!before || endsText(before.leg) !== endsText(leg)) return processJourneyMap(leg, city);
  if (getLegSignature(before.leg) === getLegSignature(leg) && isComplete(before)) return before.entries;
  const isSwitched = isOnStreet(leg) && before.leg.travelMode !== leg.travelMode;
  // The first old entry goes along so that a taxi with a new tier can keep its road.
  return isSwitched ? updateJourneyMapData(leg) : processJourneyMap(leg, city, before.entries[0]);
}

/** Another attempt that brought nothing must not move the map under the rider's finger. */
const isUnchanged = (known?: Drawn, result?: Drawn) => JSON.stringify(known) === JSON.stringify(result);

/** The lines and stops of a journey's legs. They follow each change of a leg. */
export function useEstimateMapJourney(
  journey: Pick<JourneyInfoResp, 'journeyId' | 'legs' | 'merchantOperatingCityName'> | undefined,
) {
  const [drawn, setDrawn] = useState<Drawn>();
  // Lines of another journey are dropped at once, before the new ones have loaded.
  const legsDrawn = drawn && drawn.journeyId === journey?.journeyId ? drawn.legs : undefined;

  const [attempt, setAttempt] = useState(0);
  // Before the first drawing the comparison is undefined === false, so no retry starts.
  useRetryWhile(legsDrawn?.every(isComplete) === false, () => setAttempt(attempt + 1));

  const draw = useEffectEvent(async (): Promise<Drawn | undefined> => {
    if (!journey) return undefined;
    const city = mapCityToFrfsCityType(journey.merchantOperatingCityName || 'Bangalore');
    const legs = journey.legs.map(async leg => {
      const before = legsDrawn?.find(known => known.leg.order === leg.order);
      return { leg, entries: await drawLeg(leg, city, before) };
    });
    return { journeyId: journey.journeyId, legs: await Promise.all(legs) };
  });

  const wanted = journey && `${journey.journeyId} ${attempt} ${getJourneySignature(journey)}`;
  useEffect(() => {
    if (!wanted) return;
    // A slower, older drawing must not overwrite a newer one, so the cleanup makes its result
    // void.
    let isWanted = true;
    void draw().then(result => isWanted && setDrawn(known => (isUnchanged(known, result) ? known : result)));
    return () => {
      isWanted = false;
    };
  }, [wanted]);

  const journeyMapData: JourneyMapData = Object.fromEntries(
    (legsDrawn ?? []).map(({ leg, entries }) => [leg.order, entries]),
  );
  return { journeyMapData, isReady: !!legsDrawn };
}
