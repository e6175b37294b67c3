import { quietly } from '@/app/async/quietly';
import { watchPress } from '@/app/async/watch-press';
import { logger } from '@/app/log/logger';
import { selectActiveBookingIds, selectSearchId } from '@/app/rider/user-selectors';
import { navigate } from '@/app/routes/navigate';
import { resetIds } from '@/app/session/booking-flow-actions';
import { isSearchRunning } from '@/app/session/driver-search';
import type { LatLong } from '@/app/session/places';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { serverNow } from '@/app/time/each-second';
import { findActiveBooking } from '@/booking/endpoints/find-active-booking';
import { beginLead } from '@/design/toast/begin-lead';
import { showToast } from '@/design/toast/show-toast';
import { tellFailure } from '@/design/toast/tell-failure';
import { distanceMetres, fromLatLng } from '@/maps/geometry/spherical-geometry';
import { tellCardsUnknown } from '@/payments/cards/saved-cards';
import { promptForDues } from '@/payments/dues/clear-dues';
import { tellOutcome, untilAnswered } from '@/payments/lost-answers/until-answered';
import { getCurrentLocation } from '@/places/location/current-position';
import { getLocationObjectAndServiceability } from '@/places/resolve/resolve-place';
import { markNewSearch, watchNewestSearch } from '@/places/search/start/newest-search';
import { startRideTo } from '@/places/search/start/start-search';
import { isFar } from '@/places/search/steps/pickup-of-rider';
import { refusalOf } from '@/ride/booking/confirm/booking-refusal';
import { legRideBegan, type MultimodalProps, selectMultimodalProps } from '@/ride/journey-leg';
import { callOffDrivers } from '@/ride/lifecycle/driver-search/call-off';
import { openRide, returnToRide } from '@/ride/lifecycle/open-ride';
import { resumeSearch } from '@/ride/lifecycle/resume-search';
import { searchActions } from '@/ride/search/record/search-slice';
import {
  APPROACHING,
  goesBy,
  isFinished,
  isIn,
  type LiveJourneyLeg,
  RIDING,
  TAXI_MODES,
} from '../../../journey/live-leg';
import { getOrder } from '../../../legs/leg-order';
import { checkTaxiLeg } from '../../../modes/modes';
import { liveTexts as texts } from '../../live-texts';
import { screenTexts } from '../../screen-texts';
import { newsOfEarlierTicket } from '../../way-out';
import { isLocationAccuracyGood } from '../checks/fixes';
import { refreshStoredJourney } from '../journey-actions';
import { originName } from '../props/live-words';
import { trackerOf } from '../tracking/journey-tracker';
import type { JourneyHandlerContext } from './handler-context';
import { skipRide, TRY_AGAIN, watchLegChange } from './leg-change';
import { navigateToLiveJourneyDetail } from './screen-handlers';

/** Tells the ride screens which journey to lead back to. */
function handOver({ journeyId }: JourneyHandlerContext, leg: LiveJourneyLeg) {
  const { legOrder, searchId, bookingId } = leg.staticInfo;
  const multimodalProps: MultimodalProps = {
    journeyId,
    currentLegOrder: legOrder,
    isLastMile: leg.isLastLeg,
    previousLegOrderTravelMode: leg.previousTravelMode,
    previousLegOrderTravelModeStatusConfirmed: leg.previousTravelModeStatusConfirmed,
  };
  dispatch(legRideBegan({ multimodalProps, searchId, bookingId }));
}

/**
 * Forgets a ride of this journey that has ended while the rider looked
 * at the journey. Otherwise the next search would open that old ride.
 */
function letGoOfEndedRide({ allLegs }: JourneyHandlerContext) {
  const ended = allLegs.filter(isFinished).map(({ staticInfo }) => staticInfo.bookingId);
  for (const id of selectActiveBookingIds(store.getState())) if (ended.includes(id)) resetIds(id);
}

/** Whether drivers are being asked for a ride that isn't one of this journey's. */
const isSearchingElsewhere = ({ journeyId }: JourneyHandlerContext) =>
  isSearchRunning() && selectMultimodalProps(store.getState())?.journeyId !== journeyId;

const isAnotherSearchOn = (context: JourneyHandlerContext, { staticInfo }: LiveJourneyLeg) =>
  isSearchingElsewhere(context) && selectSearchId(store.getState()) !== staticInfo.searchId;

/** Shows the search for a leg's driver. The search for another ride, if one is on, keeps its place. */
export async function navigateToLookingForRides(
  context: JourneyHandlerContext,
  leg: LiveJourneyLeg,
  lead = beginLead(),
) {
  const leadHome = () => lead(() => navigate('homeTab_homeScreen'));
  if (isAnotherSearchOn(context, leg)) return leadHome();
  const { searchId, selectedQuoteId, origin, destination, filteredRouteWaypoints } = leg.staticInfo;
  letGoOfEndedRide(context);
  handOver(context, leg);
  dispatch(
    searchActions.setJourneyRoute({
      id: searchId,
      payload: {
        origin: { stationName: origin.stationName },
        destination: { stationName: destination.stationName },
        filteredRouteWaypoints,
      },
    }),
  );
  const estimateIds = selectedQuoteId ? [selectedQuoteId] : [];
  await resumeSearch({ source: 'overview', searchId, estimateIds });
  return leadHome();
}

