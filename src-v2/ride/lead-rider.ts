import { fieldsOf } from '@/api/codec/decoder';
import { setToken } from '@/app/rider/auth-slice';
import { selectActiveBookingIds } from '@/app/rider/user-selectors';
import { isCodeShown, isFrontHeld, watchHeldFront, watchShownCodes } from '@/app/routes/hold-front';
import { isAtTabs } from '@/app/routes/navigate';
import { navigationRef } from '@/app/routes/navigation-ref';
import { findScreen } from '@/app/routes/screen-registry';
import { BottomSheetStage } from '@/app/session/session-enums';
import { onAction } from '@/app/store/device-writes';
import { type AppState, store } from '@/app/store/store';
import { selectIsBuying } from '@/payments/orders/purchase';
import { isSearchOnItsWay } from '@/places/search/start/search-step';
import { tripInFront } from './shown-trip';

// The app leads the rider elsewhere by itself only through `leadRider`. The table `news` says what
// each kind of news may lead away from, and the screen in front has a say, too. What that gives way
// to stands where it is declared:
//
// `givesWayTo: 'nothing'`  help, a friend who needs it, a code to show, what was bought: the rider leaves it
// `givesWayTo: 'rides'`    it is about a ride, and gives way to whatever becomes of one
// without a word           over the tabs it gives way only to what is urgent, such as a driver found or lost
// `givesWayTo: 'all'`      a ride is put together there, which other editions do on home
// a tab's own screen       gives way to all, too, unless it says `givesWayTo: 'urgent'`
//
// An SOS, a purchase and a ticket's open sheet hold any screen. Whoever leads
// tells in a toast what has to wait.

const frontRoute = () => (navigationRef.isReady() ? navigationRef.getCurrentRoute() : undefined);
const givesWayTo = () => findScreen(frontRoute()?.name ?? '')?.givesWayTo;

/** The screen in front is the rider's until they leave it. */
export const isFrontTaken = () =>
  isFrontHeld() || isCodeShown() || selectIsBuying(store.getState()) || givesWayTo() === 'nothing';

/** At the tabs, or on the screens over them on which some editions have their rides put together. */
export const isWhereRidesArePutTogether = () =>
  givesWayTo() === 'all' || (isAtTabs() && givesWayTo() !== 'urgent');

const isAboutRides = () => isWhereRidesArePutTogether() || givesWayTo() === 'rides';

/** No ride is being put together or looked for. */
export const isBetweenSearches = ({ session }: AppState) =>
  session.bottomSheetStage === BottomSheetStage.Home && !isSearchOnItsWay();

function isRatingOther(bookingId?: string) {
  const front = frontRoute();
  return front?.name === 'reviewAndFeedback' && fieldsOf(front.params).bookingId !== bookingId;
}

function isAtOtherRide(bookingId?: string) {
  const shown = tripInFront()?.ride;
  return !!shown && shown !== bookingId;
}

const HOME = 'homeTab_homeScreen';
const isAtOtherTab = () => isAtTabs() && ![HOME, 'liveTab_homeScreen'].includes(frontRoute()?.name ?? HOME);

/** Whether the rider may be led away from where they are now. */
type Leave = (bookingId?: string) => boolean;

const anything: Leave = () => !isFrontTaken();
const tabsAndRides: Leave = () => anything() && isAboutRides();
const allButOtherRatings: Leave = id => tabsAndRides(id) && !isRatingOther(id);
const tabsAndSummary: Leave = () =>
  anything() && (isWhereRidesArePutTogether() || frontRoute()?.name === 'preBookRideSummary');
/** Not even the choice of a ride on home. */
const idleTabs: Leave = () =>
  anything() && isAtTabs() && isWhereRidesArePutTogether() && isBetweenSearches(store.getState());
/** What isn't urgent spares the other tabs than home and trips, once it had to wait. */
const calmly =
  (leave: Leave): Leave =>
  id =>
    !isAtOtherTab() && leave(id);

