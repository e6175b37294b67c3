import type { FRFSQuoteAPIRes } from '@/api/entities/transit/ticket-quotes';

export interface WantedRide {
  routeCode?: string;
  /** The kind of bus or train. */
  serviceTier?: string;
}

/** The quote whose ticket is valid on the wanted ride. None is better than another's: that rider could be fined. */
export function fittingQuote(quotes: readonly FRFSQuoteAPIRes[], { routeCode, serviceTier }: WantedRide) {
  const onRoute = quotes.filter(quote => !routeCode || !quote.routeCode || quote.routeCode === routeCode);
  return (
    onRoute.find(quote => quote.serviceTierType === serviceTier) ??
    onRoute.find(quote => !serviceTier || !quote.serviceTierType)
  );
}
