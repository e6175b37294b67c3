import type { LegInfo } from '@/api/entities/transit/journeys';
import type { AvailableRoute } from '@/api/entities/transit/transit-routes';
import { inOrder } from '@/app/async/in-order';
import { quietly } from '@/app/async/quietly';
import { watchPress } from '@/app/async/watch-press';
import { answerOf } from '@/app/http/answer-of';
import { isUnanswered } from '@/app/http/api-error';
import { handleApiCallWithOfflineFallback } from '@/app/http/connection/offline-fallback';
import { dropPendingRequests } from '@/app/http/connection/pending-requests';
import { logger } from '@/app/log/logger';
import type { LatLong } from '@/app/session/places';
import { dispatch, store } from '@/app/store/store';
import { serverNow } from '@/app/time/each-second';
import { bookedOfferId } from '@/offers/fares/offer-fares';
import { untilAnswered } from '@/payments/lost-answers/until-answered';
import { askForRide } from '@/ride/booking/confirm/ask-for-ride';
import { NotBooked, refusalOf } from '@/ride/booking/confirm/booking-refusal';
import { callOffDrivers } from '@/ride/lifecycle/driver-search/call-off';
import { keepSearchStart } from '@/ride/lifecycle/driver-search/search-start';
import { selectSearch } from '@/ride/search/record/search-selectors';
import { searchActions } from '@/ride/search/record/search-slice';
import { rideSearchApi } from '@/ride/search/request/ride-search-api';
import { journeySearchApi } from '../../endpoints/journey-search-endpoints';
import { journeyStatusApi, type TrackingUpdate } from '../../endpoints/journey-status-endpoints';
import { legApi } from '../../endpoints/leg-endpoints';
import { selectIsJourneyOver, selectJourneyLegs, selectJourneyWithId } from '../../journey/journey-selectors';
import { journeyActions } from '../../journey/journey-slice';
import { type LegProgress, liveJourneyActions, selectLiveJourney } from '../../journey/live-journey-slice';
import { AT_END, RIDING, UNBOOKED, type UserState } from '../../journey/live-leg';
import { combineSplitLegs } from '../../legs/connected-legs';
import { getOrder, getSubOrder, type LegOrder } from '../../legs/leg-order';
import { getTrackingStatusForLeg, type TrackingStatus } from '../../legs/leg-status';
import type { VehicleState } from '../../legs/vehicle-state';
import { trackingStatusOf } from '../../tickets/data/followed-legs';
import { mapLegToVehicleState } from '../../tickets/vehicle-state-of-leg';

const SET_STATUS = 'multimodalJourneyIdOrderLegOrderSublegSubLegOrderSetStatusV2TrackingStatusPost';
const untracked = { track: false };

/** What the backend last said of a leg, or of one of its lines. */
function getCurrentLegStatus(legs: readonly LegInfo[], legOrder: LegOrder) {
  const leg = combineSplitLegs(legs).find(({ order }) => order === getOrder(legOrder));
  return leg ? getTrackingStatusForLeg(leg, getSubOrder(legOrder)) : null;
}

const askForJourney = inOrder();

/** Loads a journey into the store. */
export async function refreshStoredJourney(journeyId: string) {
  const isNewest = askForJourney();
  const { initiate } = journeySearchApi.endpoints.multimodalJourneyIdBookingInfoGet;
  const journey = await dispatch(initiate({ journeyId }, untracked)).unwrap();
  if (!isNewest(journeyId)) return;
  dispatch(journeyActions.setJourneyResp({ id: journey.journeyId, payload: journey }));
}

/**
 * Whether a journey is over although its completion failed: the
 * answer may be lost, or the backend has ended it by itself.
 */
async function isOverAlready(journeyId: string) {
  await quietly('The journey was not loaded again:', () => refreshStoredJourney(journeyId));
  return selectIsJourneyOver(store.getState(), journeyId);
}

/**
 * When the last status was reported. The backend keeps the
 * status with the newest time, so no two may share one.
 */
let lastReportedAt = 0;

async function reportStatus(journeyId: string, order: LegOrder, trackingStatus: TrackingStatus) {
  const line = { journeyId, legOrder: getOrder(order), subLegOrder: getSubOrder(order) ?? 1 };
  lastReportedAt = Math.max(serverNow(), Math.min(lastReportedAt, serverNow() + 1000) + 1);
  dropPendingRequests(SET_STATUS, waiting => {
    const { journeyId, legOrder, subLegOrder } = waiting as TrackingUpdate;
    return journeyId === line.journeyId && legOrder === line.legOrder && subLegOrder === line.subLegOrder;
  });
  const trackingStatusLastUpdatedAt = new Date(lastReportedAt).toISOString();
  await handleApiCallWithOfflineFallback({
    endpoint: SET_STATUS,
    mutationConfig: { ...line, trackingStatus, trackingStatusLastUpdatedAt } satisfies TrackingUpdate,
  });
}

