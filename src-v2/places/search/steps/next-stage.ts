import { logEvent } from '@/app/analytics/log-event';
import { logger } from '@/app/log/logger';
import { goToJourneyDetails } from '@/app/routes/go-to-journey-details';
import { isSearchSeen } from '@/app/routes/watch-place';
import { gotoStage } from '@/app/session/goto-stage';
import type { LatLong, LocationObject } from '@/app/session/places';
import { BottomSheetStage, SearchType } from '@/app/session/session-enums';
import { selectSourceSetUsingPin } from '@/app/session/session-selectors';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { offer } from '@/design/toast/begin-lead';
import { tellFailure } from '@/design/toast/tell-failure';
import { pickupGatesOf, placeAtGate, snapPlace } from '../../confirm-pickup/snap-place';
import { openSlot, type SearchSlot } from '../inputs/use-search-inputs';
import { askAhead, checkInterCity } from '../intercity/check-intercity';
import { searchStep } from '../start/search-step';
import { isPickupLeftBehind, isPickupOfRider, isRiderElsewhere } from './pickup-of-rider';
import { isGateMissing, type SearchStep, stageAfterSearch } from './stage-after-search';

/** In a closed zone with one pickup gate there is nothing to confirm. */
const shouldSkipPickupStageInSpLocation = (source: LocationObject) =>
  !!source.serviceable &&
  source.specialLocation?.locationType === 'Closed' &&
  pickupGatesOf(source).length === 1;

/** A gate near the rider goes along with them as the pickup did. */
const moveToGate = (place: LocationObject) =>
  dispatch(sessionActions.setSearchedSource(place, store.getState().session.pickupFollowsRider));

function selectNearestGateAndNavigate(source: LocationObject, goOn: () => void) {
  const [gate] = pickupGatesOf(source);
  if (gate) moveToGate(placeAtGate(gate, source, true));
  goOn();
}

/** Goes past confirm pickup where the pickup can only be one gate; false anywhere else. */
function skipToOnlyGate(goOn: () => void): boolean {
  const { session } = store.getState();
  const { searchedSource: source, isPickup } = session;
  if (!isPickup || !source || !shouldSkipPickupStageInSpLocation(source)) return false;
  if (isPickupLeftBehind(session)) return false;
  selectNearestGateAndNavigate(source, goOn);
  return true;
}

const stagesOfTrip: readonly BottomSheetStage[] = [
  BottomSheetStage.ChooseRide,
  BottomSheetStage.IntercitySearchDetails,
];

/** Moves a pickup in a closed zone to a gate, in case the rider gets to the fares without confirming it. */
function keepToGates() {
  const { searchedSource: source } = store.getState().session;
  if (source && isGateMissing(source)) moveToGate(snapPlace(source, true));
}

/** Opens the next stage of the home sheet, by the places chosen so far. */
function openNextStage(step: SearchStep, srcPrefix = '', isIntercity = false): void {
  const state = store.getState();
  const { session } = state;
  const isDestination = step === 'destination' || step === 'drop';
  const { stage, src, slot, opensJourney } = stageAfterSearch({
    step,
    source: session.searchedSource,
    stops: session.searchedStops,
    isTransit: session.searchType === SearchType.PUBLIC_TRANSPORT,
    isRental: session.fareProductType === 'RENTAL',
    isIntercity,
    isPickupSettled: selectSourceSetUsingPin(state) || (isDestination && session.skipConfirmPickup),
    isPickupLeftBehind: isPickupLeftBehind(session),
  });
  // The next place to confirm is the pickup.
  if (step === 'drop') dispatch(sessionActions.setIsPickup(true));
  const skipPickup = () => openNextStage('pickup', 'autoSkip_', isIntercity);
  if (stage === BottomSheetStage.ConfirmPickup && !opensJourney && skipToOnlyGate(skipPickup)) return;
  if (opensJourney || src === 'search_destination_selected')
    logEvent('VR_USER_PICKUP_SELECT', { Source: session.searchedSource?.title });
  // The journey screen takes the sheet home, once it has read the places.
  if (opensJourney) {
    if (isSearchSeen()) goToJourneyDetails();
    else offer(goToJourneyDetails, { text: session.searchedStops.at(-1)?.title ?? '' });
    return;
  }
  if (src === 'cpf_srcNotServiceable')
    logger.logDebug(`Source not serviceable -> ${session.searchedSource?.title}`, 'SearchFlow');
  if (slot !== undefined) openSlot(slot);
  if (stagesOfTrip.includes(stage)) keepToGates();
  gotoStage(stage, srcPrefix + src);
}

