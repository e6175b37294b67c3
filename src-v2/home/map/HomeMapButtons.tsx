/*
 * Chooses by stage what lies over the map, and moves the map back to the rider on a press or a far
 * move. `HomeMapButtons` picks the overlay, and `RiderButton` handles the press, including the
 * wait for a position that was off. The parts for later stages load lazily, so home doesn't pay
 * for them at the start.
 */
import { use, useEffect, useEffectEvent, useRef } from 'react';
import { useWindowDimensions } from 'react-native';
import { lazyHelper } from '@/app/routes/lazy-screen';
import { BottomSheetStage } from '@/app/session/session-enums';
import { selectBottomSheetStage, selectCurrentLocationCoords } from '@/app/session/session-selectors';
import { sessionActions } from '@/app/session/session-slice';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import { DEFAULT_CAMERA_ZOOM_CONFIRM_PICKUP } from '@/config/shared-constants';
import { useAnimatedContextValues } from '@/design/sheet-position/AnimatedValuesProvider';
import { RecenterButton } from '@/maps/controls/RecenterButton';
import { HomeMapAdSlot } from '@/offers/offer-slots';
import { PositionAccessContext } from '@/places/location/use-rider-position';
import { selectPillRoom } from '@/ride/trip/pill/pill-shape';
import { useFarMoves } from './use-far-moves';
import { useRecenter } from './use-recenter';
import { useSheetSettled } from './use-sheet-settled';

const TripHeader = lazyHelper(
  'The places of the trip were not loaded:',
  async () => (await import('@/ride/search/time/TripHeader')).TripHeader,
);

const LookingForRidesOverlay = lazyHelper(
  'The overlay of the search was not loaded:',
  async () => (await import('@/ride/booking/looking/LookingForRidesOverlay')).LookingForRidesOverlay,
);

const ConfirmPickupOverlay = lazyHelper(
  'The directions to the pickup were not loaded:',
  async () => (await import('@/ride/pickup-gates/ConfirmPickupOverlay')).ConfirmPickupOverlay,
);

/**
 * The two stages in which the map is centred on the rider, and so the only ones with a button
 * back.
 */
const stagesAtRider: readonly BottomSheetStage[] = [BottomSheetStage.Home, BottomSheetStage.ConfirmPickup];

/**
 * Brings the map back to the rider, and with it the pin where there is one. Asks
 * for the position while it is off.
 */
function RiderButton({ isPinMoved }: { isPinMoved: boolean }) {
  const { sheetAnimatedIndex, sheetAnimatedPosition } = useAnimatedContextValues();
  const recenterLocation = useRecenter();
  const { isOff, turnOn } = use(PositionAccessContext);
  const position = useAppSelector(selectCurrentLocationCoords);
  // Remembers that a press is waiting for a position. It is a ref because nothing drawn depends on
  // it.
  const isAwaited = useRef(false);

  // On `ConfirmPickup` the pin must follow as well, so `setOnRecenter` is raised before the map
  // moves, and the closer pickup zoom is used.
  const recenter = () => {
    if (!isPinMoved) return recenterLocation();
    dispatch(sessionActions.setOnRecenter(true));
    recenterLocation(DEFAULT_CAMERA_ZOOM_CONFIRM_PICKUP);
  };
  // As an effect event it sees the current `isPinMoved` without making the effect run again.
  // Positions that come without a waiting press move nothing.
  const onPosition = useEffectEvent(() => {
    if (isAwaited.current) recenter();
    isAwaited.current = false;
  });
  useEffect(() => {
    if (position) onPosition();
  }, [position]);
  return (
    <RecenterButton
      sheetAnimatedIndex={sheetAnimatedIndex}
      sheetAnimatedPosition={sheetAnimatedPosition}
      additionalOffset={12}
      onPress={() => {
        // With the position off, the press only asks for it, and the first one to arrive recentres
        // the map. With it on, the flag is cleared and the map moves at once.
        isAwaited.current = isOff;
        if (isOff) turnOn();
        else recenter();
      }}
    />
  );
}

/** In a lower window, no map is left for them once the sheet has risen for the pills of rides. */
const LOW_WINDOW = 400;

/** What floats over the map: the way back to the rider, or the ends of the trip while a ride is chosen. */
export function HomeMapButtons() {
  const stage = useAppSelector(selectBottomSheetStage);
  const recenterLocation = useRecenter();
  const isSheetSettled = useSheetSettled();
  const isLow = useWindowDimensions().height < LOW_WINDOW;
  // A window 360 high loses the buttons on `Home` while a pill takes room, but keeps them without
  // one. At 400 or more, the pill doesn't matter.
  const hasRoom = useAppSelector(selectPillRoom) === 0 || !isLow;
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
  // The sheet and the room count only on `Home`; `ConfirmPickup` shows its button regardless.
  if (!stagesAtRider.includes(stage) || (stage === BottomSheetStage.Home && !(isSheetSettled && hasRoom)))
    return null;

  return (
    <>
      <RiderButton key={stage} isPinMoved={stage === BottomSheetStage.ConfirmPickup} />
      {stage === BottomSheetStage.Home && <HomeMapAdSlot />}
      {stage === BottomSheetStage.ConfirmPickup && <ConfirmPickupOverlay />}
    </>
  );
}
