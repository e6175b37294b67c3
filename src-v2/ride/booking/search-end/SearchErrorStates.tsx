import { SearchWarningType } from '@/app/session/session-enums';
import { useAppSelector } from '@/app/store/hooks';
import { Button } from '@/design/button/Button';
import { TripMode } from '../../search/pricing/pricing-item';
import { selectSelectedPricingItems } from '../../search/record/search-selectors';
import { useConfirmRide } from '../confirm/use-confirm-ride';
import { FareRow } from '../looking/FareRow';
import { SearchEnd } from './SearchEnd';

/** The stage of the home sheet after a ride at a fixed fare has found no driver, or was cancelled before one came. */
export function SearchErrorStates() {
  const { confirm, isConfirming } = useConfirmRide();
  const isNobodyFree = useAppSelector(
    ({ session }) => session.searchWarning === SearchWarningType.DriversNotAvailable,
  );
  // If drivers make offers, the same search is sent again with its tip. A fixed fare is looked up anew.
  const isOffered = useAppSelector(
    state => selectSelectedPricingItems(state)[0]?.tripMode === TripMode.DynamicOffer,
  );
  return (
    <SearchEnd
      titleKey={isNobodyFree ? 'NoDriverFound' : 'RideWasCancelled'}
      descriptionKey={isNobodyFree ? 'AllDriversAreBusy' : 'RideWasCancelledDescription'}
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
