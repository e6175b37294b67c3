import { useAppSelector } from '@/app/store/hooks';
import { useWalkOptionsSheetPosition } from '@/design/sheet-position/AnimatedValuesProvider';
import { focusMap } from '../walk/walk-focus';
import { sidesOf } from '../walk/walk-scene';
import { selectMapFocus, selectWalkScene } from '../walk/walk-selectors';
import { selectNudgeAt, selectOptionsCover } from '../walk/walk-view-slice';
import { MapFocusSwitch } from './MapFocusSwitch';

/** The focus switch, while there is a walk on the map. */
export function MapFocusFlow() {
  const ends = useAppSelector(state => sidesOf(selectWalkScene(state).ends));
  const active = useAppSelector(selectMapFocus);
  const optionsCover = useAppSelector(selectOptionsCover);
  const nudgeAt = useAppSelector(selectNudgeAt);
  const optionsSheetPosition = useWalkOptionsSheetPosition();
  if (!ends) return null;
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
