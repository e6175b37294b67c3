/*
 * Connects the offers in the store with the selection hook and the view that shows them. The hook
 * receives the offers and confirmOffer, and its state goes down to the view, whose presses come
 * back to the hook. Both ways of stopping the search first end the countdown by which an offer
 * takes itself.
 */
import type { QuoteAPIEntity } from '@/api/entities/rides/quotes';
import { useIsNews } from '@/app/http/heard';
import { selectSearchId } from '@/app/rider/user-selectors';
import { useAppSelector } from '@/app/store/hooks';
import {
  selectLookingForRides,
  selectSearchPhase,
} from '../../lifecycle/driver-search/looking-for-rides-slice';
import { selectIsBeingBooked, selectSearch } from '../../search/record/search-selectors';
import { cancelSearch } from '../cancel/cancel-search';
import { StopSearchQuestion } from '../cancel/StopSearchQuestion';
import { confirmOffer } from './confirm-offer';
import { QuoteSelectionView } from './QuoteSelectionView';
import { useQuoteSelection } from './use-quote-selection';

/**
 * One shared array keeps the same identity between renders. A literal as default would look like
 * new offers each time to whatever compares by reference.
 */
const none: readonly QuoteAPIEntity[] = [];

/** The stage of the home sheet in which the rider chooses among the drivers' offers. */
export function QuoteSelectionFlow() {
  const phase = useAppSelector(selectSearchPhase);
  const { quotes = none, isCancelling = false } = useAppSelector(selectLookingForRides);
  const isConfirming = useAppSelector(selectIsBeingBooked);
  const { searchRequest } = useAppSelector(state => selectSearch(state));
  const searchId = useAppSelector(selectSearchId);
  const isHeard = useIsNews(`search ${searchId}`);
  // Without a search request both stay undefined, and the view falls back to 0.
  const { distance, duration } = searchRequest?.routeInfo ?? {};

  // What remains in choice is the state the view needs: the selection and the seconds left.
  const { confirmQuote, cancelAutoConfirm, ...choice } = useQuoteSelection(
    quotes,
    confirmOffer,
    isConfirming,
  );
  return (
    <>
      <QuoteSelectionView
        {...choice}
        quotes={quotes}
        isHeard={isHeard}
        isLoading={phase === 'searching' || phase === 'boosted'}
        isGlobalConfirming={isConfirming}
        onConfirm={quote => void confirmQuote(quote)}
        onCancelAutoConfirm={cancelAutoConfirm}
        isCancelling={isCancelling}
        onCancelSearch={() => {
          // The countdown ends first, or an offer could still take itself while the search is
          // being cancelled.
          cancelAutoConfirm();
          void cancelSearch();
        }}
        distance={distance}
        duration={duration}
      />
      {/* No offer may take itself while the rider decides whether to stop. */}
      <StopSearchQuestion onAsked={cancelAutoConfirm} />
    </>
  );
}
