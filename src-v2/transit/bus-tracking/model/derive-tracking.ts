/*
 * Turns one serviceability answer and the rider's choices into the state of the tracking screen: a
 * model, a ui part, the next selection and, for premium pre-booking, its slots. readBuses comes
 * first: it resolves the rider's stops, filters live buses and timetable entries for them, and
 * works out how far a booked trip has come. deriveTracking builds the option lists from that, lets
 * nextSelection choose among them, and only then marks the chosen bus in each list. Nothing is
 * kept between calls: the previous selection and the current moment come in with the input, and
 * the new selection goes out with the result.
 */
import type { RouteServiceabilityResp } from '@/api/entities/transit/route-serviceability';
import type { LatLong } from '@/app/session/places';
import { distanceMetres } from '@/maps/geometry/spherical-geometry';
import type { ServiceabilityError } from '../../buses/serviceability/use-bus-tracking-serviceability';
import type { BusTrackingParams, TrackedStop } from '../../buses/tracking-params';
import { getSingleLegRoutes, mayBeBookedTrip, runningTripOf, stopsBefore } from './answer-routes';
import { bookedBusOptions } from './booked-option';
import {
  buildBusRoutesForBusRouteSearch,
  buildBusRoutesForStop,
  buildViewStateContent,
  markSelectedVehicle,
  optionsOf,
} from './bus-options';
import {
  type BusQuery,
  filterLiveVehicles,
  transformFilteredLiveVehiclesToLiveVehicles,
} from './live-vehicles';
import { type ChosenTrip, derivePremiumArrivals } from './premium-arrivals';
import type { FilteredLiveVehicle, RouteStop } from './records';
import {
  type FindStation,
  findStop,
  isPremiumPreBook,
  positionOf,
  resolveSelectedBusStops,
  resolveStops,
} from './rider-stops';
import { extractAndFilterSchedulesFromAlternateRoutes } from './schedules';
import { nextSelection, type Selection } from './selection';
import { getBusTripPhaseFlags, isRiding, NOT_BOOKED } from './trip-phase';
import { type BusTrackingViewState, getBusTrackingViewState } from './view-state';

interface TrackedRoute {
  routeCode?: string;
  shortName?: string;
  longName?: string;
  /**
   * Has to be in running order: filterLiveVehicles takes the element after the rider's stop as the
   * next one when it decides whether a bus is missed.
   */
  routeStops: readonly RouteStop[];
}

export interface TrackingInput {
  params: BusTrackingParams;
  /** The newest answer. While no other comes, its waits are counted on. */
  serviceabilityData?: RouteServiceabilityResp;
  /** That answer as it came. By default, `serviceabilityData` is. */
  reported?: Pick<BusQuery, 'answer' | 'now'>;
  serviceabilityError?: ServiceabilityError;
  route: TrackedRoute;
  /** The stops of the selected bus's route, which may be a similar one. */
  plottedStops: readonly RouteStop[];
  source?: TrackedStop;
  destination?: TrackedStop;
  selection: Selection;
  /**
   * Used for premium pre-booking only. If this trip is no longer among the slots, the next one of
   * the same day is taken, then the last of that day, then the default.
   */
  chosenTrip?: ChosenTrip;
  booking?: {
    isCheckedIn: boolean;
    hasToCheckIn?: boolean;
    hasArrived?: boolean;
    isOnPass?: boolean;
    isWithoutTicket?: boolean;
    serviceTierType?: string;
  };
  rider?: LatLong;
  spotBookingWindowSecs: number;
  findStation: FindStation;
  /** The moment for which its waits are true. */
  now: number;
}