const keptProducts: readonly (string | null)[] = ['RENTAL', 'AMBULANCE'];

/** False for a rental, an ambulance and public transport: they never turn into a trip to another city. */
function mayBecomeIntercity() {
  const { fareProductType, searchType } = store.getState().session;
  return !keptProducts.includes(fareProductType) && searchType !== SearchType.PUBLIC_TRANSPORT;
}

/** Asks ahead what `checkCityAndGoOn` will ask once the place at this point stands in its input. */
export function checkCityAhead(slot: SearchSlot, { lat, lon: lng }: LatLong, start?: LocationObject) {
  if (!mayBecomeIntercity()) return;
  const { searchedSource, searchedStops } = store.getState().session;
  const place = { lat, lng };
  if (slot === 'source') return askAhead(place, searchedStops);
  const stops = [...searchedStops];
  stops[slot] = place;
  askAhead(start ?? searchedSource, stops);
}

/**
 * Like `openNextStage`, but first checks whether the trip now leaves its city. Does nothing if the rider has
 * changed the trip meanwhile, or has turned to something else.
 */
export async function checkCityAndGoOn(step: SearchStep, srcPrefix = '', isWanted = () => true) {
  if (!mayBecomeIntercity()) return openNextStage(step, srcPrefix);
  const { session: before } = store.getState();
  const { searchedSource, searchedStops, bottomSheetStage } = before;
  const wasOfRider = isPickupOfRider(before);
  const isIntercity = await searchStep(checkInterCity(searchedSource, searchedStops));
  const { session } = store.getState();
  // A pickup that nobody has chosen follows the rider's position. That is no change of the trip.
  const isPickupKept =
    bottomSheetStage === BottomSheetStage.Home ||
    session.searchedSource === searchedSource ||
    (wasOfRider && isPickupOfRider(session));
  const isSameTrip = isPickupKept && session.searchedStops === searchedStops;
  if (
    isIntercity === undefined ||
    !isSameTrip ||
    session.bottomSheetStage !== bottomSheetStage ||
    !isWanted()
  )
    return;
  // A trip to another city has no stops on its way.
  if (isIntercity && searchedStops.length > 1) return tellFailure('IntercityRideDetectedBetweenStops');
  // On home, the rider's next position has taken the place of any pickup, also of
  // one that belongs to this trip.
  const isOfTrip = !wasOfRider || searchedSource !== before.currentLocation;
  if (bottomSheetStage === BottomSheetStage.Home && isOfTrip) {
    const { currentLocation, currentLocationCoords } = session;
    if (isRiderElsewhere({ ...before, currentLocation, currentLocationCoords }))
      return gotoStage(BottomSheetStage.ConfirmPickup, `${srcPrefix}pickup_left_behind`);
    dispatch(sessionActions.setSearchedSource(searchedSource, before.pickupFollowsRider));
  }
  openNextStage(step, srcPrefix, isIntercity);
}

/** Has the rider confirm where a ride with known places begins or ends, unless that can only be one gate. */
export function openConfirmPickup(src: string) {
  const isSkipped = skipToOnlyGate(() => void checkCityAndGoOn('pickup', 'autoSkip_'));
  if (!isSkipped) gotoStage(BottomSheetStage.ConfirmPickup, src);
}
