import { quietly } from '@/app/async/quietly';
import { mayGetThroughLater } from '@/app/http/api-error';
import { untilHeard } from '@/app/http/connection/until-heard';
import { watchRider } from '@/app/rider/watch-rider';
import { sessionActions } from '@/app/session/session-slice';
import { whenInUse } from '@/app/session/when-in-use';
import { type AppState, dispatch, store } from '@/app/store/store';
import { isCancelledAtCost } from '@/booking/booking-kind';
import { bookingApi } from '@/booking/endpoints/booking-endpoints';
import { takeBackNews, tellLoss, tellUntilSeen } from '@/design/toast/tell-until-seen';
import { leaveCalledOff, searchEndTexts, wordsForCancelled } from './end-search';
import { findBookingId } from './lost-bookings';

/** As `tellLoss('search', …)` has it, which takes its place. */
const ABOUT = 'loss of search';

/** The booking that came of a search; nothing if nobody has accepted. */
async function askWhatBecameOf(search: AppState) {
  const bookingId = await findBookingId(search);
  if (!bookingId) return undefined;
  return dispatch(bookingApi.endpoints.getBookingDetails.initiate(bookingId, { track: false })).unwrap();
}

async function tellOnceKnown(search: AppState) {
  const isSameRider = watchRider();
  const ask = async () => {
    await whenInUse();
    try {
      return { booking: await askWhatBecameOf(search) };
    } catch (error) {
      if (mayGetThroughLater(error)) return undefined;
      throw error;
    }
  };
  const heard = await untilHeard(ask, isSameRider);
  if (!heard || !isSameRider()) return;
  const { booking } = heard;
  if (!booking) tellLoss('search', searchEndTexts.NobodyTookLastRide);
  else if (booking.status === 'CANCELLED')
    tellLoss('search', wordsForCancelled(booking.cancellationReason, isCancelledAtCost(booking)));
  else {
    takeBackNews(ABOUT);
    dispatch(sessionActions.setRecallFlowStatus(true));
  }
}

/**
 * Leads home from a search of long ago of which the phone has heard nothing since: its rider wants another
 * trip by now. What became of it is told as soon as the backend answers.
 */
export function leaveUnheard() {
  const search = store.getState();
  leaveCalledOff('unheard_search');
  tellUntilSeen({
    about: ABOUT,
    message: searchEndTexts.NotKnownWhatBecameOfRide,
    options: { tone: 'info', durationMs: 8000 },
  });
  void quietly('It isn’t known what became of a search:', () => tellOnceKnown(search));
}
