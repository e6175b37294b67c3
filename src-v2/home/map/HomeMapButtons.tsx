import { use } from 'react';
import { BottomSheetStage } from '@/app/session/session-enums';
import { selectBottomSheetStage } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { useAnimatedContextValues } from '@/design/sheet-position/AnimatedValuesProvider';
import { RecenterButton } from '@/maps/controls/RecenterButton';
import { PositionAccessContext } from '@/places/location/use-rider-position';
import { useRecenter } from './use-recenter';

const stagesAtRider: readonly BottomSheetStage[] = [BottomSheetStage.Home, BottomSheetStage.ConfirmPickup];

/** The way back to the rider on the map, where the map is about that. */
export function HomeMapButtons() {
  const stage = useAppSelector(selectBottomSheetStage);
  const { sheetAnimatedIndex, sheetAnimatedPosition } = useAnimatedContextValues();
  const recenterLocation = useRecenter();
  const { isOff, turnOn } = use(PositionAccessContext);
  if (!stagesAtRider.includes(stage)) return null;
  return (
    <RecenterButton
      sheetAnimatedIndex={sheetAnimatedIndex}
      sheetAnimatedPosition={sheetAnimatedPosition}
      additionalOffset={12}
      onPress={isOff ? turnOn : recenterLocation}
    />
  );
}
