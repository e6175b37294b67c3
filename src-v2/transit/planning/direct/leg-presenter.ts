import type { LegInfo } from '@/api/entities/transit/journeys';
import type { FRFSQuoteAPIRes } from '@/api/entities/transit/ticket-quotes';
import type { LegRouteInfo, LegServiceTier } from '@/api/entities/transit/transit-bookings';
import type { FRFSStationAPI } from '@/api/entities/transit/transit-stops';
import { getMetroLineColorName } from '../../modes/line-colors';
import type { VehicleType } from '../../modes/modes';

type Station = FRFSStationAPI;
type Lookup = (code: string) => Station | undefined;

export interface QuotedRide {
  quote: FRFSQuoteAPIRes;
  vehicleType: VehicleType;
  originStop: Station;
  destinationStop: Station;
  routeCode?: string;
  resolveStationByCode?: Lookup;
  /** The number under which riders know a route. */
  routeNameOf?(routeCode: string): string | undefined;
}

const among =
  (stations: readonly Station[]): Lookup =>
  code =>
    stations.find(station => station.code === code);

/** Takes a station from the first look-up that knows its code; else makes one of the code and `position`. */
const resolver =
  (...lookups: (Lookup | undefined)[]) =>
  (code = '', position?: Partial<Station>): Station =>
    lookups.map(find => find?.(code)).find(Boolean) ?? { ...position, code };

/**
 * Reads a key such as "R1:S1-S2|R2:S2-S3": routes with their first
 * and last stops. `undefined` unless every part can be read.
 */
function partsOfKey(key = '') {
  const parts = key.split('|').map(part => /^(.+):([^-]+)-(.+)$/.exec(part));
  return parts.every(part => part !== null) ? parts : undefined;
}

function segmentsOf({
  quote,
  originStop,
  destinationStop,
  routeCode,
  resolveStationByCode,
}: QuotedRide): Omit<LegRouteInfo, 'allAvailableRoutes'>[] {
  const [quoted, given] = [among(quote.stations), among([originStop, destinationStop])];
  const { frfsRouteDetails: segments = [], routeDetails: details = [] } = quote;
  const resolve = resolver(quoted, given, resolveStationByCode);

  if (segments.length > 0) {
    return segments.map(({ color, ...segment }) => ({
      routeCode: segment.routeCode ?? ((segments.length === 1 && routeCode) || ''),
      originStop: resolve(segment.startStationCode),
      destinationStop: resolve(segment.endStationCode),
      lineColor: getMetroLineColorName(color),
      lineColorCode: color?.startsWith('#') ? color.slice(1) : undefined,
    }));
  }
  if (details.length > 0) {
    return details.map(detail => ({
      routeCode: detail.routeCode ?? routeCode ?? '',
      originStop: resolve(detail.fromStationCode, detail.fromStationLatLong),
      destinationStop: resolve(detail.toStationCode, detail.toStationLatLong),
      lineColor: detail.color,
      platformNumber: detail.fromStationPlatformCode,
    }));
  }
  const resolveGivenFirst = resolver(given, quoted, resolveStationByCode);
  const stopAt = (code?: string) => resolveGivenFirst(code, { lat: 0, lon: 0 });
  const parts = partsOfKey(quote.routeGroupKey)?.map(([, route = '', from, to]) => ({
    routeCode: route,
    originStop: stopAt(from),
    destinationStop: stopAt(to),
  }));
  return parts ?? [{ routeCode: routeCode ?? '', originStop, destinationStop }];
}

/**
 * The lines of a metro or train quote, from whichever field describes
 * them: `frfsRouteDetails`, `routeDetails` or `routeGroupKey`.
 */
export const railRouteInfoFromFrfs = (ride: QuotedRide): LegRouteInfo[] =>
  segmentsOf(ride).map((segment, index) => ({
    ...segment,
    allAvailableRoutes: segment.routeCode ? [ride.routeNameOf?.(segment.routeCode) ?? segment.routeCode] : [],
    subOrder: index + 1,
  }));

function tierOf({ quote }: QuotedRide): LegServiceTier | undefined {
  const { priceWithCurrency: fare, quoteId, serviceTierType, serviceTierName = '' } = quote;
  return serviceTierType && { fare, quoteId, serviceTierDescription: '', serviceTierName, serviceTierType };
}

const extrasBy: Record<VehicleType, (ride: QuotedRide) => LegInfo['legExtraInfo']> = {
  METRO: ride => ({ tag: 'Metro', contents: { routeInfo: railRouteInfoFromFrfs(ride) } }),
  SUBWAY: ride => ({
    tag: 'Subway',
    contents: {
      routeInfo: railRouteInfoFromFrfs(ride),
      selectedServiceTier: tierOf(ride),
      ticketValidityHours: [],
    },
  }),
  BUS(ride) {
    const { quote, originStop, destinationStop, routeCode = '' } = ride;
    // The quote's own stops are those that the bus serves: on the right
    // side of the road, or near a stop that its route leaves out.
    const [first = originStop, last = destinationStop] =
      quote.stations.length > 1 ? [quote.stations[0], quote.stations.at(-1)] : [];
    return {
      tag: 'Bus',
      contents: {
        originStop: first,
        destinationStop: last,
        selectedServiceTier: tierOf(ride),
        routeCode,
        routeName: ride.routeNameOf?.(routeCode),
        alternateShortNames: [],
      },
    };
  },
};

/** A quote as the leg of a journey, so that one card and one map show both. */
export function frfsQuoteToPresenter(ride: QuotedRide): LegInfo {
  const { quoteId, priceWithCurrency, routeStations = [] } = ride.quote;
  const legExtraInfo = extrasBy[ride.vehicleType](ride);
  return {
    order: 0,
    travelMode: legExtraInfo.tag,
    legExtraInfo,
    journeyLegId: quoteId,
    bookingAllowed: true,
    bookingStatus: { tag: 'Initial', contents: 'BOOKING_PENDING' },
    estimatedMinFare: priceWithCurrency,
    estimatedDuration: routeStations.reduce((sum, { travelTime = 0 }) => sum + travelTime, 0) || undefined,
    merchantId: '',
    merchantOperatingCityId: '',
    personId: '',
    searchId: '',
    startTime: '',
  };
}

/** Where the rider changes: one station, or two with a walk between them. */
export const viaPointNameOf = (lines: readonly LegRouteInfo[]) =>
  lines
    .flatMap(({ destinationStop: off }, index) => {
      const on = lines[index + 1]?.originStop;
      return on ? [...new Set([off.name, on.name])] : [];
    })
    .filter(Boolean)
    .join(' - ');
