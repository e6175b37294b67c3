import { fieldsOf } from '@/api/codec/decoder';
import { selectActiveBookingIds } from '@/app/rider/user-selectors';
import { isAtTabs, tabBeneath } from '@/app/routes/navigate';
import { navigationRef } from '@/app/routes/navigation-ref';
import { BottomSheetStage } from '@/app/session/session-enums';
import { type AppState, store } from '@/app/store/store';
import { selectIsBuying } from '@/payments/orders/purchase';
import { isSearchOnItsWay } from '@/places/search/start/search-step';

/** No ride is being put together or looked for. */
export const isBetweenSearches = ({ session }: AppState) =>
  session.bottomSheetStage === BottomSheetStage.Home && !isSearchOnItsWay();

const frontRoute = () => (navigationRef.isReady() ? navigationRef.getCurrentRoute() : undefined);

/** The rider buys something, or sees the result. */
export const isPaying = () => selectIsBuying(store.getState()) || frontRoute()?.name === 'paymentStatus';

const isOverTrips = () => isAtTabs() || tabBeneath() === 'liveTab_homeScreen';

function isRatingOther(bookingId: string) {
  const front = frontRoute();
  return front?.name === 'reviewAndFeedback' && fieldsOf(front.params).bookingId !== bookingId;
}

/** What the rider may be led away from besides the tabs. */
const mayLeave = {
  /** Not even the choice of a ride on home. */
  nothing: () => isAtTabs() && isBetweenSearches(store.getState()),
  ride: isOverTrips,
  rideUnlessRated: (bookingId: string) => isOverTrips() && !isRatingOther(bookingId),
  summary: () => isAtTabs() || frontRoute()?.name === 'preBookRideSummary',
};

interface Wish {
  bookingId: string;
  over: keyof typeof mayLeave;
  /** Only a payment puts it off. */
  isUrgent?: boolean;
  to(): void;
  /** By default, while the rider has that ride. */
  isWanted?(state: AppState): boolean;
  /** The screen to which another wish has led. This one waits until the rider leaves it. */
  behind?: string;
}

let waiting: Wish[] = [];
let stops: (() => void)[] = [];
let ledAt = 0;

const isFree = ({ over, bookingId, behind }: Wish) =>
  !isPaying() && (!behind || behind !== frontRoute()?.key) && mayLeave[over](bookingId);

const isStillWanted = ({ bookingId, isWanted }: Wish) =>
  isWanted?.(store.getState()) ?? selectActiveBookingIds(store.getState()).includes(bookingId);

function stopLooking() {
  for (const stop of stops.splice(0)) stop();
}

function lead({ to }: Wish) {
  ledAt = Date.now();
  to();
}

function leadOn() {
  // The next screen takes a moment to open.
  if (Math.abs(Date.now() - ledAt) < 500) {
    const front = frontRoute();
    const behind = front?.name === 'homeTab_homeScreen' ? undefined : front?.key;
    waiting = waiting.map(wish => ({ ...wish, behind }));
    return;
  }
  waiting = waiting.filter(isStillWanted);
  const next = waiting.find(isFree);
  waiting = waiting.filter(wish => wish !== next);
  if (waiting.length === 0) stopLooking();
  if (next) lead(next);
}

let soon: ReturnType<typeof setTimeout> | undefined;

/** Whoever changes the store may be about to open a screen, and of two that open in one tick only the second may show. */
function leadOnSoon() {
  clearTimeout(soon);
  soon = setTimeout(leadOn);
}

/**
 * Leads the rider elsewhere as soon as that interrupts nothing, such as a purchase, and to one screen after the other. False
 * when they have to wait for it.
 */
export function leadRider(wish: Wish): boolean {
  const isNow = wish.isUrgent ? !isPaying() : isFree(wish);
  if (isNow) lead(wish);
  else waiting.push(wish);
  if (!isNow && stops.length === 0)
    stops = [store.subscribe(leadOnSoon), navigationRef.addListener('state', leadOnSoon)];
  return isNow;
}
