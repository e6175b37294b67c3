import { isUpcoming } from './bus-options';
import type { BusStopOption } from './records';

/** The selected bus, and what is remembered of it from the answer before. */
export interface Selection {
  vehicleId?: string;
  /** The route that the map draws: that of the bus. */
  plottedRouteCode?: string;
  isScheduled?: boolean;
  /** The rider chose it, so it stays selected even if it had passed by then. */
  isRidersChoice?: boolean;
  wasUpcoming?: boolean;
}

const selectionOf = (option: BusStopOption, isRidersChoice?: boolean): Selection => ({
  vehicleId: option.vehicleId,
  plottedRouteCode: option.routeCode,
  isScheduled: option.isScheduled,
  wasUpcoming: isUpcoming(option),
  isRidersChoice,
});

const isSame = (a: Selection, b: Selection) =>
  a.vehicleId === b.vehicleId &&
  a.plottedRouteCode === b.plottedRouteCode &&
  a.isScheduled === b.isScheduled &&
  a.wasUpcoming === b.wasUpcoming;

interface Offered {
  /** The buses of the current route, or the next bus of each route through the stop. */
  options: readonly BusStopOption[];
  /** Buses of similar routes. The rider can select one of them; the app never does so by itself. */
  similarOptions: readonly BusStopOption[];
  liveVehicleIds: readonly string[];
  /** True in a stop search, where a bus that has gone is replaced by the next one of the same route. */
  staysOnRoute: boolean;
  /** How long the rider still walks to the stop. */
  walkMinutes: number;
}

/** By so much a rider can hurry, and a bus be late. */
const SPARE_MINUTES = 2;

/**
 * The selection after an answer: the next bus that the rider can catch, once the selected one has
 * passed. The same if unchanged.
 */
export function nextSelection(
  selection: Selection,
  { options, similarOptions, liveVehicleIds, staysOnRoute, walkMinutes }: Offered,
): Selection {
  const selected = [...options, ...similarOptions].find(option => option.vehicleId === selection.vehicleId);
  const leavesTooSoon = ({ minsToReachStop = Number.POSITIVE_INFINITY }: BusStopOption) =>
    minsToReachStop + SPARE_MINUTES < walkMinutes;
  const upcoming = options.filter(isUpcoming);
  const inTime = upcoming.filter(option => !leavesTooSoon(option));
  const offered = inTime.length > 0 ? inTime : upcoming;
  const next =
    (staysOnRoute && offered.find(option => option.routeCode === selection.plottedRouteCode)) || offered[0];
  const [kept, movedOn] = [
    selected && selectionOf(selected, selection.isRidersChoice),
    next && selectionOf(next),
  ];
  const isStillLive = !staysOnRoute && liveVehicleIds.includes(selection.vehicleId ?? '');

  const rules: [applies: unknown, outcome: Selection | undefined][] = [
    // A failed call must not cost the rider their choice.
    [options.length + similarOptions.length === 0, selection],
    [!selected && isStillLive && selection.isRidersChoice, selection],
    [!selected, movedOn ?? (options.length > 0 ? selectionOf(options.at(-1) as BusStopOption) : {})],
    // Where the rider is may be known only after the first answer.
    [!selection.isRidersChoice && selected && inTime.length > 0 && leavesTooSoon(selected), movedOn],
    // A bus that is coming stays selected, unless the app selected it only because none was coming.
    [kept?.wasUpcoming && (selection.isRidersChoice || selection.wasUpcoming !== false), kept],
    [selection.wasUpcoming || !selection.isRidersChoice, movedOn],
  ];
  const outcome = rules.find(([applies]) => applies)?.[1] ?? kept ?? selection;
  return isSame(outcome, selection) ? selection : outcome;
}
