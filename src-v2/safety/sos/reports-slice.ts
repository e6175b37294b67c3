import { createSlice, type PayloadAction, type WithSlice } from '@reduxjs/toolkit';
import type { Sos } from '@/api/entities/rider/sos';
import { type AppState, addSlice } from '@/app/store/store';
import { type SosFlow, selectIsHelpComing, selectIsSosRunning, selectSos, sosActions } from './sos-slice';

/**
 * What the rider has raised beside the SOS that runs. Mostly it is what a tool has told the safety team: that
 * the rider called somebody, or recorded what happens. The backend keeps that as an SOS of its own, but it is
 * no alarm: it shares no position and tells no contact.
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
  /** An alarm whose contacts see where this phone is: it was about its rider. */
  isFollowed?: boolean;
  /** It has left the phone, so the backend may have it although no answer came. */
  wasSent?: boolean;
  /** When it left, as long as the backend may still be busy with it. */
  inWorkSince?: number;
  /** The rider is safe, or the ride is over: the next tool makes a new one. */
  isOver?: boolean;
  /** When the rider has said that they are safe. Until it `isClosed`, the backend has to hear of that. */
  safeAt?: number;
  /** Nothing of it is open at the backend. */
  isClosed?: boolean;
}

const KEPT_REPORTS = 20;
/** A report that is older than this belongs to another incident. */
export const INCIDENT_MS = 60 * 60_000;

const end = (reports: Report[]) => {
  for (const report of reports) report.isOver = true;
};

/** Drops unsent reports: an alarm tells the safety team more, and a rider who is safe needs none. */
const withdraw = (state: { list: Report[] }) => {
  state.list = state.list.filter(({ isUnsent, wasSent }) => !isUnsent || wasSent);
  for (const report of state.list) report.isUnsent = false;
};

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
    /**
     * The backend has closed the one with this id, or all but those of which it has yet
     * to hear that the rider is safe.
     */
    reportsClosed(state, { payload: closedId }: PayloadAction<string | undefined>) {
      for (const report of state.list)
        if (closedId ? report.sosId === closedId : report.sosId && !report.safeAt) report.isClosed = true;
    },
    /** The safety team has ended what these belong to. */
    incidentOver(state) {
      withdraw(state);
      end(state.list);
    },
    /**
     * The one way in which all ends that was raised until the rider said that they are safe. `payload` stands for
     * what only the backend may know: an SOS without an answer, a double, or one from the rider's other phone.
     */
    riderIsSafe(state, { payload }: PayloadAction<Report>) {
      state.list.push(payload);
      end(state.list.filter(({ wasAlarm }) => wasAlarm));
      for (const report of state.list) if (report.isOver && !report.isClosed) report.safeAt = payload.madeAt;
    },
    changeReport(state, { payload }: PayloadAction<Partial<Report> & { id: string }>) {
      Object.assign(state.list.find(({ id }) => id === payload.id) ?? {}, payload);
    },
  },
  extraReducers(builder) {
    const endReports = ({ list }: { list: Report[] }) => end(list.filter(report => !report.wasAlarm));
    builder
      .addCase(sosActions.sosRequested, withdraw)
      // The backend may hear late that they are safe. Whatever they report meanwhile isn't over by that.
      .addCase(sosActions.setSaidSafeAt, state => {
        withdraw(state);
        endReports(state);
      })
      .addCase(sosActions.resetSosState, endReports);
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
  selectReports(state).filter(({ sosId, safeAt, isClosed }) => !!sosId && !safeAt && !isClosed);

/**
 * The SOS that were raised about others before the one that runs, and go on until the
 * rider says that they are safe.
 */
export const selectEarlierAlarms = (state: AppState) =>
  selectReports(state).filter(({ wasAlarm, isOver, isClosed }) => wasAlarm && !isOver && !isClosed);

/** While another SOS of the rider runs, contacts may still look at the pages of these. */
export const selectFollowedAlarms = (state: AppState) =>
  selectReports(state).filter(({ isFollowed, isClosed }) => isFollowed && !isClosed);

/**
 * What has yet to be closed at the backend, since the rider is safe. While they need help again, nothing is
 * looked for: it could be the new SOS.
 */
export const selectToClose = (state: AppState) =>
  selectReports(state)
    .filter(({ safeAt, isClosed, sosId }) => safeAt && !isClosed && (sosId || !selectIsSosRunning(state)))
    .sort((one, other) => Number(!one.sosId) - Number(!other.sosId));

/** What the safety team has been told about this ride, or about the rider outside one. */
export const selectReport = (state: AppState, ofRide: string | undefined) =>
  selectReports(state).findLast(
    ({ rideId, sosId, isUnsent, isOver }) => rideId === ofRide && !isOver && (!!sosId || isUnsent),
  );

/** The SOS that a recording goes with: the alarm, else the report. */
export const selectSosIdFor = (state: AppState, rideId: string | undefined) =>
  selectIsHelpComing(state) ? selectSos(state).sosId : selectReport(state, rideId)?.sosId;

/** Whether the rider has called for help since they were safe. */
export const selectHasNewReport = (state: AppState) => selectReports(state).some(({ isOver }) => !isOver);

/** A report whose answer was lost has no id here, and is recognised by its flow and ride. */
const isSame = (report: Report, { id, flow, rideId }: Sos) =>
  report.sosId ? report.sosId === id : !report.isOver && report.flow === flow.tag && report.rideId === rideId;

/** Whether an SOS at the backend is a report. */
export const selectIsReport = (state: AppState, sos: Sos) =>
  sos.flow.tag === 'Police' ||
  sos.flow.tag === 'CustomerCare' ||
  selectReports(state).some(report => isSame(report, sos));

/** Whether an SOS at the backend is a report that the rider has made since they were safe. */
export const selectIsNewReport = (state: AppState, sos: Sos) =>
  selectReports(state).some(
    report => !report.isOver && (report.sosId || report.wasSent) && isSame(report, sos),
  );