export function navigateToRideTracking(context: JourneyHandlerContext, leg: LiveJourneyLeg) {
  if (!leg.taxiBookingId) return;
  handOver(context, leg);
  openRide(leg.taxiBookingId);
}

export function navigateToRateRide(context: JourneyHandlerContext, leg: LiveJourneyLeg) {
  const { bookingId } = leg.staticInfo;
  if (!bookingId) return;
  handOver(context, leg);
  navigate('reviewAndFeedback', { bookingId });
}

let isBooking = false;

const isOn = (leg: LiveJourneyLeg, { currentLeg }: JourneyHandlerContext) =>
  leg.staticInfo.legOrder === currentLeg.staticInfo.legOrder;

/** Where the rider is, for the leg that they are on. Nothing while no good fix tells. */
function positionOn(leg: LiveJourneyLeg, context: JourneyHandlerContext) {
  const newest = isOn(leg, context) ? context.currentLeg.riderLocationHistory.slice(-1) : [];
  return isLocationAccuracyGood(newest, serverNow()) ? newest[0] : undefined;
}

const FIND_RIDER_MS = 3000;
const VAGUE_METRES = 200;

/** The same, but a phone that has just come out of a pocket is asked. */
async function findRiderOn(leg: LiveJourneyLeg, context: JourneyHandlerContext) {
  const known = positionOn(leg, context);
  if (known || !isOn(leg, context)) return known;
  const found = await getCurrentLocation({ timeout: FIND_RIDER_MS }).catch(() => undefined);
  return found && found.coords.accuracy < VAGUE_METRES ? fromLatLng(found.coords) : undefined;
}

/** Has the leg begin where the rider is by now, and shows the fares from there. */
async function movePickup(context: JourneyHandlerContext, leg: LiveJourneyLeg, askedAt: LatLong) {
  const lead = beginLead();
  const fix = trackerOf(context.journeyId).getRiderLocation();
  const here = fix && isLocationAccuracyGood([fix], serverNow()) ? fix : askedAt;
  if (await context.actions.renewRide(getOrder(leg.staticInfo.legOrder), here))
    lead(() => navigateToLiveJourneyDetail(context), screenTexts.PickMeUpHere);
  else tellFailure(TRY_AGAIN);
}

/**
 * After a failed booking, deals with what stands in its way:
 * unpaid dues, another ride under way, or expired fares.
 */
async function goOnWithout(context: JourneyHandlerContext, leg: LiveJourneyLeg, error: unknown) {
  switch (refusalOf(error)) {
    case 'dues':
      if (await promptForDues()) return;
      break;
    case 'cards-unknown':
      return tellCardsUnknown();
    case 'active-booking': {
      const booking = await quietly('No look for the ride under way:', findActiveBooking);
      // The driver whom the journey names may not be listed yet. Then nothing is said to have failed.
      return booking ? returnToRide(booking.id) : tellOutcome(error, 'CouldNotBookRide');
    }
    case 'expired':
      if (await context.actions.renewRide(getOrder(leg.staticInfo.legOrder)))
        return showToast('Updatingfarestogetyouthelatestprices', { tone: 'info' });
      break;
    case 'unsure':
      // Drivers may be asked. Once the line is back, the rider is shown that search.
      handOver(context, leg);
      dispatch(sessionActions.setHasMissedNews(true));
      return tellOutcome(error, 'CouldNotBookRide');
  }
  tellFailure('CouldNotBookRide');
}

/**
 * False when the rider asks for another ride before there is an answer. Only one of the two can be waited
 * for, so this driver is called off at once, and once more in case the request was slower than that.
 */
async function askForDriver(context: JourneyHandlerContext, leg: LiveJourneyLeg, quoteId: string) {
  const callOff = () => untilAnswered(() => callOffDrivers(quoteId));
  let isTakenBack = false;
  const stop = store.subscribe(() => {
    if (isTakenBack || !isAnotherSearchOn(context, leg)) return;
    isTakenBack = true;
    void quietly('The driver of a leg was not called off yet:', callOff);
  });
  try {
    await context.actions.selectPricingId(leg.staticInfo.legOrder, quoteId, () => isTakenBack);
  } catch (error) {
    if (!isTakenBack) throw error;
  } finally {
    stop();
  }
  if (isTakenBack) await callOff();
  return !isTakenBack;
}

/**
 * Asks for a driver at the leg's chosen fare, and shows the search only once the backend has accepted the
 * request. A rider who is far from the planned pickup is asked first where the driver is to come.
 */
