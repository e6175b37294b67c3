/*
 * Runs a journey in local state, without a backend, for drawing live screens. The sample journey
 * is turned into live legs once, when the module loads. Each rider's action becomes an event on
 * one leg, a pure function applies it and works out the current leg again, and the hook hands out
 * the result with the actions.
 */
import { useState } from 'react';
import { findLeg, isFinished, type Legs, type LiveJourneyLeg } from '@/transit/journey/live-leg';
import { splitConnectedLeg } from '@/transit/legs/connected-legs';
import type { JourneyActions } from '@/transit/live/engine/journey-actions';
import { buildLiveLegs } from '@/transit/live/engine/legs/build-live-legs';
import { planLeg } from '@/transit/live/engine/legs/planned-leg';
import { sampleJourney } from './sample-legs';

/** A walk, a metro ride and a walk, for drawing live screens without a backend. */
export const MOCKDATA: Legs = buildLiveLegs(sampleJourney.legs.flatMap(splitConnectedLeg), leg =>
  planLeg(leg, {}),
);

/**
 * Each event lists just the fields that it changes. `satisfies` checks them against a live leg yet
 * keeps the exact keys, from which the event type is drawn.
 */
const EFFECTS = {
  USER_CHECK_IN: { userState: 'INVEHICLE', vehicleState: 'RIDESTARTED' },
  MARK_LEG_COMPLETE: { vehicleState: 'RIDEREACHEDDESTINATION' },
  SKIP_CURRENT_VEHICLE: { userState: 'WAITING', vehicleState: 'SEARCHINGFORVEHICLE' },
} satisfies Record<string, Partial<LiveJourneyLeg>>;

interface MockJourneyEvent {
  type: keyof typeof EFFECTS;
  legIndex: number;
}

/**
 * Works on copies, so `before` stays as it was. Events for the same leg are applied in their
 * order, and the later one wins where they touch the same field.
 */
function simulateJourneyEvents(events: readonly MockJourneyEvent[], before: Legs): Legs {
  const legs = before.map(
    (leg, i): LiveJourneyLeg =>
      Object.assign(
        { ...leg },
        ...events.filter(({ legIndex }) => legIndex === i).map(({ type }) => EFFECTS[type]),
      ),
  );
  // The first unfinished leg is the current one; when all are finished it is the last, and without
  // legs it is '0'. It depends on the effects above, hence a second pass to write it into every
  // leg.
  const currentLeg = (legs.find(leg => !isFinished(leg)) ?? legs.at(-1))?.staticInfo.legOrder ?? '0';
  return legs.map(leg => ({ ...leg, currentLeg }));
}

/**
 * A journey in the shape of `useJourney` that only the rider's actions move.
 * @public For drawing a live screen in the gallery.
 */
export function useMockJourney() {
  // Applying no events still sets currentLeg, so the first render already has it.
  const [data, setData] = useState(() => simulateJourneyEvents([], MOCKDATA));
  // An unknown legOrder gives the index -1, which matches no leg, so nothing is changed. The
  // updater form lets two actions in a row build on each other.
  const apply = (type: MockJourneyEvent['type']) => async (legOrder: string) =>
    setData(legs =>
      simulateJourneyEvents(
        [{ type, legIndex: legs.findIndex(leg => leg.staticInfo.legOrder === legOrder) }],
        legs,
      ),
    );
  const nothing = async () => undefined;
  const actions: JourneyActions = {
    checkIn: apply('USER_CHECK_IN'),
    markLegComplete: apply('MARK_LEG_COMPLETE'),
    skipCurrentVehicle: apply('SKIP_CURRENT_VEHICLE'),
    // Only tells whether the leg exists; the journey stays as it is.
    rebookSkippedLeg: async legOrder => !!findLeg(data, legOrder),
    skipJourneyLeg: async () => false,
    switchBusRoute: async () => false,
    renewRide: async () => false,
    // Rejects instead of resolving, so a caller has to handle the failure.
    completeJourney: () => Promise.reject(new Error('Not Implemented')),
    reachedStation: nothing,
    updateLegStatus: nothing,
    selectPricingId: nothing,
    switchBetweenAutoAndWalk: nothing,
  };
  return { data, isLoading: false, actions };
}
