import { createSlice, type PayloadAction, type WithSlice } from '@reduxjs/toolkit';
import { type AppState, addSlice } from '@/app/store/store';
import type { BusTrackingIntent } from '../flow/intents';
import type { BusTrackingUi } from '../flow/rider-choices';
import type { BusTrackingModel } from '../model/derive-tracking';

/**
 * A class, so that the store keeps it by reference and never walks through an answer's thousands of stops.
 */
export class BusTrackingSnapshotRef {
  readonly model: BusTrackingModel;
  readonly ui: BusTrackingUi;

  constructor(model: BusTrackingModel, ui: BusTrackingUi) {
    this.model = model;
    this.ui = ui;
  }
}

interface Session {
  snapshot?: BusTrackingSnapshotRef;
  /** Not handled yet, the oldest first. */
  intents: BusTrackingIntent[];
  showRouteView: boolean;
}

const initialState = { byInstance: {} as Record<string, Session | undefined> };

/** A reducer that does nothing for a screen that has closed. */
const inSession =
  <Payload>(change: (session: Session, payload: Payload) => unknown) =>
  (state: typeof initialState, { payload }: PayloadAction<Payload & { instanceId: string }>) => {
    const session = state.byInstance[payload.instanceId];
    if (session) change(session, payload);
  };

/** For each open tracking screen: what its flow publishes for the sheets, and what they request of it. */
const busTrackingSessionSlice = createSlice({
  name: 'busTrackingSession',
  initialState,
  reducers: {
    busTrackingSessionStarted(state, { payload }: PayloadAction<{ instanceId: string }>) {
      state.byInstance[payload.instanceId] = { intents: [], showRouteView: false };
    },
    busTrackingSessionEnded(state, { payload }: PayloadAction<{ instanceId: string }>) {
      delete state.byInstance[payload.instanceId];
    },
    busTrackingSnapshotPublished: inSession<{ snapshot: BusTrackingSnapshotRef }>((session, { snapshot }) =>
      Object.assign(session, { snapshot }),
    ),
    busTrackingIntentRequested: inSession<{ intent: BusTrackingIntent }>((session, { intent }) =>
      session.intents.push(intent),
    ),
    // By count, which keeps what was requested in the meantime.
    busTrackingIntentsConsumed: inSession<{ count: number }>((session, { count }) =>
      session.intents.splice(0, count),
    ),
    busTrackingRouteViewChanged: inSession<{ visible: boolean }>((session, { visible }) =>
      Object.assign(session, { showRouteView: visible }),
    ),
  },
});

declare module '@/app/store/store' {
  interface AppState extends WithSlice<typeof busTrackingSessionSlice> {}
}
addSlice(busTrackingSessionSlice);

export const {
  busTrackingSessionStarted,
  busTrackingSessionEnded,
  busTrackingSnapshotPublished,
  busTrackingIntentRequested,
  busTrackingIntentsConsumed,
  busTrackingRouteViewChanged,
} = busTrackingSessionSlice.actions;

const NO_INTENTS: BusTrackingIntent[] = [];
const sessionOf = (state: Partial<AppState>, instanceId: string) =>
  state.busTrackingSession?.byInstance[instanceId];

export const selectBusTrackingModel = (state: AppState, instanceId: string) =>
  sessionOf(state, instanceId)?.snapshot?.model;
export const selectBusTrackingUi = (state: AppState, instanceId: string) =>
  sessionOf(state, instanceId)?.snapshot?.ui;
export const selectBusTrackingIntents = (state: AppState, instanceId: string) =>
  sessionOf(state, instanceId)?.intents ?? NO_INTENTS;
export const selectBusTrackingShowRouteView = (state: AppState, instanceId: string) =>
  sessionOf(state, instanceId)?.showRouteView ?? false;
