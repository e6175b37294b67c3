import { use } from 'react';
import { lazyHelper } from '@/app/routes/lazy-screen';
import { BottomSheetStage } from '@/app/session/session-enums';
import { selectBottomSheetStage } from '@/app/session/session-selectors';
import { sessionActions } from '@/app/session/session-slice';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import { DEFAULT_CAMERA_ZOOM_CONFIRM_PICKUP } from '@/config/shared-constants';
import { useAnimatedContextValues } from '@/design/sheet-position/AnimatedValuesProvider';
import { RecenterButton } from '@/maps/controls/RecenterButton';
import { HomeMapAdSlot } from '@/offers/offer-slots';
import { PositionAccessContext } from '@/places/location/use-rider-position';
import { useFarMoves } from './use-far-moves';
import { useRecenter } from './use-recenter';

const TripHeader = lazyHelper(
  'The places of the trip were not loaded:',
  async () => (await import('@/ride/later/time/TripHeader')).TripHeader,
);

const LookingForRidesOverlay = lazyHelper(
  'The overlay of the search was not loaded:',
  async () => (await import('@/ride/booking/looking/LookingForRidesOverlay')).LookingForRidesOverlay,
);

const ConfirmPickupOverlay = lazyHelper(
  'The directions to the pickup were not loaded:',
  async () => (await import('@/ride/gates/ConfirmPickupOverlay')).ConfirmPickupOverlay,
);

const stagesAtRider: readonly BottomSheetStage[] = [BottomSheetStage.Home, BottomSheetStage.ConfirmPickup];

/** What floats over the map: the way back to the rider, or the ends of the trip while a ride is chosen. */
export function HomeMapButtons() {
  const stage = useAppSelector(selectBottomSheetStage);
  const { sheetAnimatedIndex, sheetAnimatedPosition } = useAnimatedContextValues();
  const recenterLocation = useRecenter();
  const { isOff, turnOn } = use(PositionAccessContext);
  useFarMoves(() => {
    if (stage === BottomSheetStage.Home) recenterLocation();
  });
  if (stage === BottomSheetStage.LookingForRides) return <LookingForRidesOverlay />;
  if (stage === BottomSheetStage.ChooseRide || stage === BottomSheetStage.ChooseTripMode) {
    return (
      <>
        <TripHeader />
        {stage === BottomSheetStage.ChooseTripMode && <ConfirmPickupOverlay />}
      </>
    );
  }
  if (!stagesAtRider.includes(stage)) return null;

  const recenter = () => {
    if (stage !== BottomSheetStage.ConfirmPickup) return recenterLocation();
    // The pin is meant to come along.
    dispatch(sessionActions.setOnRecenter(true));
    recenterLocation(DEFAULT_CAMERA_ZOOM_CONFIRM_PICKUP);
  };
  return (
    <>
      <RecenterButton
        sheetAnimatedIndex={sheetAnimatedIndex}
        sheetAnimatedPosition={sheetAnimatedPosition}
        additionalOffset={12}
        onPress={isOff ? turnOn : recenter}
      />
      {stage === BottomSheetStage.Home && <HomeMapAdSlot />}
      {stage === BottomSheetStage.ConfirmPickup && <ConfirmPickupOverlay />}
    </>
  );
}
