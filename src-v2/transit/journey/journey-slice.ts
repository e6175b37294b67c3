/*
 * Keeps the journeys in the store, one record for each id, and saves the newest of them across
 * restarts. An answer of the backend replaces the journey's description and its legs, while
 * reports about single lines go into maps by leg order and then line order. Smaller changes, such
 * as a booking status or a loading mark, are written straight into the record, as Immer allows.
 * Actions that remove records or may have to be ignored are created apart and handled in
 * extraReducers.
 */
import { createAction } from '@reduxjs/toolkit';
import { list } from '@/api/codec/lists';
import type { RateMultiModelTravelModes } from '@/api/entities/transit/journey-feedback';
import type { VehiclePosition } from '@/api/entities/transit/journey-status';
import {
  decodeLegInfo,
  type JourneyBookingStatus,
  type JourneyInfoResp,
} from '@/api/entities/transit/journeys';
import type { FRFSStationAPI } from '@/api/entities/transit/transit-stops';
import { clearAllUserData } from '@/app/session/clear-all-user-data';
import type { LatLong } from '@/app/session/places';
import { changeRecord, createKeyedSlice, type Id, type Records, storing } from '@/app/store/keyed-slice';
import { addSlice } from '@/app/store/store';
import { sortLegs, splitConnectedLeg, withNumberedLines } from '../legs/connected-legs';
import type { LegOrder } from '../legs/leg-order';
import { type CancellationEvent, cancellationFlowReducer } from './cancellation-flow';
import { type ByLine, blankJourney, type JourneyRecord } from './journey-record';

const SAVED_JOURNEYS = 10;

interface Line {
  legOrder: number;
  subLegOrder?: number;
}
type LineVehicles = Line & { vehiclePositions: VehiclePosition[] };
type LineDistance = Line & { distance: number };
type LineRoute = Partial<Line> & { stops?: FRFSStationAPI[]; wayPoints?: LatLong[] };

function put<T>(map: ByLine<T>, { legOrder, subLegOrder = 1 }: Line, value: T) {
  map[legOrder] = { ...map[legOrder], [subLegOrder]: value };
}

const setMetroAndBusStations = createAction<{ id: Id; payload: LineRoute }>('journey/setMetroAndBusStations');
const clearJourneyData = createAction<{ id: Id }>('journey/clearJourneyData');
const clearAllJourneyState = createAction('journey/clearAllJourneyState');

const store = storing<JourneyRecord>();