const among = (states: readonly VehicleState[], state: VehicleState | undefined) =>
  !!state && states.includes(state);

/** When the rider has boarded or got off, if that is new. */
function timesOf(before: VehicleState | undefined, now: VehicleState): LegProgress {
  const isAtEnd = among(AT_END, now);
  return {
    ...(among(RIDING, now) && !among(RIDING, before) && { boardedAt: serverNow() }),
    ...(isAtEnd !== among(AT_END, before) && { endedAt: isAtEnd ? serverNow() : undefined }),
  };
}

/** Keeps a leg's progress on the device at once, and tells the backend what is new to it. */
export async function moveLeg(journeyId: string, legOrder: LegOrder, changes: LegProgress) {
  const state = store.getState();
  const before = selectLiveJourney(state, journeyId).progress[legOrder]?.vehicleState;
  const known = before
    ? trackingStatusOf(before)
    : getCurrentLegStatus(selectJourneyLegs(state, journeyId), legOrder);
  const status = trackingStatusOf(changes.vehicleState);
  // Reported before the change is stored: storing it runs
  // the engine, which may report the leg's next status.
  const report =
    changes.vehicleState && status !== known ? reportStatus(journeyId, legOrder, status) : undefined;
  const times = changes.vehicleState && timesOf(before, changes.vehicleState);
  dispatch(liveJourneyActions.legMoved({ id: journeyId, payload: { legOrder, ...changes, ...times } }));
  await report;
}

/**
 * Reports again the statuses that the backend lacks, because the app was closed
 * while they were being sent. Compares with a journey that has just been loaded.
 */
export function resendLostStatuses(journeyId: string) {
  const state = store.getState();
  for (const [legOrder, progress] of Object.entries(selectLiveJourney(state, journeyId).progress)) {
    const status = trackingStatusOf(progress?.vehicleState);
    const known = getCurrentLegStatus(selectJourneyLegs(state, journeyId), legOrder);
    if (progress?.vehicleState && known && known !== status) void reportStatus(journeyId, legOrder, status);
  }
}

const USER_STATES: Partial<Record<VehicleState, UserState>> = {
  RIDESTARTED: 'INVEHICLE',
  RIDECLOSETODESTINATION: 'INVEHICLE',
  ARRIVEDATSTATIONPLATFORM: 'EXITSTATION',
  RIDEREACHEDDESTINATION: 'INVEHICLE',
};

/** Shows a leg as loading while the backend changes it. */
async function changeLeg(journeyId: string, legOrder: LegOrder, change: () => Promise<unknown>) {
  dispatch(journeyActions.setLegIsLoading({ id: journeyId, payload: { legOrder } }));
  try {
    await change();
    dispatch(liveJourneyActions.legReplaced({ id: journeyId, payload: legOrder }));
  } finally {
    // Also after a failure: it may be only the answer that was lost.
    await refreshStoredJourney(journeyId).catch(() =>
      dispatch(journeyActions.setJourneyRefreshFlag({ id: journeyId, payload: true })),
    );
    dispatch(journeyActions.clearLegIsLoading({ id: journeyId, payload: legOrder }));
  }
}

/**
 * The same for a change that can be read off the leg. If the journey shows it, only the answer was lost. Told
 * to try again, the rider would take it back.
 */
async function changeLegTo(
  isMade: (leg: LegInfo) => boolean,
  ...[journeyId, legOrder, change]: Parameters<typeof changeLeg>
) {
  try {
    await changeLeg(journeyId, legOrder, change);
  } catch (error) {
    const leg = selectJourneyLegs(store.getState(), journeyId).find(
      ({ order }) => order === getOrder(legOrder),
    );
    if (!leg || !isMade(leg)) throw error;
  }
}

const isSkipped = (leg: LegInfo) => mapLegToVehicleState(leg) === 'RIDESKIPPED';

const succeeds = (change: Promise<unknown>, onFailure?: (error: unknown) => void) =>
  change.then(
    () => true,
    error => {
      logger.warn('[JourneyActions] The leg was not changed:', error);
      onFailure?.(error);
      return false;
    },
  );