/** Which buses of the answer matter to the rider, and how far a booked one has come. */
function readBuses({
  params,
  serviceabilityData: answer,
  route,
  booking,
  rider,
  now,
  reported = { answer, now },
  ...input
}: TrackingInput) {
  const { searchType = 'route', vehicleNumber, tripId } = params;
  const { routeStops } = route;
  const isBooked = params.trackingMode === 'PostBooking';
  // For a ticket the answer's effective stops are held back, so a new answer can't shift the stops
  // through them.
  const stops = resolveStops({
    ...input,
    routeStops,
    effective: isBooked ? undefined : answer?.effectiveStops,
  });
  // Without a ticket this is false, and spreading false adds nothing to the query. With a bus
  // number, filterLiveVehicles keeps that bus alone, even if it has no waits yet or is on an
  // upcoming trip; without one, the usual filter applies.
  const ticket = isBooked && { bookedVehicle: vehicleNumber, tripId, serviceTier: booking?.serviceTierType };
  const query: BusQuery = { answer, searchType, stops, routeStops, now, ...ticket };
  // Whoever has boarded another line's bus follows that, up to their stop. One that doesn't
  // call there tells them nothing.
  const callsAtDestination = ({ vehicle, ...own }: FilteredLiveVehicle) =>
    own.routeCode === route.routeCode || stopsBefore(vehicle, own.effectiveDestinationStopCode) >= 0;
  // Takes the query as an argument because it runs twice: for the counted-on answer, which fills
  // the lists, and for the reported one, which finds the booked bus.
  const busesIn = (asked: BusQuery) => {
    const found = filterLiveVehicles(asked);
    return ticket && vehicleNumber ? found.filter(callsAtDestination) : found;
  };
  const live = busesIn(query);
  // A bus in a jam that can't be heard of isn't where it would be by now.
  const bus = vehicleNumber ? busesIn({ ...query, ...reported })[0]?.vehicle : undefined;
  const isCheckedIn = !!booking?.isCheckedIn;
  // The reported answer goes with its own moment, not with the later one, so that trip and phase
  // describe the bus as it was last heard of.
  const trip = runningTripOf(reported.answer, bus, { ...params, isCheckedIn }, reported.now);
  const phase = isBooked
    ? getBusTripPhaseFlags({
        bus,
        trip,
        stops,
        routeStops,
        rider,
        now: reported.now,
        isCheckedIn,
        hasArrived: booking?.hasArrived,
        tripStartTime: params.tripStartTime,
      })
    : NOT_BOOKED;
  const schedules = extractAndFilterSchedulesFromAlternateRoutes(query);
  // A bus on another trip gets no card: its times are not the rider's.
  const content = buildViewStateContent(
    mayBeBookedTrip(trip) ? live : [],
    phase.bookedBusPassedSource ? [] : schedules,
    searchType === 'route' ? route.routeCode : undefined,
  );
  // The live buses and schedules go out whole, though the content may leave them out. A booked bus
  // that is on another trip thus has no card but still reaches the ui's live vehicles.
  return { searchType, isBooked, stops, live, schedules, phase, content };
}

/** Whoever is farther away doesn't come on foot, or not yet. */
const LONGEST_WALK_METRES = 3000;
const WALKED_METRES_PER_MINUTE = 66;

/**
 * Zero means that no walk is counted: the stop or the rider's place is unknown, or the distance is
 * over the limit. So 660 m gives 10 minutes, 3000 m about 45, and 3001 m gives 0.
 */
function walkMinutesTo(stop: { lat?: number; lon?: number } | undefined, rider: LatLong | undefined) {
  const at = positionOf(stop);
  const metres = at && rider ? distanceMetres(at, rider) : 0;
  return metres > LONGEST_WALK_METRES ? 0 : metres / WALKED_METRES_PER_MINUTE;
}

