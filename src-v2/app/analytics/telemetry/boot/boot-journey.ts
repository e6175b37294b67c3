import type { GetPersonFlowStatusRes } from '@/api/entities/rides/flow-status';
import { getBootTimings } from '@/platform/host/boot-timings';
import { whenLaunchSettled } from '../../../launch/first-frame';
import { logger } from '../../../log/logger';
import { logEvent } from '../../log-event';
import { withoutAbsent } from '../journey-event';
import { type BootMarks, BootOutcome, FlowStatusPrefetchResult, FlowStatusSource } from './boot-marks';
import { bootReport, parseBootTimings } from './boot-report';

/** After this time a start is reported with what is known of it. */
const PATIENCE_MS = 8000;

/** What the rider is in the middle of, in a word: "IDLE", "ACTIVE_BOOKINGS". */
export const flowStatusLabel = (answer?: Partial<GetPersonFlowStatusRes> | null): string | undefined =>
  answer?.currentStatus?.status;

/** Measures one start of the app and reports it once. The first mark of a kind counts. */
export function createBootJourney() {
  const marks: BootMarks = { fallbackFetches: 0, rtkFetches: 0 };
  let isReported = false;
  /** What the backend said to the launch. On a slow phone nobody has used it by the time of the report. */
  let unused: { label: string; atMs: number } | undefined;
  let patience: ReturnType<typeof setTimeout> | undefined;

  async function emit() {
    try {
      const timings = parseBootTimings(await getBootTimings());
      if (timings?.startedInForeground) logEvent('VR_APP_BOOT', withoutAbsent(bootReport(marks, timings)));
    } catch (error) {
      logger.error('[bootJourney] failed to report boot', error);
    }
  }

  function report() {
    if (isReported || marks.firstScreenWallMs === undefined) return;
    isReported = true;
    clearTimeout(patience);
    whenLaunchSettled(() => void emit());
  }
  // The splash may go while the backend is still being asked what the rider is in the middle of.
  const maybeReport = () => {
    if (marks.splashHiddenWallMs !== undefined && marks.flowStatusResolvedWallMs !== undefined) report();
  };

  function notePrefetchResult(result: FlowStatusPrefetchResult, waitMs: number) {
    if (isReported || marks.prefetchResult) return;
    marks.prefetchResult = result;
    marks.prefetchWaitMs = Math.max(0, Math.round(waitMs));
  }

  function noteFlowStatusCheck(isFromCache: boolean, wallMs: number) {
    if (isReported) return;
    if (!isFromCache) marks.rtkFetches++;
    if (marks.flowStatusCheckWallMs !== undefined) return;
    marks.flowStatusCheckWallMs = wallMs;
    const wasPrefetched = marks.prefetchResult === FlowStatusPrefetchResult.Hit;
    const cachedSource = wasPrefetched ? FlowStatusSource.NativePrefetch : FlowStatusSource.JsFallback;
    marks.flowStatusSource = isFromCache ? cachedSource : FlowStatusSource.Rtk;
  }

  function noteFlowStatusResolved(result: string, wallMs: number) {
    if (isReported || marks.flowStatusResolvedWallMs !== undefined) return;
    marks.flowStatusResolvedWallMs = wallMs;
    marks.flowStatusResult = result;
    maybeReport();
  }

  function noteBootFallback(outcome: BootOutcome) {
    if (isReported || marks.fallbackOutcome) return;
    marks.fallbackOutcome = outcome;
    if (outcome === BootOutcome.OfflineFallback && marks.flowStatusResolvedWallMs === undefined)
      marks.flowStatusSource = FlowStatusSource.OfflineFallback;
  }

  function reportAnyway() {
    if (unused) {
      noteFlowStatusCheck(true, unused.atMs);
      noteFlowStatusResolved(unused.label, unused.atMs);
    }
    const wasAsked = marks.fallbackFetches + marks.rtkFetches > 0;
    if (wasAsked && marks.flowStatusResolvedWallMs === undefined)
      noteBootFallback(BootOutcome.OfflineFallback);
    report();
  }

  const labelOf = (answer: GetPersonFlowStatusRes) => flowStatusLabel(answer) ?? 'unknown';

  return {
    noteJsStart(wallMs: number) {
      marks.jsStartWallMs ??= wallMs;
    },
    noteFirstScreen(landingScreen: string, wallMs: number) {
      if (marks.firstScreenWallMs !== undefined) return;
      marks.firstScreenWallMs = wallMs;
      marks.landingScreen = landingScreen;
      patience = setTimeout(reportAnyway, PATIENCE_MS);
      maybeReport();
    },
    noteSplashHidden(wallMs: number) {
      marks.splashHiddenWallMs ??= wallMs;
      maybeReport();
    },

    /** Watches the host's early fetch. Its outcome goes on to the caller as it is. */
    async trackPrefetch<T>(prefetch: Promise<T>): Promise<T> {
      const start = Date.now();
      try {
        const value = await prefetch;
        const result = value ? FlowStatusPrefetchResult.Hit : FlowStatusPrefetchResult.Empty;
        notePrefetchResult(result, Date.now() - start);
        return value;
      } catch (error) {
        notePrefetchResult(FlowStatusPrefetchResult.Error, Date.now() - start);
        throw error;
      }
    },
    noteFallbackFetch() {
      if (!isReported) marks.fallbackFetches++;
    },

    noteLaunchAnswer(answer: GetPersonFlowStatusRes) {
      unused = { label: labelOf(answer), atMs: Date.now() };
    },

    noteFlowStatusCheck,
    noteFlowStatusResolved,
    noteFlowStatusFromCache(answer: GetPersonFlowStatusRes) {
      const now = Date.now();
      noteFlowStatusCheck(true, now);
      noteFlowStatusResolved(labelOf(answer), now);
    },
    noteBootFallback,
  };
}

export const bootJourney = createBootJourney();
