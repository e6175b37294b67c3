import { logOut } from '@/app/rider/auth-slice';
import type { LatLong } from '@/app/session/places';
import { onAction } from '@/app/store/device-writes';
import { store } from '@/app/store/store';
import { serverNow } from '@/app/time/each-second';
import { selectJourneyWithId } from '../../../journey/journey-selectors';
import { type LegProgress, selectLiveJourney } from '../../../journey/live-journey-slice';
import {
  goesBy,
  isFinished,
  type Legs,
  type LiveJourneyLeg,
  type RiderLocation,
  TAXI_MODES,
} from '../../../journey/live-leg';
import { createLegOrder } from '../../../legs/leg-order';
import type { History } from '../checks/fixes';
import { moveLeg } from '../journey-actions';
import { buildLiveLegs } from '../legs/build-live-legs';
import { planLeg } from '../legs/planned-leg';
import { firstLook, step, type VehicleReport } from '../step';
import { storedSourcesOf } from './leg-sources';
import { loadLocationHistory, withFix } from './location-history';
import { getConfirmedBoardingDataFromCache, setConfirmedBoardingDataInCache } from './tracking-cache';

/** Figures reach the screens at most this often; a change of state does at once. */
const FIGURES_EVERY_MS = 5000;
/** How long a position that the rider gave is used instead of the phone's. */
const OVERRIDE_MS = 30_000;
const OVERRIDE_ACCURACY = 10;
const DRIFT_MS = 30_000;

const statesOf = (legs: Legs) =>
  legs
    .map(leg => [
      leg.userState,
      leg.vehicleState,
      leg.farawayTarget,
      leg.userState === 'INVEHICLE' && leg.realTimeInfo.remainingStops,
    ])
    .join();

function isKept(
  { userState, vehicleState, wasAtOrigin, realTimeInfo }: LiveJourneyLeg,
  kept: LegProgress = {},
) {
  const driftMs = Math.abs(
    (realTimeInfo.awaitedVehicle?.arrivesAt ?? 0) - (kept.awaitedVehicle?.arrivesAt ?? 0),
  );
  return (
    kept.userState === userState &&
    kept.vehicleState === vehicleState &&
    kept.wasAtOrigin === wasAtOrigin &&
    kept.awaitedVehicle?.vehicleId === realTimeInfo.awaitedVehicle?.vehicleId &&
    driftMs < DRIFT_MS
  );
}

/** Runs the engine for one journey on each fix, keeps what it finds, and shows it to the screens. */
function createJourneyTracker(journeyId: string) {
  let legs: Legs = [];
  let shown = { legs, at: 0 };
  let fixes: History = [];
  let vehicles: VehicleReport | undefined;
  let overriddenUntil = 0;
  let builtFrom: readonly unknown[] = [];
  let isRunning = false;
  const listeners = new Set<() => void>();

  function inputs() {
    const state = store.getState();
    const journey = selectJourneyWithId(state, journeyId);
    const { progress } = selectLiveJourney(state, journeyId);
    return [journey?.legs, journey?.legLoadingStatus, progress, journey?.askedRides] as const;
  }

  function keep(leg: LiveJourneyLeg, before: LiveJourneyLeg | undefined) {
    const { userState, vehicleState, wasAtOrigin, staticInfo, realTimeInfo } = leg;
    const { confirmedBoardingData: boarding, awaitedVehicle } = realTimeInfo;
    if (boarding && boarding !== before?.realTimeInfo.confirmedBoardingData) {
      setConfirmedBoardingDataInCache(journeyId, staticInfo.legOrder, boarding);
    }
    const followsBooking = goesBy(leg, TAXI_MODES) && !isFinished(leg);
    if (followsBooking || staticInfo.isLoading || isKept(leg, inputs()[2][staticInfo.legOrder])) return;
    void moveLeg(journeyId, staticInfo.legOrder, { userState, vehicleState, wasAtOrigin, awaitedVehicle });
  }

  function run(isUrgent = false) {
    isRunning = true;
    try {
      const before = legs;
      legs = step(before, fixes, vehicles, serverNow());
      for (const [i, leg] of legs.entries()) keep(leg, before[i]);
      builtFrom = inputs();
    } finally {
      isRunning = false;
    }
    const isDue = Math.abs(serverNow() - shown.at) >= FIGURES_EVERY_MS;
    const seen = firstLook(legs, fixes, vehicles, serverNow());
    if (isUrgent || isDue || statesOf(seen) !== statesOf(shown.legs)) shown = { legs: seen, at: serverNow() };
    for (const listener of listeners) listener();
  }

  function rebuild() {
    const [planned = [], loading = {}, progress, askedRides] = inputs();
    legs = buildLiveLegs(
      planned,
      leg => ({
        ...planLeg(leg, storedSourcesOf(leg)),
        isLoading: createLegOrder(leg) in loading,
        mayBeBooked: !!askedRides?.[leg.order],
      }),
      progress,
      legOrder => getConfirmedBoardingDataFromCache(journeyId, legOrder),
    );
    run(true);
  }

  return {
    journeyId,
    getLegs: () => shown.legs,
    getHistory: () => fixes,
    /** The newest fix that the engine trusts. */
    getRiderLocation: () => legs[0]?.riderLocationHistory.at(-1),
    subscribe(listener: () => void) {
      listeners.add(listener);
      return () => void listeners.delete(listener);
    },

    /** Follows the journey and the rider's actions in the store, until the returned function is called. */
    start() {
      [fixes, vehicles, overriddenUntil] = [loadLocationHistory(serverNow()), undefined, 0];
      rebuild();
      return store.subscribe(() => {
        if (!isRunning && inputs().some((input, i) => input !== builtFrom[i])) rebuild();
      });
    },
    /** To be called when a route, a timetable or the stations' outlines have loaded. */
    rebuild,
    tick: () => run(),
    addFix(fix: RiderLocation) {
      if (serverNow() < overriddenUntil) return;
      fixes = withFix(fixes, fix);
      run();
    },
    setVehicles(report: VehicleReport) {
      const isFirst = !vehicles;
      vehicles = report;
      run(isFirst);
    },
    /** Only stores the position. The rider's correction of the leg follows, and runs the engine. */
    positionOverride({ lat, lon }: LatLong) {
      fixes = [{ lat, lon, accuracy: OVERRIDE_ACCURACY, timestamp: serverNow() }];
      overriddenUntil = serverNow() + OVERRIDE_MS;
    },
  };
}

export type JourneyTracker = ReturnType<typeof createJourneyTracker>;

let current: JourneyTracker | undefined;

/** One journey is followed at a time, and all screens share its tracker. */
export function trackerOf(journeyId: string) {
  if (current?.journeyId !== journeyId) current = createJourneyTracker(journeyId);
  return current;
}

onAction(logOut, () => {
  current = undefined;
});
