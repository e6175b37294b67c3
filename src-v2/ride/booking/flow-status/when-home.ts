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

/** What was opened from the trips tab ends with the ride. What lies over another tab, such as a purchase, goes on. */
const isDoneWithRide = () =>
  !store.getState().session.paymentSdkActive && (isAtTabs() || tabBeneath() === 'liveTab_homeScreen');

const isInFront = (screen: string) =>
  navigationRef.isReady() && navigationRef.getCurrentRoute()?.name === screen;

/** Money is on its way, or the rider is being told what it has brought. */
export const isPaying = () => store.getState().session.paymentSdkActive || isInFront('paymentStatus');

/** At the tabs, or still at the last look at a ride before it is booked. */
export const isWhereBooked = () =>
  !store.getState().session.paymentSdkActive && (isAtTabs() || isInFront('preBookRideSummary'));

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

/** The same at the end of a ride, which the fares of the next one don't put off. */
export const whenDoneWithRide = (lead: () => void) => when(isDoneWithRide, lead);

/** The same for what a booking brings: its answer may find the rider elsewhere. */
export const whenWhereBooked = (lead: () => void) => when(isWhereBooked, lead);
