/*
 * Creates one fixed set of Reanimated shared values and hands them down through a context. Whoever
 * drives a sheet writes its index and position into them, and other components read the same
 * objects through the hooks below. Since the objects never change identity, movement reaches
 * animated styles without rendering the context's readers again.
 */
import { createContext, type ReactNode, use, useState } from 'react';
import { makeMutable, type SharedValue } from 'react-native-reanimated';
import { WINDOW_HEIGHT } from '../layout/screen-metrics';

/** Where a sheet stands: its top edge on the screen, and its snap point, fractional while it moves. */
interface SheetValues {
  sheetAnimatedIndex: SharedValue<number>;
  sheetAnimatedPosition: SharedValue<number>;
  circularSliderParentScroll: SharedValue<boolean>;
}

function createValues() {
  // One flag for all four entries: a write through any sheet's entry is seen through the others,
  // while each entry has its own index and position.
  const circularSliderParentScroll = makeMutable(true);
  const sheetValues = (): SheetValues => ({
    sheetAnimatedIndex: makeMutable(1),
    sheetAnimatedPosition: makeMutable(0),
    circularSliderParentScroll,
  });
  const animatedValuesMap = {
    default: sheetValues(),
    journeyDetails: sheetValues(),
    liveJourneyDetailedView: sheetValues(),
    rideConfirmed: sheetValues(),
  };
  const { default: home, journeyDetails, liveJourneyDetailedView, rideConfirmed } = animatedValuesMap;
  // The flat names hold the same shared values as the entries of `animatedValuesMap`, so a write
  // through either is seen through both.
  return {
    ...home,
    sheetAnimatedIndexJourneyDetails: journeyDetails.sheetAnimatedIndex,
    sheetAnimatedPositionJourneyDetails: journeyDetails.sheetAnimatedPosition,
    liveJourneyBottomSheetIndex: liveJourneyDetailedView.sheetAnimatedIndex,
    liveJourneyBottomSheetPosition: liveJourneyDetailedView.sheetAnimatedPosition,
    sheetAnimatedIndexRideConfirmed: rideConfirmed.sheetAnimatedIndex,
    sheetAnimatedPositionRideConfirmed: rideConfirmed.sheetAnimatedPosition,
    /** Starts below the screen. */
    walkOptionsSheetPosition: makeMutable(WINDOW_HEIGHT),
    animatedValuesMap,
  };
}

type AnimatedValues = ReturnType<typeof createValues>;
export type SheetName = keyof AnimatedValues['animatedValuesMap'];

const AnimatedValuesContext = createContext<AnimatedValues | undefined>(undefined);

/** Shares the positions of sheets, so that other components can move with a sheet that they do not draw. */
export function AnimatedValuesProvider({ children }: { children: ReactNode }) {
  // Passed as a function, so the values are made on the first render only. A new set later would
  // cut off views that still follow the old one.
  const [values] = useState(createValues);
  return <AnimatedValuesContext value={values}>{children}</AnimatedValuesContext>;
}

function useValues(hook: string) {
  const values = use(AnimatedValuesContext);
  if (values) return values;
  throw new Error(
    `${hook}: \`AnimatedValuesContext\` is undefined. Seems you forgot to wrap component within the AnimatedValuesProvider`,
  );
}

export const useAnimatedContextValues = (sheet: SheetName = 'default') =>
  useValues('useAnimatedContextValues').animatedValuesMap[sheet];

export const useWalkOptionsSheetPosition = () =>
  useValues('useWalkOptionsSheetPosition').walkOptionsSheetPosition;
