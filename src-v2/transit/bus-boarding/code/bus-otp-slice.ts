import { createSlice, type PayloadAction, type WithSlice } from '@reduxjs/toolkit';
import type { PublicTransportData, TransportStation } from '@/api/entities/transit/public-transport-data';
import type { LatLong } from '@/app/session/places';
import { type AppState, addSlice } from '@/app/store/store';
import { findNearestStationForBusOtp, getUniqueStations, stopsOfRoute } from '../../network/route-stops';

/** What is known and chosen for one bus code. What follows from it is in `boarding-view.ts`. */
export interface BusOtpRecord {
  data?: PublicTransportData;
  lastFetched?: number;
  currentRouteIndex: number;
  /** Where the rider is. It may come after the stops are shown. */
  position?: LatLong;
  /** Where the rider says that they board; else it is the stop nearest to them. */
  sourceStation?: TransportStation;
  destinationStation?: TransportStation;
}

type For<T> = PayloadAction<{ otp: string; payload: T }>;

/** A route chosen by name has no code: its record stands under the empty text. */
type Records = Record<string, BusOtpRecord>;

function recordOf(records: Records, otp: string) {
  records[otp] ??= { currentRouteIndex: 0 };
  return records[otp];
}

const uniqueBy = <T extends { code: string }>(things: readonly T[]) =>
  things.filter((thing, index) => things.findIndex(({ code }) => code === thing.code) === index);

export const stopsOfRecord = ({ data, currentRouteIndex }: BusOtpRecord) =>
  data ? stopsOfRoute(data, data.routes[currentRouteIndex]) : [];

/** Where the rider boards: the stop they chose, else the one that they are at. */
export const boardingStopOf = (record: BusOtpRecord, stops = stopsOfRecord(record)) =>
  record.sourceStation ?? findNearestStationForBusOtp(stops, record.position);

/**
 * Keeps a chosen stop only while the route serves it, and a destination only ahead of where the rider boards.
 */
function dropUnserved(record: BusOtpRecord) {
  const stops = stopsOfRecord(record);
  const indexOf = (stop: TransportStation | undefined) => stops.findIndex(({ code }) => code === stop?.code);
  if (indexOf(record.sourceStation) < 0) record.sourceStation = undefined;
  if (indexOf(record.destinationStation) <= indexOf(boardingStopOf(record, stops)))
    record.destinationStation = undefined;
}

function showRoute(record: BusOtpRecord | undefined, index: number) {
  if (!record?.data?.routes[index]) return;
  record.currentRouteIndex = index;
  dropUnserved(record);
}

const busOtpSlice = createSlice({
  name: 'busOtp',
  initialState: {} as Records,
  reducers: {
    /** Takes over what the backend knows of a bus, or a single route. Its first route is shown. */
    setBusOtpData: {
      prepare: (bus: { otp: string; payload: PublicTransportData }) => ({
        payload: { ...bus, now: Date.now() },
      }),
      reducer(
        records,
        { payload }: PayloadAction<{ otp: string; payload: PublicTransportData; now: number }>,
      ) {
        const { otp, payload: data, now } = payload;
        const record = recordOf(records, otp);
        // A bus that is met again moves to the end, among those that are saved.
        delete records[otp];
        records[otp] = record;
        record.data = { ...data, routes: uniqueBy(data.routes), stations: getUniqueStations(data.stations) };
        record.lastFetched = now;
        record.currentRouteIndex = 0;
        dropUnserved(record);
      },
    },
    setRiderPosition(records, { payload: { otp, payload } }: For<LatLong | undefined>) {
      const record = recordOf(records, otp);
      record.position = payload;
      dropUnserved(record);
    },
    /** Shows the next route: with two, the other direction. With more, the second one follows the last. */
    switchRouteIndex(records, { payload: otp }: PayloadAction<string>) {
      const record = records[otp];
      const last = (record?.data?.routes.length ?? 0) - 1;
      const next = (record?.currentRouteIndex ?? 0) + 1;
      showRoute(record, next <= last ? next : Number(last > 1));
    },
    selectRouteByIndex(records, { payload: { otp, payload: index } }: For<number>) {
      showRoute(records[otp], index);
    },
    updateSourceStation(records, { payload: { otp, payload } }: For<TransportStation | undefined>) {
      const record = recordOf(records, otp);
      record.sourceStation = payload;
      if (payload) dropUnserved(record);
    },
    updateDestinationStation(records, { payload: { otp, payload } }: For<TransportStation | undefined>) {
      recordOf(records, otp).destinationStation = payload;
    },
    /**
     * The rider has bought their ticket, or left without one: the same code begins
     * another ride. The bus stays known.
     */
    forgetRide(records, { payload: otp }: PayloadAction<string>) {
      const { data, lastFetched } = records[otp] ?? {};
      if (data) records[otp] = { data, lastFetched, currentRouteIndex: 0 };
    },
    resetState: () => ({}),
  },
});

declare module '@/app/store/store' {
  interface AppState extends WithSlice<typeof busOtpSlice> {}
}
const SAVED_BUSES = 3;
// The phone may end the app while the rider pays in that of their bank.
addSlice(busOtpSlice, {
  saved: {
    version: 1,
    newest: SAVED_BUSES,
    fields: ['data', 'lastFetched', 'currentRouteIndex'],
  },
});

/** A ticket is bought and activated within this time after the rider has entered the code of their bus. */
const STILL_ON_BUS_MS = 30 * 60_000;

/**
 * Whether a bus was found so lately that what is known of it holds. The next day it may run on another route.
 */
export const isFoundLately = ({ data, lastFetched = 0 }: Partial<BusOtpRecord> = {}) =>
  !!data && Date.now() - lastFetched < STILL_ON_BUS_MS;

/** The bus that the rider is probably on: its code was entered last, and it runs on that route. */
export function selectBusOnRoute({ busOtp }: AppState, routeCode: string | undefined) {
  const runsThere = ({ data }: BusOtpRecord) =>
    !!data?.routes.some(({ code }) => code === routeCode) && data.routes[0]?.reverseRoute !== routeCode;
  const [newest] = Object.entries(busOtp)
    .filter(([otp]) => otp)
    .sort(([, a], [, b]) => (b.lastFetched ?? 0) - (a.lastFetched ?? 0));
  return newest && runsThere(newest[1]) && isFoundLately(newest[1]) ? newest[0] : undefined;
}

export const busOtpActions = busOtpSlice.actions;
