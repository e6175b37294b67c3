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

/** Lets the rider set the place of the open input with the pin; after the stops were reordered, the one that is missing. */
function setOnMap() {
  const { searchedSource, searchedStops } = store.getState().session;
  if (openSlotOf(store.getState()) === -1)
    openSlot(slotToFill('source', searchedSource, searchedStops) ?? searchedStops.length - 1);
  const isPickup = openSlotOf(store.getState()) === 'source';
  dispatch(sessionActions.setIsPickup(isPickup));
  gotoStage(BottomSheetStage.ConfirmPickup, 'search_set_on_map');
}

/** The way on once all places are set, and until then the way to set one on the map. */
export function SearchContinueButton({ isTyping }: { isTyping: boolean }) {
  const source = useAppSelector(selectSearchedSource);
  const stops = useAppSelector(selectSearchedStops);
  const isRental = useAppSelector(selectIsRentalSearch);
  const { bottom } = useSafeAreaInsets();
  const [isChecking, setIsChecking] = useState(false);
  if (isTyping || slotToFill('source', source, stops, isRental) !== undefined)
    return <FloatingMapButton handleOnPress={setOnMap} />;

  const handleContinue = async () => {
    setIsChecking(true);
    dispatch(sessionActions.setIsPickup(true));
    await checkCityAndGoOn('continue');
    setIsChecking(false);
  };
  return (
    <View style={[tailwind.style('px-5 pt-3'), { paddingBottom: bottom }]}>
      <Button
        testID="searchContinueButton"
        textKey="Continue"
        isLoading={isChecking}
        onPress={handleContinue}
      />
    </View>
  );
}
