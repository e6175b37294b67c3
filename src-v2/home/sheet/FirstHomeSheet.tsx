import { StyleSheet, View } from 'react-native';
import { BottomSheetStage } from '@/app/session/session-enums';
import { selectBottomSheetStage } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import type { AppState } from '@/app/store/store';
import { selectAppConfig } from '@/config/selectors';
import { FerroxSheetHandle } from '@/design/sheet/SheetHandleBar';
import { tailwind } from '@/design/styling/utility-classes';
import { sheetShadow } from '@/design/tokens/shadows';
import { selectRestriction } from '../gate/select-restriction';
import { earlyPress } from '../search-bar/early-press';
import { SearchBar } from '../search-bar/SearchBar';
import { GreetingHeader } from './GreetingHeader';

/**
 * Whether the home sheet begins with the search bar: not in the middle of a search,
 * nor where the rider can't book.
 */
const selectBeginsWithSearchBar = (state: AppState) =>
  selectBottomSheetStage(state) === BottomSheetStage.Home &&
  selectAppConfig(state).appType === 'ride-hailing' &&
  !selectRestriction(state);

/**
 * The top of the home sheet, in its place and at work from the app's very first frame. The rest of home is
 * drawn behind it, which takes several frames more, and then takes its place.
 */
export function FirstHomeSheet() {
  const isWanted = useAppSelector(selectBeginsWithSearchBar);
  const height = useAppSelector(state => selectAppConfig(state).uiConfig.homeScreenSnapPoints[0]);
  if (!isWanted) return null;
  return (
    <View style={[styles.sheet, { height: height as number | `${number}%` }]}>
      <FerroxSheetHandle />
      <GreetingHeader />
      <View style={tailwind.style('pt-1')}>
        <SearchBar testID="home_where_are_you_going_first" onPressSearchInput={earlyPress.note} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  sheet: {
    position: 'absolute',
    bottom: 0,
    left: 0,
    right: 0,
    backgroundColor: '#FFFFFF',
    borderTopLeftRadius: 24,
    borderTopRightRadius: 24,
    ...sheetShadow,
  },
});