export async function bookLegRide(
  context: JourneyHandlerContext,
  leg: LiveJourneyLeg,
  quoteId = leg.staticInfo.selectedQuoteId,
  isPickupConfirmed = false,
): Promise<unknown> {
  if (!quoteId) return logger.error('No selected quote ID found for current leg');
  if (isBooking) return;
  // Only one search can be shown. Nobody could call off the driver of a second one.
  if (isSearchingElsewhere(context)) return navigate('homeTab_homeScreen');
  isBooking = true;
  try {
    const lead = beginLead();
    const isStillMeant = watchPress();
    const here = isPickupConfirmed ? undefined : await findRiderOn(leg, context);
    if (!isStillMeant()) return undefined;
    if (here && isFar(here, leg.staticInfo.origin.latLong))
      return context.askForPickup?.({
        name: originName(leg),
        metres: distanceMetres(here, leg.staticInfo.origin.latLong),
        onKeep: () => bookLegRide(context, leg, quoteId, true),
        onMove: () => movePickup(context, leg, here),
      });
    if (!(await askForDriver(context, leg, quoteId))) return undefined;
    const booked = { ...leg, staticInfo: { ...leg.staticInfo, selectedQuoteId: quoteId } };
    await navigateToLookingForRides(context, booked, lead);
  } catch (error) {
    logger.warn('The ride of a leg was not booked:', error);
    await goOnWithout(context, leg, error);
  } finally {
    isBooking = false;
  }
}

export const rebookSkippedLeg = (
  { journeyId, actions }: JourneyHandlerContext,
  { staticInfo }: LiveJourneyLeg,
) => actions.rebookSkippedLeg(staticInfo.legOrder, watchLegChange(journeyId));

export const skipLegRide = (context: JourneyHandlerContext, { staticInfo }: LiveJourneyLeg) =>
  skipRide(context, staticInfo.legOrder);

export async function switchBetweenAutoAndWalk(context: JourneyHandlerContext, leg: LiveJourneyLeg) {
  const { legOrder, isLoading } = leg.staticInfo;
  if (isLoading || !checkTaxiLeg(leg.transitMode, true)) return;
  const newMode = checkTaxiLeg(leg.transitMode) ? 'Walk' : 'Taxi';
  const tellFailed = watchLegChange(context.journeyId);
  await context.actions
    .switchBetweenAutoAndWalk(getOrder(legOrder), newMode, positionOn(leg, context))
    .catch(tellFailed);
}

const SHORT_WALK_METRES = 500;

/** Makes a walk a ride. For a short one the rider is asked first. */
export function switchToAuto(context: JourneyHandlerContext, leg: LiveJourneyLeg) {
  const isShort = leg.distanceValue > 0 && leg.distanceValue < SHORT_WALK_METRES;
  if (isShort) context.switchToAutoConfirmationModalRef?.current?.present();
  else void switchBetweenAutoAndWalk(context, leg);
}

/** Prepares an ordinary ride from where the rider is to the end of the journey. */
async function handleEditDestinationFunc(
  journeyId: string,
  { lat, lon }: LatLong,
  title: string | undefined,
) {
  const lead = beginLead();
  markNewSearch();
  const isNewest = watchNewestSearch();
  try {
    const { location } = await getLocationObjectAndServiceability({
      tag: 'ByLatLong',
      contents: { lat, lon },
    });
    if (!isNewest()) return;
    if (!location) throw new Error('The place has no address');
    lead(() => {
      startRideTo({ ...location, title: title ?? location.title }, 'journey_direct_ride');
      navigate('homeTab_homeScreen');
      newsOfEarlierTicket(journeyId)();
    }, screenTexts.BookDirectRide);
  } catch (error) {
    logger.warn('No direct ride:', error);
    tellFailure(texts.NoDirectRide);
  }
}

/** Opens the screen that extends the current ride to the end of the journey. */
function extendRide(
  context: JourneyHandlerContext,
  leg: LiveJourneyLeg,
  { latLong, stationName }: LiveJourneyLeg['staticInfo']['destination'],
) {
  const startLocation = {
    tag: 'StartLegOrder' as const,
    value: { contents: getOrder(leg.staticInfo.legOrder) },
  };
  navigate('editDestination', {
    bookingId: leg.taxiBookingId,
    multimodalExtendLegProps: {
      journeyId: context.journeyId,
      startLocation,
      destinationLat: latLong.lat,
      destinationLon: latLong.lon,
      destinationName: stationName,
      getFare: true,
      onExtended() {
        handOver(context, { ...leg, isLastLeg: true });
        void quietly('The journey was not loaded again:', () => refreshStoredJourney(context.journeyId));
      },
    },
    skipEditLocation: true,
  });
}

export function onDirectRidePress(context: JourneyHandlerContext) {
  const { allLegs, currentLeg } = context;
  const { destination } = (allLegs.at(-1) ?? currentLeg).staticInfo;
  const hasRide = goesBy(currentLeg, TAXI_MODES) && isIn(currentLeg, [...APPROACHING, ...RIDING]);
  if (hasRide && currentLeg.taxiBookingId && !currentLeg.isLastLeg)
    return extendRide(context, currentLeg, destination);
  return handleEditDestinationFunc(context.journeyId, destination.latLong, destination.stationName);
}
