import { SearchEnd } from './looking/SearchEnd';
import { useConfirmRide } from './use-confirm-ride';

/** The stage of the home sheet after a ride was cancelled before its driver came. */
export function SearchErrorStates() {
  const { confirm, isConfirming } = useConfirmRide();
  return (
    <SearchEnd
      titleKey="RideWasCancelled"
      descriptionKey="RideWasCancelledDescription"
      isSearching={isConfirming}
      onSearchAgain={() => void confirm()}
    />
  );
}
