/*
 * Holds stepAt to a table: the screen in front, the new stage, and the step that must follow.
 */
import type { BottomSheetStage } from '@/app/session/session-enums';
import { type StageScreen, stepAt } from './stage-screens';

// LookingForRides and ChooseRide have no screen of their own, so they lead to homeScreen. The same
// stage can give different steps: Search closes confirmPickupScreen, but opens homeScreen from
// universalSearchScreen.
it.each<[StageScreen | 'home', BottomSheetStage, ReturnType<typeof stepAt>]>([
  ['home', 'Home', 'stay'],
  ['home', 'UniversalSearch', 'universalSearchScreen'],
  ['home', 'ConfirmPickup', 'confirmPickupScreen'],
  ['home', 'Search', 'homeScreen'],
  ['home', 'LookingForRides', 'homeScreen'],
  ['universalSearchScreen', 'UniversalSearch', 'stay'],
  ['universalSearchScreen', 'Search', 'homeScreen'],
  ['universalSearchScreen', 'Home', 'stay'],
  ['confirmPickupScreen', 'ConfirmPickup', 'stay'],
  ['confirmPickupScreen', 'ChooseRide', 'homeScreen'],
  ['confirmPickupScreen', 'Search', 'close'],
  ['confirmPickupScreen', 'Home', 'close all'],
  ['homeScreen', 'ConfirmPickup', 'stay'],
  ['homeScreen', 'ChooseRide', 'stay'],
  ['homeScreen', 'UniversalSearch', 'universalSearchScreen'],
  ['homeScreen', 'Home', 'close all'],
])('from %s the stage %s leads to: %s', (here, stage, step) => {
  expect(stepAt(here, stage)).toBe(step);
});
