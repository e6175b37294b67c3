import type { BottomSheetStage } from '@/app/session/session-enums';

/** The screens over the transit home in which a ride or a journey is put together. */
export const stageScreens = ['universalSearchScreen', 'confirmPickupScreen', 'homeScreen'] as const;
export type StageScreen = (typeof stageScreens)[number];

/** Stages that aren't listed stand in the sheet of "homeScreen". */
const ownScreens: Partial<Record<BottomSheetStage, StageScreen>> = {
  UniversalSearch: 'universalSearchScreen',
  ConfirmPickup: 'confirmPickupScreen',
};

type Step = StageScreen | 'stay' | 'close' | 'close all';

/** What the screen in front does when the stage changes: `here` is that screen, or the home itself. */
export function stepAt(here: StageScreen | 'home', stage: BottomSheetStage): Step {
  if (stage === 'Home') return here === 'home' || here === 'universalSearchScreen' ? 'stay' : 'close all';
  // The ride search can show the pickup's pin in its own sheet, which spares the rider a change of screen.
  if (here === 'homeScreen' && stage === 'ConfirmPickup') return 'stay';
  // Back to the search for places: the screen below shows it.
  if (here === 'confirmPickupScreen' && stage === 'Search') return 'close';
  const wanted = ownScreens[stage] ?? 'homeScreen';
  return wanted === here ? 'stay' : wanted;
}
