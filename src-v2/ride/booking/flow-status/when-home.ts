import { fieldsOf } from '@/api/codec/decoder';
import { isAtTabs, tabBeneath } from '@/app/routes/navigate';
import { navigationRef } from '@/app/routes/navigation-ref';
import { BottomSheetStage } from '@/app/session/session-enums';
import { type AppState, store } from '@/app/store/store';

/** No ride is being put together or looked for. */
export const isBetweenSearches = ({ session }: AppState) =>
  session.bottomSheetStage === BottomSheetStage.Home;

function isHome() {
  const state = store.getState();
  return isBetweenSearches(state) && !state.session.paymentSdkActive && isAtTabs();
}

/** True at the tabs and on screens over the trips tab, but not over other tabs, such as on a purchase. */
const isDoneWithRide = () =>
  !store.getState().session.paymentSdkActive && (isAtTabs() || tabBeneath() === 'liveTab_homeScreen');

const isInFront = (screen: string) =>
  navigationRef.isReady() && navigationRef.getCurrentRoute()?.name === screen;

/** The rider is paying, or sees the result of a payment. */
export const isPaying = () => store.getState().session.paymentSdkActive || isInFront('paymentStatus');

/** True at the tabs and on the summary that comes before a booking. */
export const isWhereBooked = () =>
  !store.getState().session.paymentSdkActive && (isAtTabs() || isInFront('preBookRideSummary'));

/** Whether the rider is just saying how another ride was. */
function isRatingOther(bookingId: string) {
  const route = navigationRef.isReady() ? navigationRef.getCurrentRoute() : undefined;
  return route?.name === 'reviewAndFeedback' && fieldsOf(route.params).bookingId !== bookingId;
}

function when(isFree: () => boolean, lead: () => void) {
  if (isFree()) return lead();
  const stops: (() => void)[] = [];
  const look = () => {
    if (!isFree()) return;
    for (const stop of stops) stop();
    lead();
  };
  stops.push(store.subscribe(look), navigationRef.addListener('state', look));
}

/** Leads the rider elsewhere as soon as that interrupts nothing, such as a purchase. */
export const whenHome = (lead: () => void) => when(isHome, lead);

/** Like `whenHome`, for the end of a ride. It doesn't wait while the rider sees fares of the next one. */
export const whenDoneWithRide = (lead: () => void) => when(isDoneWithRide, lead);

/** Like `whenDoneWithRide`, for the rating of a ride. It doesn't take the place of one that the rider is giving. */
export const whenFreeToRate = (bookingId: string, lead: () => void) =>
  when(() => isDoneWithRide() && !isRatingOther(bookingId), lead);

/** Like `whenHome`, for the answer to a booking. It also leads on from the summary before the booking. */
export const whenWhereBooked = (lead: () => void) => when(isWhereBooked, lead);

/** Leads the rider elsewhere at once, or once they are done with a purchase: its result comes after its payment. */
export const whenNotPaying = (lead: () => void) => (isPaying() ? whenWhereBooked(lead) : lead());
