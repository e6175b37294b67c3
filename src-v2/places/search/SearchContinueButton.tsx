import { useState } from 'react';
import { View } from 'react-native';
import { gotoStage } from '@/app/session/goto-stage';
import { BottomSheetStage } from '@/app/session/session-enums';
import {
  selectIsRentalSearch,
  selectSearchedSource,
  selectSearchedStops,
} from '@/app/session/session-selectors';
import { sessionActions } from '@/app/session/session-slice';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch, store } from '@/app/store/store';
import { Button } from '@/design/button/Button';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { tailwind } from '@/design/styling/utility-classes';
import { FloatingMapButton } from './FloatingMapButton';
import { openSlot, openSlotOf } from './inputs/use-search-inputs';
import { checkCityAndGoOn } from './steps/next-stage';
import { slotToFill } from './steps/slot-to-fill';

/**
 * Lets the rider set the place of the open input with the pin; after the stops were
 * reordered, the one that is missing.
 */
function setOnMap() {
  const { searchedSource, searchedStops } = store.getState().session;
  if (openSlotOf(store.getState()) === -1)
    openSlot(slotToFill('source', searchedSource, searchedStops) ?? searchedStops.length - 1);
  const isPickup = openSlotOf(store.getState()) === 'source';
  dispatch(sessionActions.setIsPickup(isPickup));
  gotoStage(BottomSheetStage.ConfirmPickup, 'search_set_on_map');
}

/** The button with the room around it. */
const CONTINUE_HEIGHT = 68;

/**
 * The way to set a place on the map, and the way on once there is a trip: a stop that was left empty is none.
 */
export function SearchContinueButton({ isTyping }: { isTyping: boolean }) {
  const source = useAppSelector(selectSearchedSource);
  const stops = useAppSelector(selectSearchedStops);
  const isRental = useAppSelector(selectIsRentalSearch);
  const { bottom } = useSafeAreaInsets();
  const [isChecking, setIsChecking] = useState(false);
  const chosen = stops.filter(stop => stop !== null);
  const hasTrip =
    (isRental || chosen.length > 0) && slotToFill('source', source, chosen, isRental) === undefined;
  if (isTyping || !hasTrip) return <FloatingMapButton handleOnPress={setOnMap} />;

  const handleContinue = async () => {
    setIsChecking(true);
    if (chosen.length > 0 && chosen.length < stops.length) {
      dispatch(sessionActions.reorderAllSearchedStops(chosen));
      openSlot(chosen.length - 1);
    }
    dispatch(sessionActions.setIsPickup(true));
    await checkCityAndGoOn('continue');
    setIsChecking(false);
  };
  return (
    <>
      <View style={[tailwind.style('px-5 pt-3'), { paddingBottom: bottom }]}>
        <Button
          testID="searchContinueButton"
          textKey="Continue"
          isLoading={isChecking}
          onPress={handleContinue}
        />
      </View>
      <FloatingMapButton handleOnPress={setOnMap} above={CONTINUE_HEIGHT} />
    </>
  );
}