/** The fare at which drivers may have been asked for a leg's ride. */
const askedRideOf = (journeyId: string, order: number) =>
  selectJourneyWithId(store.getState(), journeyId)?.askedRides?.[order];

const noteAskedRide = (journeyId: string, order: number, quoteId?: string) =>
  dispatch(journeyActions.setAskedRide({ id: journeyId, payload: { order, quoteId } }));

/** Fails if a leg's ride has a driver, of whom the app may not have heard. */
async function expectUnbooked(journeyId: string, order: number) {
  await refreshStoredJourney(journeyId);
  const leg = selectJourneyLegs(store.getState(), journeyId).find(each => each.order === order);
  if (leg && !UNBOOKED.some(state => state === mapLegToVehicleState(leg)))
    throw new NotBooked('active-booking');
}

/**
 * Calls off the drivers who may have been asked for a leg's ride, or one would come for nobody. Fails while
 * no answer tells that none comes.
 */
async function callOffAskedRide(journeyId: string, order: number) {
  const quoteId = askedRideOf(journeyId, order);
  if (!quoteId) return;
  const isCalledOff = await untilAnswered(() => callOffDrivers(quoteId)).catch(error => {
    // What was to follow wasn't asked for, so its answer isn't lost.
    if (isUnanswered(error)) throw new NotBooked('unsure', { cause: error });
    return false;
  });
  if (isCalledOff) return void noteAskedRide(journeyId, order);
  // Either nobody was asked, or one has accepted.
  await expectUnbooked(journeyId, order);
}

interface LegRide {
  journeyId: string;
  order: number;
  searchId: string;
  quoteId: string;
}

/** A ride on offer, with the offer that it would be booked with. */
function offeredRide(searchId: string, quoteId: string) {
  const search = selectSearch(store.getState(), searchId);
  const item = search.pricingItems.find(({ id }) => id === quoteId);
  return { item, offerId: bookedOfferId(item, search) };
}

async function bookQuote({ journeyId, order, searchId, quoteId }: LegRide, isStillMeant: () => boolean) {
  const { initiate } = rideSearchApi.endpoints.searchResults;
  const { offerId: shownOfferId } = offeredRide(searchId, quoteId);
  await answerOf(dispatch(initiate({ searchId, toastMessage: '' }, { forceRefetch: true })));
  const { item, offerId } = offeredRide(searchId, quoteId);
  const isOfferGone = !!shownOfferId && offerId !== shownOfferId;
  if (!item) await expectUnbooked(journeyId, order);
  if (!item || isOfferGone || !isStillMeant()) throw new NotBooked('expired');
  dispatch(searchActions.setSelectedPricingItems({ id: searchId, payload: [item] }));
  // Also before the call, since the system may close the app before its answer.
  noteAskedRide(journeyId, order, quoteId);
  try {
    await untilAnswered(
      () => askForRide({ searchId, items: [item] }),
      () => !isStillMeant(),
    );
    noteAskedRide(journeyId, order, quoteId);
  } catch (error) {
    noteAskedRide(journeyId, order, refusalOf(error) === 'unsure' ? quoteId : undefined);
    throw error;
  }
  keepSearchStart(searchId, serverNow());
}

/**
 * All that changes a journey under way. Statuses wait for a connection; the other
 * changes need one, and fail without.
 */
