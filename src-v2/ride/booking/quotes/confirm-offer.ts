import type { QuoteAPIEntity } from '@/api/entities/rides/quotes';
import { isUnanswered } from '@/app/http/api-error';
import { logger } from '@/app/log/logger';
import { changeRider } from '@/app/rider/change-rider';
import { selectSearchId } from '@/app/rider/user-selectors';
import { gotoLookingForRides } from '@/app/session/booking-flow-actions';
import { driverSearch } from '@/app/session/driver-search';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { bookingApi } from '@/booking/endpoints/booking-endpoints';
import { promptForDues } from '@/payments/dues/clear-dues';
import { tellOutcome, untilAnswered } from '@/payments/lost-answers/until-answered';
import { isRideOpenOf } from '../../lifecycle/open-ride';
import { confirmQuote } from '../confirm/ask-for-ride';
import { refusalOf } from '../confirm/booking-refusal';

/** Gives the ride to the driver of an offer. */
export async function confirmOffer({ id }: QuoteAPIEntity): Promise<boolean> {
  const searchId = selectSearchId(store.getState());
  dispatch(driverSearch.asked({ searchId }));
  try {
    const { bookingId } = await untilAnswered(() => confirmQuote(id, null, { isUnderWay: true }));
    if (isRideOpenOf(searchId)) return true;
    changeRider.setAwaitedBookingId(bookingId);
    // The fare is that of the offer from now on.
    void dispatch(bookingApi.endpoints.getBookingDetails.initiate(bookingId));
    gotoLookingForRides('quoteConfirmed');
    return true;
  } catch (error) {
    logger.warn('The offer was not taken:', error);
    if (refusalOf(error) !== 'dues' || !(await promptForDues())) tellOutcome(error, 'OfferNotTaken');
    // The driver may be booked all the same. Then the next check of the flow status opens the ride.
    if (isUnanswered(error)) dispatch(sessionActions.setRecallFlowStatus(true));
    return false;
  } finally {
    dispatch(driverSearch.answered({ searchId }));
  }
}
