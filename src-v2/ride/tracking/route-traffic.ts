import type { RouteTrafficSegment } from '@/api/entities/rides/ride-search';
import type { FleetEngineRoute } from './fleet-engine/fleet-engine-slice';

const TRAFFIC_COLOR_SLOW = '#FFA500';
const TRAFFIC_COLOR_TRAFFIC_JAM = '#E53935';

/** Colours the vertices from `startIndex` up to, but not including, `endIndex`. */
export interface TrafficSpan {
  startIndex: number;
  endIndex: number;
  color: string;
}

const colorOf: Partial<Record<RouteTrafficSegment['speed'], string>> = {
  TrafficSlow: TRAFFIC_COLOR_SLOW,
  TrafficJam: TRAFFIC_COLOR_TRAFFIC_JAM,
};

/** Where the traffic is worth a colour. */
export const routeTrafficToSpans = (segments: readonly RouteTrafficSegment[] = []): TrafficSpan[] =>
  segments.flatMap(({ startIndex, endIndex, speed }) => {
    const color = colorOf[speed];
    return color ? [{ startIndex, endIndex, color }] : [];
  });

const speedOfType: Partial<Record<number, RouteTrafficSegment['speed']>> = {
  2: 'TrafficSlow',
  3: 'TrafficJam',
};

const fleetEngineTrafficToSpans = (traffic: FleetEngineRoute['traffic']) =>
  routeTrafficToSpans(
    traffic.map(({ speedType, ...span }) => ({ ...span, speed: speedOfType[speedType] ?? 'TrafficNormal' })),
  );

interface TrafficSources {
  /** Given only with Fleet Engine's own road: its indices fit no other. */
  fleetEngineTraffic?: FleetEngineRoute['traffic'];
  routeTrafficSegments?: readonly RouteTrafficSegment[];
  enableRouteTrafficColors: boolean;
}

export function selectTrafficSpans({
  fleetEngineTraffic,
  routeTrafficSegments,
  enableRouteTrafficColors,
}: TrafficSources) {
  if (fleetEngineTraffic) return fleetEngineTrafficToSpans(fleetEngineTraffic);
  return enableRouteTrafficColors ? routeTrafficToSpans(routeTrafficSegments) : [];
}

/** Spans refer to vertices by index, so a route with spans has to keep all of its vertices. */
export const shouldPreserveVertexIndices = (spans: readonly TrafficSpan[]) => spans.length > 0;

const within = (value: number, lowest: number, highest: number) => Math.min(Math.max(value, lowest), highest);

/** One colour for each vertex; nothing when the whole route has the same. */
export function buildTrafficStrokeColors(count: number, spans: readonly TrafficSpan[], defaultColor: string) {
  if (count <= 1 || spans.length === 0) return undefined;
  const colors = new Array<string>(count).fill(defaultColor);
  for (const { startIndex, endIndex, color } of spans) {
    const from = within(startIndex, 0, count - 1);
    colors.fill(color, from, within(endIndex, from, count - 1));
  }
  return colors;
}
