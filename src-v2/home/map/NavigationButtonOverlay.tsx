import { View } from 'react-native';
import { useDebounceBackPress } from '@/app/back-press/use-debounce-back-press';
import { gotoStage } from '@/app/session/goto-stage';
import { BottomSheetStage } from '@/app/session/session-enums';
import { selectBottomSheetStage, selectIsRentalSearch } from '@/app/session/session-selectors';
import { sessionActions } from '@/app/session/session-slice';
import { useAppSelector } from '@/app/store/hooks';
import { type AppState, dispatch, store } from '@/app/store/store';
import { LineIcon } from '@/design/icons/LineIcon';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { Pressable } from '@/design/press/pressables';
import { refsContext } from '@/design/sheet/shared-refs/refs-context';
import { useTheme } from '@/design/theme/theme';
import { floatingShadow } from '@/design/tokens/shadows';
import { useTranslate } from '@/i18n/translate';
import { leaveSearch } from '@/places/search/steps/leave-search';
import { selectIsBeingBooked } from '@/ride/search/record/search-selectors';
import { returnToRental } from '@/ride/search/rentals/rental-choice';
import { revertWalk } from '@/ride/search/walk/revert-walk';
import { selectRestriction } from '../gate/select-restriction';

/**
 * Goes back to where the places were chosen. For a rental that isn't the search for places: whatever the
 * rider looked for there would become a rental, too.
 */
function backToPlaces(stage: BottomSheetStage, src: string) {
  const state = store.getState();
  if (!selectIsRentalSearch(state)) gotoStage(stage, src);
  else if (state.session.goBackToRental) returnToRental();
  else leaveSearch(src);
}

/** Does nothing while drivers are being asked anew, since the search can't be stopped then. */
function askToStopSearch() {
  if (!selectIsBeingBooked(store.getState())) refsContext.stopSearchModalRef.current?.present();
}

const leaveRestricted = () => leaveSearch('restricted_back');

/** Where one goes back to from a stage that has no way back of its own. */
const waysBack: Partial<Record<BottomSheetStage, () => void>> = {
  ConfirmPickup: () => backToPlaces(BottomSheetStage.Search, 'confirmPickup_back'),
  LookingForRides: askToStopSearch,
  SelectQuote: askToStopSearch,
  ChooseTripMode() {
    if (!selectIsBeingBooked(store.getState())) gotoStage(BottomSheetStage.ChooseRide, 'chooseTripMode_back');
  },
  ChooseRide() {
    const state = store.getState();
    // Back does nothing while the ride is being booked.
    if (selectIsBeingBooked(state)) return;
    const { chooseRideGoBackStage } = state.session;
    revertWalk();
    dispatch(sessionActions.setSourceSetUsingPin(false));
    backToPlaces(chooseRideGoBackStage ?? BottomSheetStage.Search, 'chooseRide_back');
  },
};

/**
 * The notice of a restriction stands in the place of every stage, so the only way back from there is home.
 */
function selectWayBack(state: AppState) {
  const stage = selectBottomSheetStage(state);
  return stage !== BottomSheetStage.Home && selectRestriction(state) ? leaveRestricted : waysBack[stage];
}

/** The buttons that float over the map while a ride is being put together. */
export function NavigationButtonOverlay() {
  const t = useTranslate();
  const theme = useTheme();
  const { top } = useSafeAreaInsets();
  const goBack = useAppSelector(selectWayBack);
  useDebounceBackPress(() => {
    goBack?.();
    return goBack !== undefined;
  });
  if (!goBack) return null;
  return (
    <View style={[theme.style('absolute z-10'), { top, start: 16 }]} pointerEvents="box-none">
      <Pressable
        testID="stage-back"
        eventName="stage-back"
        accessibilityRole="button"
        accessibilityLabel={t('BackButton')}
        onPress={goBack}
        style={[theme.style('w-11 h-11 rounded-full bg-surface items-center justify-center'), floatingShadow]}
      >
        <LineIcon name="arrow-left" size={22} />
      </Pressable>
    </View>
  );
}
