import type { FRFSQuoteAPIRes } from '@/api/entities/transit/ticket-quotes';
import { isSameBusType } from '../../preferences/bus-types';

interface WantedRide {
  /** One of the ways between the two stops, as `wayOf` names it. */
  way?: string;
  routeCode?: string;
  /** The kind of bus or train. */
  serviceTier?: string;
}

/** Names the way that a quote goes. Each class in which that is sold has a quote of its own. */
export const wayOf = ({ routeGroupKey, providerRouteId, routeCode, stations }: FRFSQuoteAPIRes) =>
  routeGroupKey ?? [providerRouteId, routeCode, ...stations.map(({ code }) => code)].join();

/**
 * The quote whose ticket is valid on the wanted ride. None is better than
 * another's: that rider could be fined.
 */
export function fittingQuote(
  quotes: readonly FRFSQuoteAPIRes[],
  { way, routeCode, serviceTier }: WantedRide,
) {
  const onRoute = quotes.filter(
    quote =>
      (!way || wayOf(quote) === way) && (!routeCode || !quote.routeCode || quote.routeCode === routeCode),
  );
  return (
    onRoute.find(quote => quote.serviceTierType === serviceTier) ??
    onRoute.find(({ serviceTierType: tier }) => !serviceTier || !tier || isSameBusType(tier, serviceTier))
  );
}

/** Finds a chosen quote again after all were renewed. */
export const findAgain = (renewed: readonly FRFSQuoteAPIRes[], chosen: FRFSQuoteAPIRes) =>
  fittingQuote(renewed, { way: wayOf(chosen), serviceTier: chosen.serviceTierType });
