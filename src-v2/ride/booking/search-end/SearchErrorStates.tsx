import { SearchWarningType } from '@/app/session/session-enums';
import { useAppSelector } from '@/app/store/hooks';
import { Button } from '@/design/button/Button';
import { defineTexts } from '@/i18n/define-texts';
import type { TextKey } from '@/i18n/english';
import { TripMode } from '../../search/pricing/pricing-item';
import { selectSelectedPricingItems } from '../../search/record/search-selectors';
import { useConfirmRide } from '../confirm/use-confirm-ride';
import { FareRow } from '../looking/FareRow';
import { SearchEnd } from './SearchEnd';

const texts = defineTexts({
  CancellationFeeApplies: 'A cancellation fee applies. You’ll find it in My rides.',
});

const descriptions: Partial<Record<SearchWarningType, TextKey>> = {
  DriversNotAvailable: 'AllDriversAreBusy',
  CancellationFee: texts.CancellationFeeApplies,
};

/**
 * The stage of the home sheet after a ride at a fixed fare has found no driver, or
 * was cancelled before one came.
 */
export function SearchErrorStates() {
  const { confirm, isConfirming } = useConfirmRide();
  const warning = useAppSelector(({ session }) => session.searchWarning);
  // If drivers make offers, the same search is sent again with its tip. A fixed fare is looked up anew.
  const isOffered = useAppSelector(
    state => selectSelectedPricingItems(state)[0]?.tripMode === TripMode.DynamicOffer,
  );
  return (
    <SearchEnd
      titleKey={warning === SearchWarningType.DriversNotAvailable ? 'NoDriverFound' : 'RideWasCancelled'}
      descriptionKey={descriptions[warning] ?? 'RideWasCancelledDescription'}
      isSearching={isConfirming}
      searchButton={
        <Button
          textKey="SearchAgain"
          testID="search-again"
          isLoading={isConfirming}
          onPress={() => void confirm()}
        />
      }
    >
      {isOffered && <FareRow />}
    </SearchEnd>
  );
}
