import type { NearbyBusArrival } from './arrivals';

/** The buses that call at one side of the road. */
export interface StopDirectionGroup {
  stopCode: string;
  towards: string;
  buses: NearbyBusArrival[];
  /** Every route ends here, and starts across the road. */
  isTerminus?: boolean;
}

/** A group as a list shows it: a long one is cut until the rider expands it. */
export interface StopDirectionSection {
  stopCode: string;
  towards: string;
  routes: NearbyBusArrival[];
  routeCount: number;
  hiddenRouteCount: number;
  canCollapse: boolean;
}

function groupsInSelection(groups: readonly StopDirectionGroup[], stopCode: string | undefined) {
  const chosen = groups.filter(group => group.stopCode === stopCode);
  return chosen.length > 0 ? chosen : groups;
}

export const toStopDirectionSections = (
  groups: readonly StopDirectionGroup[],
  {
    selectedStopCode,
    expandedStopCodes,
    maxVisibleRoutes,
  }: { selectedStopCode?: string; expandedStopCodes: ReadonlySet<string>; maxVisibleRoutes: number },
): StopDirectionSection[] =>
  groupsInSelection(groups, selectedStopCode).map(({ stopCode, towards, buses }) => {
    const isExpanded = expandedStopCodes.has(stopCode);
    const routes = isExpanded ? buses : buses.slice(0, maxVisibleRoutes);
    return {
      stopCode,
      towards,
      routes,
      routeCount: buses.length,
      hiddenRouteCount: buses.length - routes.length,
      canCollapse: isExpanded && buses.length > maxVisibleRoutes,
    };
  });