const journeySlice = createKeyedSlice({
  name: 'journey',
  blank: blankJourney,
  changes: {
    /** Takes over a journey as the backend tells it. What was learned on the way stays. */
    setJourneyResp(journey: JourneyRecord, answer: JourneyInfoResp) {
      // Each field is assigned even when the answer lacks it, so that no value of an earlier
      // answer lingers.
      journey.journeyId = answer.journeyId;
      journey.status = answer.journeyStatus;
      journey.createdAt = answer.createdAt ?? '';
      journey.startTime = answer.startTime;
      journey.estimatedMinFare = answer.estimatedMinFare ?? null;
      journey.estimatedMaxFare = answer.estimatedMaxFare ?? null;
      journey.estimatedDistance = answer.estimatedDistance.value;
      journey.estimatedDistanceUnit = answer.estimatedDistance.unit;
      journey.estimatedDuration = answer.estimatedDuration ?? null;
      journey.unifiedQRV2 = answer.unifiedQRV2;
      journey.paymentOrderShortId = answer.paymentOrderShortId;
      journey.merchantOperatingCityName = answer.merchantOperatingCityName;
      journey.offer = answer.offer;
      // The marks hold only since the last description, and this is a new one.
      journey.askedRides = undefined;
      // The lines get their numbers while they still stand together in their leg. Splitting comes
      // last and may turn one leg into several entries with the same order.
      journey.legs = sortLegs(answer.legs).map(withNumberedLines).flatMap(splitConnectedLeg);
    },
    // No screen reads what the next four, `setMetroAndBusStations` and `setRouteDetails` store: the live
    // journey keeps its own report of the vehicles, and tickets look their route up.
    updateVehiclePosition(journey, lines: readonly LineVehicles[]) {
      // Starts from an empty map, so a line missing from the latest report loses its vehicles.
      journey.vehiclePositions = {};
      for (const line of lines) put(journey.vehiclePositions, line, line.vehiclePositions);
    },
    updateNextStops(journey, lines: readonly LineVehicles[]) {
      journey.nextStops = {};
      for (const line of lines) {
        // Only the first vehicle's first upcoming stop counts. A line without one gets no entry.
        const nextStopCode = line.vehiclePositions[0]?.upcomingStops[0]?.stopCode;
        if (nextStopCode) put(journey.nextStops, line, { nextStopCode });
      }
    },
    setLegDistances(journey, lines: readonly LineDistance[]) {
      // Unlike the vehicle positions, distances add up over reports: a line that isn't in this one
      // keeps its last value.
      for (const line of lines) put(journey.distances, line, line.distance);
    },
    setInitialLegDistances(journey, lines: readonly LineDistance[]) {
      for (const line of lines) put(journey.initialDistances, line, line.distance);
    },
    setBusFleetNumber(journey, { legOrder, fleetNumber }: { legOrder: number; fleetNumber: string }) {
      // Goes through all legs without stopping at the first match, since the entries of a split
      // leg share their order.
      for (const { order, legExtraInfo: info } of journey.legs) {
        if (order === legOrder && info.tag === 'Bus') info.contents.fleetNo = fleetNumber;
      }
    },
    setLegBookingStatus(journey, change: { legOrder: number; bookingStatus: JourneyBookingStatus }) {
      for (const leg of journey.legs) {
        if (leg.order === change.legOrder) leg.bookingStatus = change.bookingStatus;
      }
    },
    /** Without a fare, none was asked. */
    setAskedRide(journey, { order, quoteId }: { order: number; quoteId?: string }) {
      // The order is entered even without a quoteId, with undefined as its value, which overwrites
      // an earlier fare.
      journey.askedRides = { ...journey.askedRides, [order]: quoteId };
    },
    setLegIsLoading(journey, { legOrder, journeyRefresh }: { legOrder: LegOrder; journeyRefresh?: boolean }) {
      journey.legLoadingStatus[legOrder] = true;
      // The flag is only ever raised here, so a change that asks for no refresh can't cancel one
      // that is still due.
      if (journeyRefresh) journey.journeyRefresh = true;
    },
    clearLegIsLoading(journey, legOrder: LegOrder) {
      // The record's type allows only true, so a leg that has finished loading has no key at all.
      delete journey.legLoadingStatus[legOrder];
    },
    setSubAutoJourneyFeedBack(journey, rated: RateMultiModelTravelModes) {
      // A new rating takes the place of the leg's earlier one and moves to the end: with legs 1
      // and 2 rated, rating leg 1 again leaves 2, 1.
      const others = journey.journeyFeedBack?.rateTravelMode.filter(leg => leg.legOrder !== rated.legOrder);
      journey.journeyFeedBack = { ...journey.journeyFeedBack, rateTravelMode: [...(others ?? []), rated] };
    },
    dispatchCancellationEvent({ cancellationFlow: flow }, event: CancellationEvent) {
      // Only the step moves on; the flow's isLoading and error stay as they were.
      flow.state = cancellationFlowReducer(flow.state, event);
    },
    clearJourneyReschedule(journey, _: void) {
      journey.rescheduleContext = undefined;
    },
    startJourneyReschedule: store('rescheduleContext'),
    setMovedTo: store('movedTo'),
    setJourneyFeedBack: store('journeyFeedBack'),
    setJourneyRefreshFlag: store('journeyRefresh'),
    setRouteDetails: store('routeDetails'),
  },
  extraReducers: builder =>
    builder
      .addCase(setMetroAndBusStations, (journeys, { payload: { id, payload } }) => {
        const { legOrder, subLegOrder, stops, wayPoints } = payload;
        // Compares with undefined because 0 would be a valid order. An incomplete route returns
        // before changeRecord, so it leaves the journeys untouched.
        if (legOrder === undefined || !stops || !wayPoints) return;
        changeRecord(journeys, id, blankJourney, journey =>
          put(journey.metroAndBusStation, { legOrder, subLegOrder }, { stops, wayPoints }),
        );
      })
      .addCase(clearJourneyData, (journeys, { payload: { id } }) => {
        // Removes the whole record, not just its contents, so selectJourneyWithId gives undefined
        // afterwards.
        delete journeys[id ?? ''];
      })
      .addCase(clearAllUserData, () => ({}))
      .addCase(clearAllJourneyState, () => ({})),
});

/**
 * Adds the journeys to the type of the app's state, so selectors can read state.journey wherever
 * this module is part of the program.
 */
declare module '@/app/store/store' {
  interface AppState {
    journey: Records<JourneyRecord>;
  }
}
// Runs when the module loads, which is why the selectors import it for its effect alone. Saved
// legs pass through decodeLegInfo when they are read back.
addSlice(journeySlice, {
  saved: {
    version: 1,
    newest: SAVED_JOURNEYS,
    atOnce: ['rescheduleContext'],
    // A change of a leg ends with the app, so after a restart nothing would remove its loading mark.
    leftOut: ['legLoadingStatus'],
    decoders: { legs: list(decodeLegInfo) },
  },
  vital: 'all',
});

/**
 * Puts the actions created apart beside the slice's own, so callers dispatch both kinds from one
 * object.
 */
export const journeyActions = {
  ...journeySlice.actions,
  setMetroAndBusStations,
  clearJourneyData,
  clearAllJourneyState,
};
