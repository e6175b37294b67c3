import { useState } from 'react';
import { useAnimatedReaction } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { useAppSelector } from '@/app/store/hooks';
import {
  useAnimatedContextValues,
  useWalkOptionsSheetPosition,
} from '@/design/sheet-position/AnimatedValuesProvider';
import { focusMap } from '../walk/walk-focus';
import { sidesOf } from '../walk/walk-scene';
import { selectMapFocus, selectWalkScene } from '../walk/walk-selectors';
import { selectNudgeAt, selectOptionsCover } from '../walk/walk-view-slice';
import { MapFocusSwitch } from './MapFocusSwitch';

/** On a lower strip of map, the header and the switch would cover everything, so the switch hides. */
const LEAST_MAP_DP = 190;

function useIsMapInSight() {
  const { sheetAnimatedPosition } = useAnimatedContextValues();
  const [isInSight, setIsInSight] = useState(true);
  useAnimatedReaction(
    () => sheetAnimatedPosition.get() >= LEAST_MAP_DP,
    (now, before) => {
      if (now !== before) scheduleOnRN(setIsInSight, now);
    },
  );
  return isInSight;
}

/** The focus switch, while there is a walk on the map and the sheet leaves room for it. */
export function MapFocusFlow() {
  const ends = useAppSelector(state => sidesOf(selectWalkScene(state).ends));
  const active = useAppSelector(selectMapFocus);
  const optionsCover = useAppSelector(selectOptionsCover);
  const nudgeAt = useAppSelector(selectNudgeAt);
  const optionsSheetPosition = useWalkOptionsSheetPosition();
  const isMapInSight = useIsMapInSight();
  if (!ends || !isMapInSight) return null;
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
