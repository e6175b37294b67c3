/*
 * Joins the offers in the store to the view that lists them. The selection hook gets the offers
 * and the function that confirms one, and what it returns goes on to the view. The view counts as
 * loading only while the search runs and has no offers yet.
 */
import { useState } from 'react';
import type { QuoteAPIEntity } from '@/api/entities/quotes';
import { useAppSelector } from '@/app/store/hooks';
import { selectSearchRequest } from '../search/search-selectors';
import { selectLookingForRides } from './driver-search/looking-for-rides-slice';
import { confirmOffer } from './quotes/confirm-offer';
import { QuoteSelectionView } from './quotes/QuoteSelectionView';
import { useQuoteSelection } from './quotes/use-quote-selection';

/**
 * One shared empty list, so `quotes` stays the same object between renders while the store has
 * none.
 */
const none: readonly QuoteAPIEntity[] = [];

/** The stage of the home sheet in which the rider chooses among the drivers' offers. */
export function QuoteSelectionFlow() {
  const { quotes = none, phase } = useAppSelector(selectLookingForRides);
  const { distance, duration } = useAppSelector(state => selectSearchRequest(state))?.routeInfo ?? {};
  const [isConfirming, setIsConfirming] = useState(false);

  // The flag is up from before the request until its answer, and the hook receives both the flag
  // and the outcome.
  const confirm = async (quote: QuoteAPIEntity) => {
    setIsConfirming(true);
    const isTaken = await confirmOffer(quote);
    setIsConfirming(false);
    return isTaken;
  };
  const { confirmQuote, cancelAutoConfirm, ...choice } = useQuoteSelection(quotes, confirm, isConfirming);
  return (
    <QuoteSelectionView
      {...choice}
      quotes={quotes}
      isLoading={quotes.length === 0 && phase === 'searching'}
      isGlobalConfirming={isConfirming}
      onConfirm={quote => void confirmQuote(quote)}
      onCancelAutoConfirm={cancelAutoConfirm}
      distance={distance}
      duration={duration}
    />
  );
}
