import type { ProfileRes } from '@/api/entities/rider/profile';
import { logEvent } from '@/app/analytics/log-event';
import { getClientVariant, setAuto, setBike, setCab } from '@/app/rider/client-variant-slice';
import { setBoolItem } from '@/app/storage/storage';
import { dispatch, store } from '@/app/store/store';
import { APP_CONFIG } from '@/config/running-edition';

const eventsOfEdition = () => APP_CONFIG.value.merchantData.firstRideCompletedEvents;

/** Logs that the rider has completed the very first ride. With several rides in the list it logs nothing. */
export function firstRideCompletedEvent({ list }: { list: readonly unknown[] }) {
  if (list.length === 1) for (const name of eventsOfEdition().firstRideComplete) logEvent(name);
  setBoolItem('FIRST_RIDE_COMPLETE', list.length > 0);
}

type RidesTaken = Pick<
  ProfileRes,
  'hasTakenValidCabRide' | 'hasTakenValidAutoRide' | 'hasTakenValidBikeRide'
>;

/** Tells the first cab, auto and bike ride, each once for an edition. */
export function updateCTEventData(rides: RidesTaken) {
  const state = store.getState();
  const seen = getClientVariant(state);
  const { firstCabRideComplete, firstAutoRideComplete, firstBikeRideComplete } = eventsOfEdition();
  const kinds = [
    [rides.hasTakenValidCabRide, seen.cab_firstride, firstCabRideComplete, setCab],
    [rides.hasTakenValidAutoRide, seen.auto_firstride, firstAutoRideComplete, setAuto],
    [rides.hasTakenValidBikeRide, seen.bike_firstride, firstBikeRideComplete, setBike],
  ] as const;
  for (const [isTaken, seenVariant, event, mark] of kinds) {
    const variant = isTaken ? state.session.appName : '';
    if (isTaken && event && seenVariant !== variant) logEvent(event);
    dispatch(mark({ variant }));
  }
}
