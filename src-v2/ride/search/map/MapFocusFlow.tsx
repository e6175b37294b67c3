/*
 * Decides whether the map's focus switch is on screen and feeds it from the store. The walk scene
 * says which ends it offers, and the sheet's position, watched on the UI thread, says whether it
 * still fits below the header. A press is handed on to `focusMap`.
 */
import { useState } from 'react';
import { type SharedValue, useAnimatedReaction } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { useAppSelector } from '@/app/store/hooks';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import {
  useAnimatedContextValues,
  useWalkOptionsSheetPosition,
} from '@/design/sheet-position/AnimatedValuesProvider';
import { focusMap } from '../walk/walk-focus';
import { sidesOf } from '../walk/walk-scene';
import { selectMapFocus, selectWalkScene } from '../walk/walk-selectors';
import { selectNudgeAt, selectOptionsCover } from '../walk/walk-view-slice';
import { getRideHeaderBottom } from './estimates-sheet-stops';
import { MapFocusSwitch, SWITCH_ABOVE_SHEET_DP } from './MapFocusSwitch';

/** False where the switch would cover the header, and with it the way back. */
function useHasRoom(sheetPosition: SharedValue<number>) {
  const { top } = useSafeAreaInsets();
  // Positions grow downwards, so a smaller one means a higher sheet. With a top inset of 40 the
  // header ends at 82, and the sheet may rise to 132 before the switch goes.
  const highest = getRideHeaderBottom(top) + SWITCH_ABOVE_SHEET_DP;
  const [hasRoom, setHasRoom] = useState(true);
  useAnimatedReaction(
    () => sheetPosition.get() >= highest,
    (now, before) => {
      // The reaction runs on the UI thread while the sheet moves, and React state has to be set on
      // the RN one. Only a changed answer crosses over, not each frame.
      if (now !== before) scheduleOnRN(setHasRoom, now);
    },
  );
  return hasRoom;
}

/** The focus switch, while there is a walk on the map and room above the sheet. */
export function MapFocusFlow() {
  const ends = useAppSelector(state => sidesOf(selectWalkScene(state).ends));
  const active = useAppSelector(selectMapFocus);
  const optionsCover = useAppSelector(selectOptionsCover);
  const nudgeAt = useAppSelector(selectNudgeAt);
  const optionsSheetPosition = useWalkOptionsSheetPosition();
  const { sheetAnimatedPosition } = useAnimatedContextValues();
  // The sheet on top is the one that counts, and the switch docks to that same one.
  const hasRoom = useHasRoom(optionsCover ? optionsSheetPosition : sheetAnimatedPosition);
  if (!ends || !hasRoom) return null;
  return (
    <MapFocusSwitch
      ends={ends}
      active={active}
      optionsCover={optionsCover}
      optionsSheetPosition={optionsSheetPosition}
      nudgeAt={nudgeAt}
      onSelect={segment => focusMap(segment === 'route' ? 'trip' : segment)}
    />
  );
}
