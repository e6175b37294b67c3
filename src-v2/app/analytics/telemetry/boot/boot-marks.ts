/** How the host's early fetch of the flow status went. */
export const FlowStatusPrefetchResult = { Hit: 'hit', Empty: 'empty', Error: 'error' } as const;
export type FlowStatusPrefetchResult =
  (typeof FlowStatusPrefetchResult)[keyof typeof FlowStatusPrefetchResult];

/** Where the flow status came from that start-up went by. */
export const FlowStatusSource = {
  NativePrefetch: 'native_prefetch',
  JsFallback: 'js_fallback',
  Rtk: 'rtk',
  OfflineFallback: 'offline_fallback',
} as const;
export type FlowStatusSource = (typeof FlowStatusSource)[keyof typeof FlowStatusSource];

export const BootOutcome = {
  Landed: 'landed',
  ErrorFallback: 'error_fallback',
  OfflineFallback: 'offline_fallback',
  SplashTimeout: 'splash_timeout',
} as const;
export type BootOutcome = (typeof BootOutcome)[keyof typeof BootOutcome];

/** What has been noted of a start. Times are the device's clock. */
export interface BootMarks {
  jsStartWallMs?: number;
  firstScreenWallMs?: number;
  splashHiddenWallMs?: number;
  landingScreen?: string;
  prefetchResult?: FlowStatusPrefetchResult;
  prefetchWaitMs?: number;
  fallbackFetches: number;
  rtkFetches: number;
  flowStatusSource?: FlowStatusSource;
  flowStatusCheckWallMs?: number;
  flowStatusResolvedWallMs?: number;
  flowStatusResult?: string;
  fallbackOutcome?: BootOutcome;
}
