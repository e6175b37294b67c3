/*
 * Names what the journey screen can be asked to do and which sheets it can show. Controls send a
 * `JourneyAction` through a `JourneyDispatch` instead of changing the journey themselves. These
 * are types only, so whoever handles the actions decides what follows.
 */
import type { JourneyData } from '@/api/entities/transit/transit-options';
import type { AvailableRoute } from '@/api/entities/transit/transit-routes';
import type { NewStations } from './leg-changes';

/**
 * Has no `legOrder` of its own: `JourneyAction` adds it to each member, so the compiler refuses
 * one of these without its leg.
 */
type AboutLeg =
  | { type: 'SWITCH_MODE'; newMode: 'Walk' | 'Taxi' }
  | { type: 'SHOW_RIDE_OPTIONS' | 'CHANGE_VEHICLE' | 'SKIP_RIDE' }
  | { type: 'CONFIRM_CHANGE_VEHICLE'; estimateId: string }
  | { type: 'SHOW_SWITCH_BUS_ROUTE_MODAL' }
  | { type: 'SWITCH_BUS_ROUTE' | 'CONFIRM_BUS_CHANGE'; routeInfo: AvailableRoute }
  | { type: 'SHOW_VEHICLE_TIER_OPTIONS' | 'SHOW_VIA_POINTS_MODAL' }
  | { type: 'SELECT_AND_CHANGE_VEHICLE_TIER'; quoteId: string }
  | { type: 'SELECT_ALTERNATE_JOURNEY_LEG'; newJourneyLegId: string }
  | { type: 'SHOW_METRO_OPTIONS' }
  | { type: 'CONFIRM_METRO_ROUTE'; stations: NewStations };

/** All that the rider can do on the journey screen. */
export type JourneyAction =
  | (AboutLeg & { legOrder: number })
  | { type: 'SELECT_JOURNEY'; option: JourneyData }
  | {
      type:
        | 'GO_BACK'
        | 'GO_BACK_TO_SEARCH'
        | 'MORE_OPTIONS'
        | 'SHOW_AUTO_INFO_POPUP'
        | 'CLOSE_SHEET'
        | 'RETRY';
    };

export type JourneyDispatch = (action: JourneyAction) => void;

export type LegSheetKind =
  'rideOptions' | 'chooseRide' | 'busRoutes' | 'tiers' | 'viaPoints' | 'metroStations';

/**
 * Only sheets about a leg carry a `legOrder`; check `kind` before reading it.
 */
export type JourneySheet =
  { kind: LegSheetKind; legOrder: number } | { kind: 'autoInfo' | 'warning' | 'preferences' };
