/*
 * Keeps the rider's choices for one direct ride as state and derives the rest from them on each
 * render. The stops and the bus route feed the fare search; its quotes are reduced to one for each
 * way, one of those becomes the chosen quote, and `legOf` turns it into a leg. Actions come in
 * through `mpDispatch`, which handles leaving by itself and hands other changes to `change`, and
 * that only sets state, so the next render works out the new quote.
 */
import { useState } from 'react';
import type { FRFSQuoteAPIRes } from '@/api/entities/transit/ticket-quotes';
import type { FRFSStationAPI } from '@/api/entities/transit/transit-stops';
import { logEvent } from '@/app/analytics/log-event';
import type { JourneyDetailsParams } from '@/app/routes/go-to-journey-details';
import type { JourneyAction } from '../../journey/changes/journey-action';
import { leaveJourney, returnToSearch } from '../../journey/leave-journey';
import type { VehicleType } from '../../modes/modes';
import {
  convertFrfsStationToLocation,
  convertTransportStationToFrfsStation,
} from '../../network/stop-conversions';
import { usePublicTransportUtils } from '../../network/use-public-transport-utils';
import { wayOf } from '../../single-tickets/payment/quote-choice';
import { useFrfsSearchAndPolling } from '../../single-tickets/payment/use-frfs-search-and-polling';
import { frfsQuoteToPresenter } from './leg-presenter';

export type SingleModeParams = JourneyDetailsParams & {
  originStop: FRFSStationAPI;
  destinationStop: FRFSStationAPI;
  vehicleType: VehicleType;
};

type Sheet = 'busRoutes' | 'viaPoints' | 'metroStations';

/** A route's quote in the wanted class, else its first quote. */
const pickGroupQuote = (quotes: readonly FRFSQuoteAPIRes[], tier: string | undefined) =>
  quotes.find(quote => quote.serviceTierType === tier) ?? quotes.at(0);

/** One ride between two stops: its fares, and the route and class that the rider has chosen among them. */
export function useSingleModeFlow(params: SingleModeParams) {
  const { vehicleType } = params;
  const { getStationByCode, getRouteByCode } = usePublicTransportUtils();
  const [stops, setStops] = useState({
    originStop: params.originStop,
    destinationStop: params.destinationStop,
  });
  // The route and class that are searched for. A change here alters what is passed to the search,
  // whereas `picked` only chooses among quotes that are already there.
  const [busRoute, setBusRoute] = useState({ routeCode: params.routeCode, serviceTier: params.serviceTier });
  const [picked, setPicked] = useState<{ way?: string; tier?: string }>({});
  const [sheet, setSheet] = useState<Sheet>();
  const [isConfirming, setIsConfirming] = useState(false);

  const codes = {
    fromStationCode: stops.originStop.code,
    toStationCode: stops.destinationStop.code,
    vehicleType,
  };
  const search = useFrfsSearchAndPolling({ ...codes, ...busRoute, vehicleNumber: params.otp, enabled: true });
  const { quotes } = search;

  // Quotes of one way differ in their class, for example, so this gives the choices that remain
  // once the way is settled.
  const quotesOf = (way: string | undefined) => quotes.filter(each => wayOf(each) === way);
  const tier = picked.tier ?? busRoute.serviceTier;
  /** One quote for each route, in the chosen class. */
  const routes = [...new Set(quotes.map(wayOf))].flatMap(way => pickGroupQuote(quotesOf(way), tier) ?? []);
  // The rider's own pick wins, then the route that was searched for, then the wanted class. A
  // picked way that new quotes no longer contain falls through to the next rule; with no quotes at
  // all this is `undefined`.
  const quote =
    routes.find(each => wayOf(each) === picked.way) ??
    routes.find(each => each.routeCode === busRoute.routeCode) ??
    pickGroupQuote(routes, tier);

  const resolveStationByCode = (code: string | undefined) => {
    const station = code ? getStationByCode(code) : undefined;
    return station && convertTransportStationToFrfsStation(station);
  };
  const legOf = (of: FRFSQuoteAPIRes) => {
    // The quote's own short name for a route goes before the one in the network data.
    const routeNameOf = (code: string) =>
      of.routeStations?.find(route => route.code === code)?.shortName ?? getRouteByCode(code)?.shortName;
    return frfsQuoteToPresenter({
      ...stops,
      quote: of,
      vehicleType,
      routeCode: of.routeCode,
      resolveStationByCode,
      routeNameOf,
    });
  };
  const ends = {
    source: convertFrfsStationToLocation(stops.originStop) ?? null,
    destination: convertFrfsStationToLocation(stops.destinationStop) ?? null,
  };

  const change = (action: JourneyAction) => {
    // Every change closes the open sheet first. The cases that open one set it afterwards, and the
    // later of the two updates counts.
    setSheet(undefined);
    switch (action.type) {
      case 'SHOW_SWITCH_BUS_ROUTE_MODAL':
        return setSheet('busRoutes');
      case 'SHOW_VIA_POINTS_MODAL':
        return routes.length > 1 ? setSheet('viaPoints') : undefined;
      case 'SHOW_METRO_OPTIONS':
        return setSheet('metroStations');
      case 'SELECT_ALTERNATE_JOURNEY_LEG':
        // The id in this action is a way, since it is compared with `wayOf`. The class picked
        // before stays.
        return setPicked({ ...picked, way: action.newJourneyLegId });
      case 'SELECT_AND_CHANGE_VEHICLE_TIER': {
        const chosen = quotes.find(({ quoteId }) => quoteId === action.quoteId);
        // A quote that is no longer listed leaves the choice as it was. `quote` below still
        // belongs to this render, so it gives the class before the toggle.
        if (chosen) setPicked({ way: wayOf(chosen), tier: chosen.serviceTierType });
        return logEvent('ZV_SUBWAY_TRAIN_CLASS_TOGGLE', {
          fromClass: quote?.serviceTierType?.toLowerCase() ?? '',
          toClass: chosen?.serviceTierType?.toLowerCase(),
        });
      }
      case 'CONFIRM_BUS_CHANGE':
        // An earlier pick would win over the new route when `quote` is chosen, so it has to go.
        setPicked({});
        return setBusRoute({
          routeCode: action.routeInfo.routeCode,
          serviceTier: action.routeInfo.serviceTierType,
        });
      case 'CONFIRM_METRO_ROUTE':
        // A code that can't be resolved keeps the stop at that end.
        return setStops({
          originStop: resolveStationByCode(action.stations.newSourceStopCode) ?? stops.originStop,
          destinationStop:
            resolveStationByCode(action.stations.newDestinationStopCode) ?? stops.destinationStop,
        });
    }
  };

  const mpDispatch = (action: JourneyAction) => {
    if (action.type === 'GO_BACK') leaveJourney(params, ends, false);
    else if (action.type === 'GO_BACK_TO_SEARCH') returnToSearch(ends);
    // `SWITCH_BUS_ROUTE` only marks a bus in its sheet, and
    // the ride can't be changed while it is being paid.
    else if (action.type !== 'SWITCH_BUS_ROUTE' && !isConfirming) change(action);
  };

  return {
    codes,
    stops,
    ends,
    search,
    quote,
    routes,
    legOf,
    sheet,
    mpDispatch,
    setIsConfirming,
    leg: quote && legOf(quote),
    /** The classes of the chosen route. */
    classes: quotesOf(quote && wayOf(quote)),
    isRouteChosen: !!busRoute.routeCode,
  };
}

export type SingleMode = ReturnType<typeof useSingleModeFlow>;
