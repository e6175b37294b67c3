import { logEvent } from '@/app/analytics/log-event';
import { logger } from '@/app/log/logger';
import type { LocationObject } from '@/app/session/places';
import { BottomSheetStage, SearchType } from '@/app/session/session-enums';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { goToJourneyDetails } from '@/transit/planning/go-to-journey-details';
import { placeAtGate } from '../../confirm-pickup/snap-place';
import { type SearchStep, stageAfterSearch } from './stage-after-search';

const pickupGatesOf = ({ specialLocation }: LocationObject) =>
  specialLocation?.gatesInfo.filter(({ gateType }) => gateType !== 'Drop') ?? [];

/** In a closed zone with one pickup gate there is nothing to confirm. */
const shouldSkipPickupStageInSpLocation = (source: LocationObject) =>
  !!source.serviceable &&
  source.specialLocation?.locationType === 'Closed' &&
  pickupGatesOf(source).length === 1;

function selectNearestGateAndNavigate(source: LocationObject) {
  const [gate] = pickupGatesOf(source);
  if (gate) dispatch(sessionActions.setSearchedSource(placeAtGate(gate, source, true)));
  goOn('pickup', 'autoSkip_');
}

/** Goes past confirm pickup where the pickup can only be one gate; false anywhere else. */
export function skipToOnlyGate(): boolean {
  const { searchedSource: source, isPickup } = store.getState().session;
  if (!isPickup || !source || !shouldSkipPickupStageInSpLocation(source)) return false;
  selectNearestGateAndNavigate(source);
  return true;
}

/** Takes the home sheet on from the places as they stand now. */
export function goOn(step: SearchStep, srcPrefix = '') {
  const { session } = store.getState();
  const { stage, src, activeInput, opensJourney } = stageAfterSearch({
    step,
    source: session.searchedSource,
    stops: session.searchedStops,
    isTransit: session.searchType === SearchType.PUBLIC_TRANSPORT,
    isRental: session.fareProductType === 'RENTAL',
    isPickupSettled: session.sourceSetUsingPin || (step === 'destination' && session.skipConfirmPickup),
  });
  if (stage === BottomSheetStage.ConfirmPickup && !opensJourney && skipToOnlyGate()) return;
  if (opensJourney || src === 'search_destination_selected')
    logEvent('VR_USER_PICKUP_SELECT', { Source: session.searchedSource?.title });
  // The journey screen takes the sheet home, once it has read the places.
  if (opensJourney) return goToJourneyDetails();
  if (src === 'cpf_srcNotServiceable')
    logger.logDebug(`Source not serviceable -> ${session.searchedSource?.title}`, 'SearchFlow');
  if (activeInput) dispatch(sessionActions.setActiveInput(activeInput));
  dispatch(sessionActions.setBottomSheetStage({ stage, src: srcPrefix + src }));
}
