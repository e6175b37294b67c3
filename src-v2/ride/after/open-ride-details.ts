import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import type { JourneyInfoResp } from '@/api/entities/transit/journeys';
import { navigate } from '@/app/routes/navigate';
import type { ScreenParams } from '@/app/routes/screen-params';
import { dispatch } from '@/app/store/store';
import { historyActions } from './history-slice';

type Entry = ScreenParams['myRideDetails'] & {
  /** What the caller holds already, so that it needn't be fetched. */
  bookingDetail?: BookingAPIEntity | null;
  journeyInfoResp?: JourneyInfoResp | null;
};

/** The ride of a journey that consists of one taxi ride only. */
function singleTaxiRideOf({ legs }: JourneyInfoResp) {
  const [leg] = legs;
  if (legs.length !== 1 || leg?.legExtraInfo.tag !== 'Taxi') return undefined;
  const { bookingId } = leg.legExtraInfo.contents;
  return bookingId ? { bookingId, subAutoDetails: { legOrder: leg.order } } : undefined;
}

/**
 * Opens the details of a ride or a journey: `openRideDetails({ bookingId })`,
 * `openRideDetails({ journeyInfoResp })`
 */
export function openRideDetails({ bookingDetail: booking, journeyInfoResp: journey, ...params }: Entry) {
  if (journey?.legs.length === 0) return;
  if (booking) dispatch(historyActions.setBookingData(booking));
  if (journey) dispatch(historyActions.setJourneyData(journey));
  navigate('myRideDetails', {
    bookingId: booking?.id,
    journeyId: journey?.journeyId,
    ...(journey && singleTaxiRideOf(journey)),
    ...params,
  });
}
