/*
 * Declares three safety screens for the router, merging their parameters into the app-wide type
 * and giving each a navigator, a loader that imports its code on demand, and a codec for outside
 * parameters or false.
 */
import { optional, record } from '@/api/codec/record';
import { text } from '@/api/codec/scalars';
import { declareScreens } from '@/app/routes/declare-screens';

declare module '@/app/routes/screen-params' {
  interface ScreenParams {
    safetyScreen: { safetyStageId?: string };
    safetyScreenV2: { safetyStageId?: string; activeTab?: string };
    safetyVideoPlayer: { initialVideoIndex?: number };
  }
}

export const safetySetupScreens = declareScreens({
  safetyScreen: {
    navigator: 'ProfileTab',
    load: async () => (await import('./SafetyFlow')).SafetyFlow,
    outsideParams: record({ safetyStageId: optional(text) }),
  },
  safetyScreenV2: {
    navigator: 'SafetyTab',
    // Both setups live in one module, so loading either brings in the code of the other.
    load: async () => (await import('./SafetyFlow')).SafetyFlowV2,
    outsideParams: record({ safetyStageId: optional(text), activeTab: optional(text) }),
  },
  safetyVideoPlayer: {
    navigator: 'mainNavigation',
    load: async () => (await import('./videos/VideoPlayerScreen')).VideoPlayerScreen,
    outsideParams: false,
  },
});
