import { logEvent } from '@/app/analytics/log-event';
import { logger } from '@/app/log/logger';
import { BottomSheetStage, SearchType } from '@/app/session/session-enums';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { goToJourneyDetails } from '@/transit/planning/go-to-journey-details';
import { placeAtGate } from '../../confirm-pickup/snap-place';
import { type SearchStep, stageAfterSearch } from './stage-after-search';

/** In a closed zone with one pickup gate there is nothing to confirm. Takes that gate and goes on; false anywhere else. */
export function skipToOnlyGate(): boolean {
  const { searchedSource: source, isPickup } = store.getState().session;
  const zone = source?.specialLocation;
  const [gate, ...others] = zone?.gatesInfo.filter(({ gateType }) => gateType !== 'Drop') ?? [];
  if (!isPickup || !source?.serviceable || zone?.locationType !== 'Closed' || !gate || others.length > 0)
    return false;
  dispatch(sessionActions.setSearchedSource(placeAtGate(gate, source, true)));
  goOn('pickup', 'autoSkip_');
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