/** What each kind of news may lead the rider away from: when it comes, and after it had to wait. */
const news = {
  driverCalls: { atOnce: anything, later: anything },
  purchaseResult: { atOnce: anything, later: anything },
  driverFound: { atOnce: anything, later: tabsAndRides },
  searchGoesOn: { atOnce: anything, later: tabsAndRides },
  journeyEnded: { atOnce: anything, later: tabsAndRides },
  rideCancelled: { atOnce: tabsAndRides, later: calmly(tabsAndRides) },
  /** The rider shows another ride's start code: the stars wait until they leave that ride's screen. */
  otherRideEnded: { atOnce: () => false, later: calmly(id => allButOtherRatings(id) && !isAtOtherRide(id)) },
  rideEnded: { atOnce: allButOtherRatings, later: calmly(allButOtherRatings) },
  depositDue: { atOnce: anything, later: tabsAndSummary },
  bookedForNow: { atOnce: anything, later: tabsAndSummary },
  bookedForLater: { atOnce: tabsAndSummary, later: calmly(tabsAndSummary) },
  depositLeft: { atOnce: tabsAndSummary, later: calmly(tabsAndSummary) },
  /** Of a ride that ended before the app was opened. */
  ratingDue: { atOnce: idleTabs, later: calmly(idleTabs) },
} satisfies Record<string, { atOnce: Leave; later: Leave }>;

type News = keyof typeof news;

/** By default the rider is led there only while they have that ride. */
type Way = { to(): void } & (
  | { bookingId: string; isWanted?(state: AppState): boolean }
  | { bookingId?: undefined; isWanted(state: AppState): boolean }
);

type Wish = Way & {
  kind: News;
  /** The screen to which another wish has led. This one waits until the rider leaves it. */
  behind?: string;
};

let waiting: Wish[] = [];
let stops: (() => void)[] = [];
let ledAt = 0;
onAction(setToken, () => {
  ledAt = 0;
});
let soon: ReturnType<typeof setTimeout> | undefined;

const mayComeNow = ({ kind, bookingId, behind }: Wish) =>
  (!behind || behind !== frontRoute()?.key) && news[kind].later(bookingId);

function isStillWanted({ bookingId, isWanted }: Wish) {
  const state = store.getState();
  return isWanted ? isWanted(state) : !!bookingId && selectActiveBookingIds(state).includes(bookingId);
}

function stopLooking() {
  for (const stop of stops.splice(0)) stop();
}

function lead({ to }: Way) {
  ledAt = Date.now();
  to();
}

function leadOn() {
  // The next screen takes a moment to open.
  if (Math.abs(Date.now() - ledAt) < 500) {
    const front = frontRoute();
    const behind = front?.name === HOME ? undefined : front?.key;
    waiting = waiting.map(wish => ({ ...wish, behind }));
    // Nothing else may change for a while.
    clearTimeout(soon);
    soon = setTimeout(leadOn, 500);
    return;
  }
  waiting = waiting.filter(isStillWanted);
  const next = waiting.find(mayComeNow);
  waiting = waiting.filter(wish => wish !== next);
  if (waiting.length === 0) stopLooking();
  if (next) lead(next);
}

/**
 * Whoever changes the store may be about to open a screen, and of two that open in one
 * tick only the second may show.
 */
function leadOnSoon() {
  clearTimeout(soon);
  soon = setTimeout(leadOn);
}

/**
 * Leads the rider elsewhere as soon as the screen in front allows it, and to one after the
 * other. False when that has to wait.
 */
export function leadRider(kind: News, way: Way): boolean {
  const wish = { ...way, kind };
  const isNow = news[kind].atOnce(way.bookingId);
  if (isNow) lead(wish);
  else waiting.push(wish);
  if (!isNow && stops.length === 0)
    stops = [
      store.subscribe(leadOnSoon),
      navigationRef.addListener('state', leadOnSoon),
      watchHeldFront(leadOnSoon),
      watchShownCodes(leadOnSoon),
    ];
  return isNow;
}
