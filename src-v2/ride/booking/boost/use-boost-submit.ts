/*
 * Turns the boost draft and the current search into the label, state and press handler of the
 * boost button. boostPlanOf decides what a press means; the hook adds the price and blocks the
 * button when a boost would come too late. A press either closes the edit or hands the boost to
 * raiseSearch.
 */
import { selectSearchId } from '@/app/rider/user-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import { serverNow } from '@/app/time/each-second';
import { useTranslate } from '@/i18n/translate';
import { selectHasAcceptedDriver } from '../../lifecycle/driver-search/call-off';
import {
  lookingForRidesActions,
  selectBoostDraft,
  selectLookingForRides,
} from '../../lifecycle/driver-search/looking-for-rides-slice';
import { chosenItems } from '../../search/record/search-record';
import { selectIsBeingBooked, selectSearch } from '../../search/record/search-selectors';
import { searchActions } from '../../search/record/search-slice';
import { useRideFareCalculation } from '../looking/search-fare';
import { raiseSearch } from '../tip/raise-search';
import { logBoostPress, logTippedSearch } from './boost-events';
import { boostPlanOf } from './boost-plan';

/** The boost button of the waiting sheet and, with `alwaysSearch`, of the retry sheet. */
export function useBoostSubmit({ alwaysSearch = false } = {}) {
  const t = useTranslate();
  const id = useAppSelector(state => selectSearchId(state));
  const search = useAppSelector(state => selectSearch(state));
  const isTooLate = useAppSelector(
    state => selectHasAcceptedDriver(state) || !!selectLookingForRides(state).isCancelling,
  );
  const isSending = useAppSelector(selectIsBeingBooked);
  const { textKey, isDisabled, boost } = boostPlanOf(useAppSelector(selectBoostDraft), search, alwaysSearch);
  // The price is that of the draft, not of the running search. Without a boost the list is empty.
  const items = chosenItems(search.pricingItems, boost?.itemIds ?? []);
  const { priceString } = useRideFareCalculation(items, boost?.tip);

  const onPress = async () => {
    logBoostPress(search.customerTip);
    if (!boost) {
      // "Done" changes nothing about the search, so it only notes when the edit closed and clears
      // the edit flag.
      dispatch(lookingForRidesActions.editClosed(serverNow()));
      dispatch(searchActions.setIsEditClicked({ id, payload: false }));
    } else if (await raiseSearch(boost)) {
      // Logged only when raiseSearch reports success. search is the one from the render of the
      // press, so its tip is the one before this boost.
      logTippedSearch(
        search.customerTip,
        items.map(({ serviceTierName }) => serviceTierName),
      );
    }
  };
  return {
    buttonText: t(textKey) + priceString,
    isDisabled: isDisabled || isTooLate,
    isLoading: isSending,
    onBoostPress: () => void onPress(),
  };
}
