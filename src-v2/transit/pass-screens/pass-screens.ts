/*
 * Declares the pass screens, their parameters and the navigator each belongs to. The parameter
 * types are merged into the app-wide ScreenParams, so navigation to these screens is type-checked.
 */
import type { PassAPIEntity } from '@/api/entities/transit/passes';
import { declareScreens } from '@/app/routes/declare-screens';

declare module '@/app/routes/screen-params' {
  interface ScreenParams {
    passesTab_homeScreen: undefined;
    passHistory: undefined;
    /**
     * uploadMode tells the two uses apart: buying needs the chosen pass and its start date, a new
     * photo the purchased pass's id.
     */
    takePhoto: { passPhotoMediaId?: string; photoUploadTimeLimit?: string } & (
      | { uploadMode?: false; selectedPass: PassAPIEntity; startDate: number }
      /** Gives a pass that is bought already a new photo. */
      | { uploadMode: true; purchasedPassId: string; reupload: boolean }
    );
  }
}

export const passScreens = declareScreens({
  passesTab_homeScreen: {
    navigator: 'mainTabNavigation',
    // The dynamic import puts off loading the screen's module until load is called.
    load: async () => (await import('./PassesTab')).PassesTab,
    givesWayTo: 'nothing',
  },
  passHistory: {
    navigator: 'PassesTab',
    load: async () => (await import('./history/PassHistoryFlow')).PassHistoryFlow,
  },
  takePhoto: {
    navigator: 'PassesTab',
    load: async () => (await import('./buying/TakePhotoFlow')).TakePhotoFlow,
    outsideParams: false,
  },
});
