import type { LegInfo } from '@/api/entities/transit/journeys';
import type { FRFSStationAPI } from '@/api/entities/transit/transit-stops';
import { getPlaceArea } from '@/places/addresses/location-transforms';

/** How a stop is called. */
export const getLocationForFrfs = ({ name, address, code }: FRFSStationAPI) => name || address || code;

/** Where a leg of a journey begins or ends, in a word. Several lines make one leg: it ends where the last one does. */
export function getTransitLocation(leg: Pick<LegInfo, 'legExtraInfo'> | null | undefined, isOrigin: boolean) {
  const info = leg?.legExtraInfo;
  switch (info?.tag) {
    case 'Taxi':
    case 'Walk':
      return getPlaceArea((isOrigin ? info.contents.origin : info.contents.destination).address);
    case 'Bus':
      return getLocationForFrfs(isOrigin ? info.contents.originStop : info.contents.destinationStop);
    case 'Metro':
    case 'Subway': {
      const { routeInfo } = info.contents;
      const stop = isOrigin ? routeInfo[0]?.originStop : routeInfo.at(-1)?.destinationStop;
      return stop ? getLocationForFrfs(stop) : '';
    }
    default:
      return '';
  }
}
