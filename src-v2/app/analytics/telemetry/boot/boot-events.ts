/*
 * Logs how long the start, first renders and longer flows took. Start and render timings are
 * logged once per text, measured from the script's start or given by the caller. Flows are paired
 * by event name: `start` stores a wall time, and `end` takes it out and logs the difference.
 */
import { jsEvalStartWallMs } from '../../../launch/script-start';
import { logger } from '../../../log/logger';
import type { EventName } from '../../event-names';
import { logEvent } from '../../log-event';
import { bootJourney } from './boot-journey';

/** The screens on which a start can land. */
export const EventType = {
  ON_CREATE_TO_HOME: 'on_create_to_home',
  ON_CREATE_TO_RIDE: 'on_create_to_ride',
  ON_CREATE_TO_LOOKING_FOR_RIDES: 'on_create_to_looking_for_rides',
} as const;
export type EventType = (typeof EventType)[keyof typeof EventType];

const FROM_APP_START: EventName = 'VR_BUS_OTP_FLOW_TIME_FROM_APP_START_TO_PAYMENT_SUCCESS';

/**
 * This flow has its start from the outset, so it can be ended without a call to `start`.
 */
const starts = new Map<EventName, number>([[FROM_APP_START, jsEvalStartWallMs]]);
const seen = new Set<string>();
let isShuttlePaymentPending = false;

function logDuration(what: string, durationMs: number) {
  // A screen that renders again isn't logged again: only the first duration for each text counts.
  if (seen.has(what)) return;
  seen.add(what);
  logger.logInfoWithPayload(what, 'AppStart', { duration_ms: Math.round(durationMs) });
}

/** Timings of the start, of first renders, and of flows that span several screens. */
export const events = {
  markOnCreateToApp() {
    const now = Date.now();
    bootJourney.noteJsStart(now);
    logDuration('on_create_to_app', now - jsEvalStartWallMs);
  },
  markFirstScreenRender(screen: EventType) {
    logDuration(screen, Date.now() - jsEvalStartWallMs);
  },
  markScreenRender(componentName: string, durationMs: number) {
    logDuration(`first render of ${componentName}`, durationMs);
  },

  start(flow: EventName, wallMs: number) {
    starts.set(flow, wallMs);
  },
  /** Without `wallMs` the flow ended without success, and its duration isn't logged. */
  end(flow: EventName, wallMs?: number) {
    // Started at 100 and ended at 350, a flow logs 250. The start is removed either way, so a
    // second `end` logs nothing. Wall time can be set back, hence the floor of 0.
    const start = starts.get(flow);
    starts.delete(flow);
    if (start !== undefined && wallMs !== undefined)
      logEvent(flow, { duration_ms: Math.max(0, Math.round(wallMs - start)) });
  },

  setShuttlePaymentPending(isPending: boolean) {
    isShuttlePaymentPending = isPending;
  },
  isShuttlePaymentPending: () => isShuttlePaymentPending,
};
