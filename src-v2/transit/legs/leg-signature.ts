import type { JourneyInfoResp, LegInfo } from '@/api/entities/transit/journeys';
import { legEnds, legLines } from './leg-ends';

/** Stays the same while a leg goes the same way by the same vehicle, whatever its times. */
export function getLegSignature(leg: LegInfo) {
  const info = leg.legExtraInfo;
  const { origin, destination } = legEnds(leg);
  const routes = info.tag === 'Bus' ? info.contents.routeCode : legLines(leg)?.map(line => line.routeCode);
  return JSON.stringify([
    leg.order,
    leg.travelMode,
    origin?.point,
    destination?.point,
    routes,
    tierNameOf(leg),
  ]);
}

export const getJourneySignature = ({ legs }: Pick<JourneyInfoResp, 'legs'>) =>
  legs.map(getLegSignature).join();

/** "Auto", "AC bus", "First class". */
export function tierNameOf({ legExtraInfo: info }: LegInfo) {
  if (info.tag === 'Taxi') return info.contents.serviceTierName;
  return info.tag === 'Bus' || info.tag === 'Subway'
    ? info.contents.selectedServiceTier?.serviceTierName
    : undefined;
}
