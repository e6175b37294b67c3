/*
 * Sends the rider's latest fix for the followed journey to the backend and uses the answer twice.
 * The vehicle positions in it go straight to the tracker. The rest is compared with the stored
 * journey, and a difference only raises the refresh flag, so the journey itself is loaded
 * elsewhere.
 */
import type { JourneyStatusResp } from '@/api/entities/transit/journey-status';
import { dispatch, store } from '@/app/store/store';
import { serverNow } from '@/app/time/each-second';
import { networkInfo } from '@/platform/network/network-info';
import { journeyStatusApi } from '../../../endpoints/journey-status-endpoints';
import { selectJourneyWithId } from '../../../journey/journey-selectors';
import { journeyActions } from '../../../journey/journey-slice';
import { currentLegOf } from '../../../journey/live-leg';
import { getTrackingStatusForLeg } from '../../../legs/leg-status';
import type { JourneyTracker } from './journey-tracker';
import { vehicleReportOf } from './vehicle-report';

/**
 * Whether the backend knows of a change that the stored journey lacks: a driver, a cancelled ticket, the end.
 */
function isAhead(answer: JourneyStatusResp, journeyId: string) {
  const journey = selectJourneyWithId(store.getState(), journeyId);
  const hasChanged = ({
    legOrder,
    mode,
    bookingStatus,
    trackingStatus = 'InPlan',
  }: JourneyStatusResp['legs'][number]) => {
    const leg = journey?.legs.find(({ order }) => order === legOrder);
    if (leg?.travelMode !== mode || leg.bookingStatus.contents !== bookingStatus.contents) return true;
    // Only a taxi's tracking status is compared; for other modes a difference in it asks for no
    // refresh.
    return mode === 'Taxi' && getTrackingStatusForLeg(leg) !== trackingStatus;
  };
  // A journey that isn't in the store has no status to match, so it counts as changed.
  return answer.journeyStatus !== journey?.status || answer.legs.some(hasChanged);
}

/**
 * Tells the backend where the rider is, and learns where the vehicles are. A failure waits for the next time.
 */
export async function uploadRiderLocation({
  journeyId,
  getRiderLocation,
  getLegs,
  setVehicles,
}: JourneyTracker) {
  const fix = getRiderLocation();
  // Only a definite false holds the upload back; while the connection is still unknown it is
  // tried.
  if (!fix || networkInfo.get().isConnected === false) return;
  const body = { latLong: { lat: fix.lat, lon: fix.lon }, currTime: new Date(fix.timestamp).toISOString() };
  const fleetNo = currentLegOf(getLegs())?.realTimeInfo.busFleetNumber;
  const { initiate } = journeyStatusApi.endpoints.multimodalJourneyIdRiderLocationPost;
  const { data } = await dispatch(initiate({ journeyId, body, fleetNo }, { track: false }));
  // The rider may have switched to another journey during the request, and then this answer must
  // touch neither tracker nor store.
  if (!data || store.getState().session.liveJourneyId !== journeyId) return;
  setVehicles(vehicleReportOf(data, serverNow()));
  if (isAhead(data, journeyId))
    dispatch(journeyActions.setJourneyRefreshFlag({ id: journeyId, payload: true }));
}
