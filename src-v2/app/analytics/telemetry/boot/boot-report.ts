/*
 * Turns the marks noted of a start, together with the host's own timings, into the flat payload of
 * the boot event. The host's answer arrives untyped and is narrowed first, so that the report
 * meets only numbers or undefined. Each duration is then the difference of two wall-clock marks,
 * and one that makes no sense stays undefined, which the sender drops.
 */
import { isObject } from '@/api/codec/decoder';
import type { BootTimings } from '@/platform/host/native-host';
import { jsEvalStartWallMs } from '../../../launch/script-start';
import type { Payload } from '../../../log/app-monitor';
import { getServerClockOffsetMs } from '../../../time/server-clock';
import { type BootMarks, BootOutcome } from './boot-marks';

/** A longer time between two marks isn't reported: the rider must have interrupted the start. */
const LONGEST_LEG_MS = 600_000;

const numberOf = (value: unknown) => (typeof value === 'number' ? value : undefined);

/**
 * Anything but an object gives undefined. Only a strict true counts as a foreground start, and the
 * caller sends no report without it.
 */
export function parseBootTimings(timings: unknown): Partial<BootTimings> | undefined {
  if (!isObject(timings)) return undefined;
  return {
    startedInForeground: timings.startedInForeground === true,
    onCreateWallMs: numberOf(timings.onCreateWallMs),
    processStartToOnCreateMs: numberOf(timings.processStartToOnCreateMs),
  };
}

/** The time between two marks; absent when one is missing, when they are out of order or very far apart. */
function legMs(start?: number, end?: number): number | undefined {
  if (start === undefined || end === undefined) return undefined;
  // From 1000 to 1250.4 gives 250; from 1000 to 990 gives -10 and so undefined. The wall clock can
  // be set back in the middle of a start, hence the check. Exactly 600000 still passes.
  const length = Math.round(end - start);
  return length >= 0 && length <= LONGEST_LEG_MS ? length : undefined;
}

export function bootReport(marks: BootMarks, timings: Partial<BootTimings>): Payload {
  const { onCreateWallMs: onCreate, processStartToOnCreateMs: toOnCreate } = timings;
  const toFirstScreen = legMs(onCreate, marks.firstScreenWallMs);
  const jsStart = legMs(onCreate, marks.jsStartWallMs);
  // The host measures the time before onCreate as a length, not as a mark, so it is added: 300 and
  // 1200 make 1500. Without either part the sum would mislead.
  const hasBoth = toOnCreate !== undefined && toFirstScreen !== undefined;
  return {
    landing_screen: marks.landingScreen,
    process_to_first_screen_ms: hasBoth ? Math.round(toOnCreate + toFirstScreen) : undefined,
    process_to_on_create_ms: toOnCreate === undefined ? undefined : Math.round(toOnCreate),
    on_create_to_js_ms: jsStart,
    js_to_first_screen_ms: legMs(marks.jsStartWallMs, marks.firstScreenWallMs),
    on_create_to_first_screen_ms: toFirstScreen,
    on_create_to_splash_hidden_ms: legMs(onCreate, marks.splashHiddenWallMs),
    splash_hidden: marks.splashHiddenWallMs !== undefined,
    js_eval_ms: legMs(onCreate, jsEvalStartWallMs),
    app_commit_ms: jsStart,
    flow_status_source: marks.flowStatusSource,
    flow_status_prefetch_result: marks.prefetchResult,
    flow_status_prefetch_wait_ms: marks.prefetchWaitMs,
    flow_status_calls: (marks.prefetchResult ? 1 : 0) + marks.fallbackFetches + marks.rtkFetches,
    flow_status_check_ms: legMs(onCreate, marks.flowStatusCheckWallMs),
    flow_status_resolved_ms: legMs(onCreate, marks.flowStatusResolvedWallMs),
    flow_status_wait_ms: legMs(marks.flowStatusCheckWallMs, marks.flowStatusResolvedWallMs),
    flow_status_result: marks.flowStatusResult,
    boot_outcome:
      marks.fallbackOutcome ?? (marks.splashHiddenWallMs ? BootOutcome.Landed : BootOutcome.SplashTimeout),
    clock_offset_ms: getServerClockOffsetMs(),
  };
}
