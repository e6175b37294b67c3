import { View } from 'react-native';
import { useDebounceBackPress } from '@/app/back-press/use-debounce-back-press';
import { BottomSheetStage } from '@/app/session/session-enums';
import { selectBottomSheetStage } from '@/app/session/session-selectors';
import { sessionActions } from '@/app/session/session-slice';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch, store } from '@/app/store/store';
import { LineIcon } from '@/design/icons/LineIcon';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { Pressable } from '@/design/press/pressables';
import { tailwind } from '@/design/styling/utility-classes';
import { floatingShadow } from '@/design/tokens/shadows';
import { selectSearch } from '@/ride/search/record/search-selectors';

const openStage = (stage: BottomSheetStage, src: string) =>
  void dispatch(sessionActions.setBottomSheetStage({ stage, src }));

/** Where one goes back to from a stage that has no way back of its own. */
const waysBack: Partial<Record<BottomSheetStage, () => void>> = {
  ConfirmPickup: () => openStage(BottomSheetStage.Search, 'confirmPickup_back'),
  ChooseRide() {
    const state = store.getState();
    // The ride is being booked.
    if (selectSearch(state).estimatesStarted) return;
    const { chooseRideGoBackStage } = state.session;
    dispatch(sessionActions.setSourceSetUsingPin(false));
    openStage(chooseRideGoBackStage ?? BottomSheetStage.Search, 'chooseRide_back');
  },
};

/** The buttons that float over the map while a ride is being put together. */
export function NavigationButtonOverlay() {
  const { top } = useSafeAreaInsets();
  const goBack = waysBack[useAppSelector(selectBottomSheetStage)];
  useDebounceBackPress(() => {
    goBack?.();
    return goBack !== undefined;
  });
  if (!goBack) return null;
  return (
    <View style={[tailwind.style('absolute'), { top, start: 16 }]} pointerEvents="box-none">
      <Pressable
        testID="stage-back"
        eventName="stage-back"
        accessibilityRole="button"
        accessibilityLabel="Back button"
        onPress={goBack}
        style={[
          tailwind.style('w-11 h-11 rounded-full bg-white items-center justify-center'),
          floatingShadow,
        ]}
      >
        <LineIcon name="arrow-left" size={22} />
      </Pressable>
    </View>
  );
}
