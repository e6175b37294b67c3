/*
 * Turns a journey's legs into the lines and stops that a map draws, and keeps them up to date. A
 * change of the journey's signature sets off a new drawing, in which each leg is matched by its
 * order with what was drawn before, so that `drawLeg` can reuse it. The result is stored as a
 * whole once all legs are there.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import type { JourneyInfoResp, LegInfo } from '@/api/entities/transit/journeys';
import { mapCityToFrfsCityType } from '../data/transit-city';
import { legEnds } from '../legs/leg-ends';
import { getJourneySignature, getLegSignature } from '../legs/leg-signature';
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

const endsText = (leg: LegInfo) => JSON.stringify(Object.values(legEnds(leg)).map(end => end?.point));
const isOnStreet = ({ travelMode }: LegInfo) => travelMode === 'Walk' || travelMode === 'Taxi';
/**
 * A leg on the street needs no stops. Any other whose entries lack them is asked for again, even
 * if nothing about it has changed.
 */
const hasRoute = ({ leg, entries }: DrawnLeg) => isOnStreet(leg) || entries.every(entry => entry.stops);

/** Asks only for what has changed since the leg was drawn, or couldn't be had then. */
async function drawLeg(leg: LegInfo, city: string, before: DrawnLeg | undefined) {
  if (!before || endsText(before.leg) !== endsText(leg)) return processJourneyMap(leg, city);
  if (getLegSignature(before.leg) === getLegSignature(leg) && hasRoute(before)) return before.entries;
  // With the same ends, a leg that turns from a walk into a taxi ride is redrawn from the leg
  // alone. Other changes go through `processJourneyMap` with the first known entry.
  const isSwitched = isOnStreet(leg) && before.leg.travelMode !== leg.travelMode;
  return isSwitched ? updateJourneyMapData(leg) : processJourneyMap(leg, city, before.entries[0]);
}

/** The lines and stops of a journey's legs. They follow each change of a leg. */
export function useEstimateMapJourney(journey: JourneyInfoResp | undefined) {
  const [drawn, setDrawn] = useState<Drawn>();
  // What was drawn for another journey doesn't count, so `isReady` falls back to false. For the
  // same journey the old lines stay until the new ones arrive.
  const legsDrawn = drawn && drawn.journeyId === journey?.journeyId ? drawn.legs : undefined;

  const draw = useEffectEvent(async (): Promise<Drawn | undefined> => {
    if (!journey) return undefined;
    const city = mapCityToFrfsCityType(journey.merchantOperatingCityName || 'Bangalore');
    const legs = journey.legs.map(async leg => {
      const before = legsDrawn?.find(known => known.leg.order === leg.order);
      return { leg, entries: await drawLeg(leg, city, before) };
    });
    return { journeyId: journey.journeyId, legs: await Promise.all(legs) };
  });

  const wanted = journey && journey.journeyId + getJourneySignature(journey);
  useEffect(() => {
    if (!wanted) return;
    let isWanted = true;
    // If the signature changes meanwhile, the late result is dropped and can't overwrite a newer
    // drawing.
    void draw().then(result => isWanted && setDrawn(result));
    return () => {
      isWanted = false;
    };
  }, [wanted]);

  const journeyMapData: JourneyMapData = Object.fromEntries(
    (legsDrawn ?? []).map(({ leg, entries }) => [leg.order, entries]),
  );
  return { journeyMapData, isReady: !!legsDrawn };
}
