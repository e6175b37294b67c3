import { createSlice, type PayloadAction, type WithSlice } from '@reduxjs/toolkit';
import type { Sos } from '@/api/entities/rider/sos';
import { type AppState, addSlice } from '@/app/store/store';
import { type SosFlow, selectSos, sosActions } from './sos-slice';

/**
 * What a tool has told the safety team: that the rider called somebody, or recorded what happens. The backend keeps it
 * as an SOS of its own, but it is no alarm: it shares no position and tells no contact.
 */
export interface Report {
  id: string;
  madeAt: number;
  flow: SosFlow;
  rideId?: string;
  /** The backend's id for it. */
  sosId?: string;
  isUnsent?: boolean;
  /** An alarm, until the rider has said that it is about another ride. */
  wasAlarm?: boolean;
  /** It has left the phone, so the backend may have it although no answer came. */
  wasSent?: boolean;
  /** The rider is safe, or the ride is over: the next tool makes a new one. */
  isOver?: boolean;
  /** Nothing of it is open at the backend, or it is being closed there. */
  isClosed?: boolean;
}

const KEPT_REPORTS = 20;
/** A report that is older than this belongs to another incident. */
export const INCIDENT_MS = 60 * 60_000;

const reportsSlice = createSlice({
  name: 'sosReports',
  initialState: { list: [] as Report[] },
  reducers: {
    reportMade(state, { payload }: PayloadAction<Report>) {
      if (payload.sosId && state.list.some(({ sosId }) => sosId === payload.sosId)) return;
      state.list = [...state.list, payload].slice(-KEPT_REPORTS);
    },
    forgetReport(state, { payload }: PayloadAction<string>) {
      state.list = state.list.filter(({ id }) => id !== payload);
    },
    /** The rider has said that they are safe, or the safety team has closed them. */
    reportsClosed(state) {
      for (const report of state.list) if (!report.isUnsent) report.isClosed = true;
    },
    changeReport(state, { payload }: PayloadAction<Partial<Report> & { id: string }>) {
      Object.assign(state.list.find(({ id }) => id === payload.id) ?? {}, payload);
    },
  },
  extraReducers(builder) {
    const end = (state: { list: Report[] }) => {
      for (const report of state.list) report.isOver = true;
    };
    // Drops unsent reports: an alarm tells the safety team more, and a rider who is safe needs none.
    const withdraw = (state: { list: Report[] }) => {
      state.list = state.list.filter(({ isUnsent, wasSent }) => !isUnsent || wasSent);
      for (const report of state.list) report.isUnsent = false;
    };
    builder
      .addCase(sosActions.sosRequested, withdraw)
      .addCase(sosActions.sosEnded, state => {
        withdraw(state);
        end(state);
      })
      .addCase(sosActions.resetSosState, end);
  },
});

declare module '@/app/store/store' {
  interface AppState extends WithSlice<typeof reportsSlice> {}
}
addSlice(reportsSlice, { saved: { version: 1, fields: ['list'] }, vital: 'all' });

export const reportActions = reportsSlice.actions;

export const selectReports = (state: AppState) => state.sosReports.list;

export const selectUnsentReport = (state: AppState) => selectReports(state).find(({ isUnsent }) => isUnsent);

/** Until these are closed, the safety team and whoever follows the rider see somebody who needs help. */
export const selectOpenReports = (state: AppState) =>
  selectReports(state).filter(({ sosId, isClosed }) => !!sosId && !isClosed);

/** What the safety team has been told about this ride, or about the rider outside one. */
export const selectReport = (state: AppState, ofRide: string | undefined) =>
  selectReports(state).findLast(
    ({ rideId, sosId, isUnsent, isOver }) => rideId === ofRide && !isOver && (!!sosId || isUnsent),
  );

/** The SOS that a recording goes with: the alarm, else the report. */
export const selectSosIdFor = (state: AppState, rideId: string | undefined) => {
  const { sosId, unsent } = selectSos(state);
  return sosId ?? (unsent ? undefined : selectReport(state, rideId)?.sosId);
};

/**
 * Whether an SOS at the backend is a report. A report whose answer was lost has no id here, and is recognised
 * by its flow and ride.
 */
export const selectIsReport = (state: AppState, { id, flow, rideId }: Sos) =>
  flow.tag === 'Police' ||
  flow.tag === 'CustomerCare' ||
  selectReports(state).some(report =>
    report.sosId
      ? report.sosId === id
      : !report.isOver && report.flow === flow.tag && report.rideId === rideId,
  );
