import { weakMapMemoize } from '@reduxjs/toolkit';
import { useSelector } from 'react-redux';
import type { AppState } from '@/app/store/store';
import { selectNewFeatureFlags } from '@/config/selectors';
import { stopsAhead } from '../../network/route-stops';
import { computeFilteredRouteSections } from '../station-sections';
import { type BusOtpRecord, boardingStopOf, stopsOfRecord } from './bus-otp-slice';

const nothingKnown: BusOtpRecord = { currentRouteIndex: 0 };

const selectBusOtpRecord = (state: AppState, otp: string): BusOtpRecord => state.busOtp[otp] ?? nothingKnown;

/** The stops up to the one after the rider's, so that a rider who boards one stop late finds it listed. */
const upToNext = <T extends { code: string }>(stops: readonly T[], stop: T) => {
  const at = stops.findIndex(({ code }) => code === stop.code);
  return stops.slice(0, at < stops.length - 2 ? at + 2 : at + 1);
};

/** All that the stop pickers show of a bus. */
const boardingViewOf = weakMapMemoize((record: BusOtpRecord, enableSourceStopsSlicing: boolean) => {
  const { data, currentRouteIndex, position, destinationStation } = record;
  const sortedStations = stopsOfRecord(record);
  const sourceStation = boardingStopOf(record, sortedStations);
  const eligiblePassIds = data?.eligiblePassIds ?? [];
  return {
    routes: data?.routes ?? [],
    currentRouteIndex,
    detectedRoute: data?.routes[currentRouteIndex],
    /** In the order of travel. */
    sortedStations,
    sourceStation,
    destinationStation,
    sourceStopsList:
      enableSourceStopsSlicing && sourceStation ? upToNext(sortedStations, sourceStation) : sortedStations,
    destinationStopsList: stopsAhead(sortedStations, sourceStation),
    /** For each route of the bus, the stops ahead of the rider. */
    filteredRouteSections: data ? computeFilteredRouteSections(data, sourceStation, position) : [],
    eligiblePassIds,
    isTouristBus: eligiblePassIds.length > 0,
  };
});
export type BoardingView = ReturnType<typeof boardingViewOf>;

export const selectBoardingView = (state: AppState, otp: string): BoardingView =>
  boardingViewOf(selectBusOtpRecord(state, otp), selectNewFeatureFlags(state).enableSourceStopsSlicing);

/** What is known of the bus with this code. The empty text stands for a route chosen by name. */
export const useBoardingView = (otp: string) =>
  useSelector((state: AppState) => selectBoardingView(state, otp));