export function journeyActionsFor(journeyId: string) {
  const { endpoints } = journeyStatusApi;
  const updateLegStatus = (legOrder: LegOrder, vehicleState: VehicleState) =>
    moveLeg(journeyId, legOrder, {
      vehicleState,
      userState: USER_STATES[vehicleState] ?? 'WAITING',
      awaitedVehicle: undefined,
    });
  const legOf = (legOrder: LegOrder) => ({ journeyId, legOrder: getOrder(legOrder) });
  const switchMode = async (legOrder: number, newMode: 'Walk' | 'Taxi', rider?: LatLong) => {
    if (newMode === 'Walk') await callOffAskedRide(journeyId, legOrder);
    const body = { legOrder, newMode, startLocation: rider && { lat: rider.lat, lon: rider.lon } };
    const { initiate } = legApi.endpoints.multimodalJourneyIdSwitchPost;
    return dispatch(initiate({ journeyId, body }, untracked)).unwrap();
  };

  return {
    updateLegStatus,
    checkIn: (legOrder: LegOrder) => updateLegStatus(legOrder, 'RIDESTARTED'),
    reachedStation: (legOrder: LegOrder) => updateLegStatus(legOrder, 'ARRIVEDATSTATIONPLATFORM'),
    markLegComplete: (legOrder: LegOrder) => updateLegStatus(legOrder, 'RIDEREACHEDDESTINATION'),

    skipCurrentVehicle(legOrder: LegOrder) {
      const leg = selectLiveJourney(store.getState(), journeyId).progress[legOrder];
      const skippedVehicles = [
        ...(leg?.skippedVehicles ?? []),
        ...(leg?.awaitedVehicle ? [leg.awaitedVehicle] : []),
      ];
      return moveLeg(journeyId, legOrder, { skippedVehicles, awaitedVehicle: undefined });
    },

    async completeJourney() {
      try {
        await dispatch(endpoints.multimodalJourneyIdCompletePost.initiate({ journeyId }, untracked)).unwrap();
      } catch (error) {
        if (!(await isOverAlready(journeyId))) throw error;
      }
    },

    /** `isTakenBack` tells whether the rider has asked for another ride meanwhile. */
    selectPricingId(legOrder: LegOrder, quoteId: string, isTakenBack = () => false) {
      const leg = selectJourneyLegs(store.getState(), journeyId).find(
        ({ order }) => order === getOrder(legOrder),
      );
      const { initiate } = legApi.endpoints.multimodalJourneyIdOrderLegOrderSwitchTaxiPost;
      const isFresh = watchPress();
      const isStillMeant = () => isFresh() && !isTakenBack();
      const order = getOrder(legOrder);
      const isOther = quoteId !== leg?.pricingId;
      const book = async () => {
        if (isOther)
          await dispatch(initiate({ ...legOf(legOrder), body: { estimateId: quoteId } }, untracked)).unwrap();
        await bookQuote({ journeyId, order, searchId: leg?.searchId ?? '', quoteId }, isStillMeant);
      };
      return changeLeg(journeyId, legOrder, async () => {
        if (isOther) await callOffAskedRide(journeyId, order);
        await book().catch(error => {
          // A call may have got lost before any driver was asked.
          const isNobodyAsked = refusalOf(error) === 'unsure' && !askedRideOf(journeyId, order);
          throw isNobodyAsked ? new NotBooked('refused', { cause: error }) : error;
        });
      });
    },

    switchBusRoute(
      legOrder: LegOrder,
      { quoteId = '', routeCode, routeLongName, routeShortName }: AvailableRoute,
    ) {
      const body = { ...legOf(legOrder), quoteId, routeCode, routeLongName, routeShortName };
      const { initiate } = legApi.endpoints.multimodalSwitchRoutePost;
      return succeeds(changeLeg(journeyId, legOrder, () => dispatch(initiate({ body }, untracked)).unwrap()));
    },

    switchBetweenAutoAndWalk: (legOrder: number, newMode: 'Walk' | 'Taxi', rider?: LatLong) =>
      changeLegTo(
        ({ travelMode }) => travelMode === newMode,
        journeyId,
        String(legOrder),
        () => switchMode(legOrder, newMode, rider),
      ),

    /**
     * Gets new fares for a taxi leg whose fares have expired. Switching
     * the leg to a walk and back makes the backend search again.
     */
    renewRide: (legOrder: number, rider?: LatLong) =>
      succeeds(
        changeLeg(journeyId, String(legOrder), async () => {
          await switchMode(legOrder, 'Walk', rider);
          await switchMode(legOrder, 'Taxi', rider);
        }),
      ),

    skipJourneyLeg(legOrder: LegOrder, onFailure?: (error: unknown) => void) {
      const { initiate } = endpoints.multimodalJourneyJourneyIdLegLegOrderSkipPost;
      return succeeds(
        changeLegTo(isSkipped, journeyId, legOrder, async () => {
          await callOffAskedRide(journeyId, getOrder(legOrder));
          await dispatch(initiate(legOf(legOrder), untracked)).unwrap();
        }),
        onFailure,
      );
    },

    rebookSkippedLeg(legOrder: LegOrder, onFailure?: (error: unknown) => void) {
      const { initiate } = endpoints.multimodalJourneyJourneyIdLegLegOrderAddSkippedLegPost;
      const addBack = () => dispatch(initiate(legOf(legOrder), untracked)).unwrap();
      return succeeds(
        changeLegTo(leg => !isSkipped(leg), journeyId, legOrder, addBack),
        onFailure,
      );
    },
  };
}

export type JourneyActions = ReturnType<typeof journeyActionsFor>;

export const useJourneyActions = (journeyId: string) => journeyActionsFor(journeyId);
