import { useEffect, useEffectEvent } from 'react';
import { logger } from '@/app/log/logger';
import { dispatch } from '@/app/store/store';
import { rideActions } from '@/booking/ride-slice';
import {
  addEtaListener,
  addRouteListener,
  addVehicleListener,
  subscribeToTrip,
  unsubscribeFromTrip,
  updateAuthToken,
} from '@/platform/fleet-engine/consumer-sdk';
import { clearFleetEngineTrip, setFleetEngineRoute, setFleetEngineVehicle } from './fleet-engine-slice';
import { fetchFleetEngineToken } from './fleet-engine-token';

const CATEGORY = 'fleet_engine';
const RENEW_AHEAD_MS = 60_000;
/** Between two tries to renew a token. */
const SHORTEST_WAIT_MS = 10_000;

const etaSetters: Partial<
  Record<string, typeof rideActions.setDriverETA | typeof rideActions.setDestinationETA>
> = {
  pickup: rideActions.setDriverETA,
  dropoff: rideActions.setDestinationETA,
};

/** Logs how long the first event of each kind took to come. */
function createFirstEventLog(rideId: string) {
  const startedAt = Date.now();
  const sinceStart = () => String(Date.now() - startedAt);
  const logged = new Set<string>();
  function logOnce(line: string, facts: object = {}) {
    if (!logged.has(line))
      logger.logInfoWithPayload(line, CATEGORY, { rideId, msSinceSubscribe: sinceStart(), ...facts });
    logged.add(line);
  }
  return { logOnce, sinceStart };
}

/**
 * The ride that is subscribed. The SDK follows one trip, and its events don't name it, while the rider's own
 * ride may lie behind that of a friend. The other one's car is asked for at the backend.
 */
let subscribedId: string | undefined;

function followEta(rideId: string): () => void {
  const { logOnce, sinceStart } = createFirstEventLog(rideId);
  let isOn = true;
  let renewal: ReturnType<typeof setTimeout> | undefined;

  // Listening starts before the subscription, so that no early event is lost.
  const listener = addEtaListener(({ etaSeconds, stage }) => {
    if (subscribedId !== rideId) return;
    logOnce('fe_first_eta_event', { stage, etaSeconds: String(etaSeconds) });
    const setEta = etaSetters[stage];
    if (setEta) dispatch(setEta({ id: rideId, payload: Math.max(0, Math.round(etaSeconds / 60)) }));
  });

  function renewBefore(expiresAt: number) {
    if (!isOn) return;
    renewal = setTimeout(
      async () => {
        const renewed = await fetchFleetEngineToken(rideId).catch(() => undefined);
        if (renewed && isOn && subscribedId === rideId) updateAuthToken(renewed.token);
        renewBefore(renewed?.expiresAt ?? expiresAt);
      },
      Math.max(SHORTEST_WAIT_MS, expiresAt - RENEW_AHEAD_MS - Date.now()),
    );
  }

  async function subscribe() {
    const { providerId, tripId, token, expiresAt } = await fetchFleetEngineToken(rideId);
    if (!isOn) return;
    if (subscribedId) unsubscribeFromTrip();
    subscribedId = rideId;
    await subscribeToTrip({ providerId, tripId, token });
    logger.logInfoWithPayload('fe_subscribe_ok', CATEGORY, {
      rideId,
      tripId,
      providerId,
      msToSubscribe: sinceStart(),
    });
    renewBefore(expiresAt);
  }
  subscribe().catch(error =>
    logger.logErrorWithPayload('fe_subscribe_failed', CATEGORY, { rideId, err: String(error) }),
  );

  return () => {
    isOn = false;
    clearTimeout(renewal);
    listener?.remove();
    // Another ride may have taken over the subscription.
    if (subscribedId !== rideId) return;
    unsubscribeFromTrip();
    subscribedId = undefined;
  };
}

interface FollowedRide {
  rideId?: string;
  active: boolean;
}

/** Holds the subscription to a ride at Fleet Engine, and puts its times of arrival into the ride store. */
export function useFleetEngineEta({ rideId, active }: FollowedRide) {
  useEffect(() => (active && rideId ? followEta(rideId) : undefined), [active, rideId]);
}

/** Stores the positions and roads that the subscription brings. `onNews` runs after each. */
export function useFleetEngineTripTracking(
  { rideId, active }: FollowedRide,
  onNews: (kind: 'vehicle' | 'route') => void,
) {
  const notify = useEffectEvent(onNews);
  useEffect(() => {
    if (!active || !rideId) return undefined;
    const { logOnce } = createFirstEventLog(rideId);
    const listeners = [
      addVehicleListener(vehicle => {
        if (subscribedId !== rideId) return;
        logOnce('fe_first_vehicle_event');
        dispatch(setFleetEngineVehicle({ id: rideId, payload: { ...vehicle, receivedAtMs: Date.now() } }));
        notify('vehicle');
      }),
      addRouteListener(route => {
        if (subscribedId !== rideId) return;
        logOnce('fe_first_route_event', { pointCount: String(route.points.length) });
        dispatch(setFleetEngineRoute({ id: rideId, payload: { ...route, receivedAtMs: Date.now() } }));
        notify('route');
      }),
    ];
    return () => {
      for (const listener of listeners) listener?.remove();
      dispatch(clearFleetEngineTrip(rideId));
    };
  }, [active, rideId]);
}
