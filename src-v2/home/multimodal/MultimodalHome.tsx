/*
 * Puts the multimodal home into the sheet's scroll view and connects it with the position access
 * and the map. Actions from the content go to `handleMultimodalHomeAction`.
 */
import { BottomSheetScrollView } from '@gorhom/bottom-sheet';
import { use } from 'react';
import { tailwind } from '@/design/styling/utility-classes';
import { PositionAccessContext } from '@/places/location/use-rider-position';
import { useRecenter } from '../map/use-recenter';
import { LocationOffCard } from '../sheet/LocationOffCard';
import { useHomeWithoutFinger } from '../sheet/use-home-without-finger';
import { HomeScreenUI } from './HomeScreenUI';
import { handleMultimodalHomeAction } from './home-actions';

/** What the home sheet shows in editions for all ways of travelling. */
export function MultimodalHome() {
  // Obtained here and handed to the action handler, which runs on a press and so can't call hooks
  // itself.
  const recenterLocation = useRecenter();
  const withoutFinger = useHomeWithoutFinger();
  // While the position is off, a card to turn it on comes above the content, which stays usable.
  const { isOff, turnOn } = use(PositionAccessContext);
  return (
    <BottomSheetScrollView
      {...withoutFinger}
      testID="multimodal_home"
      showsVerticalScrollIndicator={false}
      contentContainerStyle={tailwind.style('grow pt-1 gap-3')}
    >
      {isOff && <LocationOffCard onTurnOn={turnOn} />}
      <HomeScreenUI onAction={action => handleMultimodalHomeAction(action, recenterLocation)} />
    </BottomSheetScrollView>
  );
}