/** All that the tracking screen shows, from one answer and the rider's choices. */
export function deriveTracking(input: TrackingInput) {
  const { params, serviceabilityData, serviceabilityError, route, plottedStops, rider, now } = input;
  const { searchType, isBooked, stops, live, schedules, phase, content } = readBuses(input);
  const { routeCode = '', routeStops } = route;
  const isAtStop = searchType === 'station';
  const fromPremiumPreBook = isPremiumPreBook(params);
  const routeShortName =
    route.shortName ??
    getSingleLegRoutes(serviceabilityData).find(each => each.routeCode === routeCode)?.routeShortName ??
    '';
  const liveVehicles = transformFilteredLiveVehiclesToLiveVehicles(live, routeStops, now);

  // Premium pre-booking offers slots instead, so every option list stays empty there.
  const all = fromPremiumPreBook ? [] : optionsOf(content.finalList, now, isRiding(phase));
  const { currentRouteOptions, similarRouteOptions } = buildBusRoutesForBusRouteSearch(
    isAtStop ? [] : all,
    routeCode,
  );
  const booked = { params, route: { routeCode, routeShortName }, routeStops, stops, phase, rider, now };
  // With a bus on the ticket, all options are of that bus, whichever line it runs on.
  const ofBooked = params.vehicleNumber && !isAtStop ? all : currentRouteOptions;
  const ofRoute = isBooked ? bookedBusOptions(ofBooked, booked) : currentRouteOptions;
  const ofStop = isAtStop ? buildBusRoutesForStop(all) : [];
  const similarOptions = isBooked ? [] : similarRouteOptions;
  // Runs before the lists are marked, since the selection can change here. A ticket passes no
  // walking time, as its bus is already settled.
  const selection = nextSelection(input.selection, {
    options: isAtStop ? ofStop : ofRoute,
    similarOptions,
    liveVehicleIds: liveVehicles.map(bus => bus.id),
    staysOnRoute: isAtStop,
    walkMinutes: isBooked
      ? 0
      : walkMinutesTo(
          findStop(routeStops, stops.sourceCode) ?? input.findStation(stops.sourceCode ?? ''),
          rider,
        ),
  });

  // The source code has to follow the spread; ahead of it, an undefined one from the stops could
  // overwrite the fallback.
  const slotQuery = {
    serviceabilityData,
    currentSelectedRouteCode: routeCode,
    ...stops,
    sourceCode: stops.sourceCode ?? '',
  };
  const premium = fromPremiumPreBook
    ? derivePremiumArrivals(
        {
          ...slotQuery,
          spotBookingWindowSecs: input.spotBookingWindowSecs,
          filterVehicleNumber: params.vehicleNumber,
        },
        input.chosenTrip,
        routeStops,
        now,
      )
    : undefined;
  const slotsBus = premium?.ui.selectedSlotHasLive ? premium.selectedSlot?.vehicleNumber : undefined;
  // For premium the slot alone decides, even when its bus isn't live and the result is undefined.
  // Falling back to the selection would mark a bus that doesn't belong to the slot.
  const selectedVehicleId = premium ? slotsBus : selection.vehicleId;
  // A live entry wins over a timetable entry for the same bus.
  const selectedEntry =
    live.find(entry => entry.vehicle.number === selectedVehicleId) ??
    schedules.find(entry => entry.schedule.vehicleNumber === selectedVehicleId);
  const selectedBusStops = resolveSelectedBusStops(selectedEntry, stops, plottedStops, input.findStation);

  const lists = { serviceabilityData, filteredLiveVehicles: live, filteredSchedules: schedules };
  // The search type comes after the params because theirs may be unset, while this one has its
  // default.
  const viewState: BusTrackingViewState = fromPremiumPreBook
    ? 'premium_bus_pre_book_tracking'
    : getBusTrackingViewState({ ...params, ...lists, searchType, currentRouteCode: routeCode });
  const model = {
    ...phase,
    ...lists,
    viewState,
    searchType,
    serviceabilityError,
    fromPremiumPreBook,
    routeCode,
    routeShortName,
    routeStops,
    selectedBusStops,
    now,
    /** Nothing has been heard lately: the waits are counted on. */
    isSilent: !!input.reported && input.reported.now < now,
    trackingMode: params.trackingMode ?? 'PreBooking',
    hasReceivedInitialData: !!serviceabilityData && !!stops.sourceCode,
    viewStateContent: content,
    resolvedStops: stops,
    selectedBusRouteStops: plottedStops,
    routeLongName: route.longName,
    isPreBooked: !!params.tripId,
    tripStartTime: params.tripStartTime,
    vehicleTagNumber: params.vehicleTagNumber,
    bookedServiceTierType: input.booking?.serviceTierType,
    isOnPass: !!input.booking?.isOnPass,
    /** The journey was started without a ticket for this bus, or its ticket was cancelled or has run out. */
    isWithoutTicket: !!input.booking?.isWithoutTicket,
    hasToCheckIn: !!input.booking?.hasToCheckIn,
    fromJourneyInfoScreen: !!params.fromJourneyInfoScreen,
    isInline: params.isInline === true,
    journeyId: params.journeyId,
    legOrder: params.legOrder,
  };
  // The destination name is often the boarding stop's: on a route search, until the rider is on
  // board, the times are for the bus reaching them. Premium loading ends with an answer or an
  // error, whichever comes first.
  const ui = {
    ...premium?.ui,
    liveVehicles,
    selectedVehicleId,
    isSelectedOptionScheduled: !premium && !!selection.isScheduled && !phase.isPremiumPreviousTrip,
    sourceStopCode: stops.sourceCode ?? '',
    sourceStopName: stops.sourceName ?? '',
    /** The stop that the sheet's times are for. */
    destinationStopName:
      (isAtStop || premium || isRiding(phase) ? stops.destinationName : stops.sourceName) ?? '',
    busStopOptions: markSelectedVehicle(ofRoute, selectedVehicleId),
    similarBusStopOptions: markSelectedVehicle(similarOptions, selectedVehicleId),
    busRoutes: markSelectedVehicle(ofStop, selectedVehicleId),
    googleMapsButtonProps: {
      userLocation: rider,
      nearestBusStop: isRiding(phase) ? undefined : positionOf(selectedBusStops.source),
    },
    isPremiumLoading: fromPremiumPreBook && !serviceabilityData && !serviceabilityError,
    isRescheduleMode: fromPremiumPreBook && !!params.journeyId,
  };
  return { model, ui, selection, premium };
}

/**
 * Inferred from the returned object, so a field added there shows up here without a second
 * declaration.
 */
export type Tracking = ReturnType<typeof deriveTracking>;
export type BusTrackingModel = Tracking['model'];
