import { selectSearchId } from '@/app/rider/user-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import { selectCustomerTip, selectSelectedPricingItems } from '../../search/record/search-selectors';
import { searchActions } from '../../search/record/search-slice';
import { useConfirmRide } from '../confirm/use-confirm-ride';
import { SearchedRide } from '../looking/SearchedRide';
import { TipChoice } from '../tip/TipChoice';
import { useTipOptions } from '../tip/use-tip-options';
import { SearchEnd } from './SearchEnd';

/** The stage of the home sheet after no driver has taken the ride: a tip makes the next search more likely to succeed. */
export function RetryBoostedSearch() {
  const { confirm, isConfirming } = useConfirmRide();
  const tips = useTipOptions();
  const id = useAppSelector(state => selectSearchId(state));
  const tip = useAppSelector(state => selectCustomerTip(state)) ?? 0;
  const [item] = useAppSelector(state => selectSelectedPricingItems(state));
  return (
    <SearchEnd
      titleKey="NoDriverFound"
      descriptionKey="NoDriverFoundDescription"
      isSearching={isConfirming}
      onSearchAgain={() => void confirm()}
    >
      <SearchedRide />
      {tips.length > 0 && (
        <TipChoice
          tips={tips}
          currency={item?.estimatedFareWithCurrency.currency}
          chosen={tip}
          onChoose={amount => dispatch(searchActions.setCustomerTip({ id, payload: amount || undefined }))}
        />
      )}
    </SearchEnd>
  );
}
