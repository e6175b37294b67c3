import type { AppState } from '@/app/store/store';
import { selectNewFeatureFlags } from '@/config/selectors';
import { selectTripTypeSelection } from './record/search-selectors';

/**
 * Journeys are offered beside an ordinary ride from one place to another, when the rider has asked for them.
 */
export function shouldShowVelkaTransit(state: AppState) {
  const { isTransitEnabled, isPetRide, ambulanceServiceClicked, fareProductType, searchedStops } =
    state.session;
  const isOrdinary = (fareProductType ?? 'ONE_WAY') === 'ONE_WAY' && !isPetRide && !ambulanceServiceClicked;
  return (
    isTransitEnabled &&
    selectNewFeatureFlags(state).enableMultimodal &&
    isOrdinary &&
    searchedStops.length === 1 &&
    selectTripTypeSelection(state) !== 'BUSINESS'
  );
}
