import { useEffect, useEffectEvent, useRef, useState } from 'react';
import type { QuoteAPIEntity } from '@/api/entities/rides/quotes';
import { isValidQuote } from '../../lifecycle/driver-search/valid-quotes';

const AUTO_CONFIRM_SECONDS = 5;

export type QuoteSelection =
  { type: 'IDLE' } | { type: 'AUTO_CONFIRMING'; quoteId: string } | { type: 'CONFIRMED'; quoteId: string };

/** Takes the offer; false when that failed, so that the rider can choose again. */
type ConfirmQuote = (quote: QuoteAPIEntity) => Promise<boolean>;

/**
 * Which offer the rider takes. The first one takes itself after a few seconds, unless the rider chooses or
 * wants more time. Offers that have run out can't be taken.
 */
export function useQuoteSelection(
  quotes: readonly QuoteAPIEntity[],
  confirm: ConfirmQuote,
  isBlocked: boolean,
) {
  const [selection, setSelection] = useState<QuoteSelection>({ type: 'IDLE' });
  const [autoConfirmSecondsLeft, setSecondsLeft] = useState(0);
  const hasAutoConfirmed = useRef(false);
  const isTaking = useRef(false);
  const isAutoConfirming = selection.type === 'AUTO_CONFIRMING';

  const confirmQuote = async (quote: QuoteAPIEntity) => {
    if (isTaking.current || isBlocked || !isValidQuote(quote)) return;
    isTaking.current = true;
    setSecondsLeft(0);
    setSelection({ type: 'CONFIRMED', quoteId: quote.id });
    isTaking.current = await confirm(quote);
    if (!isTaking.current) setSelection({ type: 'IDLE' });
  };
  const cancelAutoConfirm = () => {
    setSecondsLeft(0);
    setSelection({ type: 'IDLE' });
  };

  const first = quotes.find(quote => isValidQuote(quote));
  const offerFirst = useEffectEvent(() => {
    if (hasAutoConfirmed.current || !first) return;
    hasAutoConfirmed.current = true;
    setSelection({ type: 'AUTO_CONFIRMING', quoteId: first.id });
    setSecondsLeft(AUTO_CONFIRM_SECONDS);
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: looked at whenever other offers come in
  useEffect(() => offerFirst(), [first?.id]);

  const takeOffered = useEffectEvent(() => {
    const quote = isAutoConfirming && quotes.find(({ id }) => id === selection.quoteId);
    if (quote && isValidQuote(quote)) void confirmQuote(quote);
    else cancelAutoConfirm();
  });
  useEffect(() => {
    if (!isAutoConfirming) return undefined;
    const timer = setTimeout(() => {
      if (autoConfirmSecondsLeft > 1) setSecondsLeft(autoConfirmSecondsLeft - 1);
      else takeOffered();
    }, 1000);
    return () => clearTimeout(timer);
  }, [isAutoConfirming, autoConfirmSecondsLeft]);

  return { selection, confirmQuote, cancelAutoConfirm, autoConfirmSecondsLeft };
}
