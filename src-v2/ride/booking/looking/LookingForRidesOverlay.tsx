/*
 * Puts a button over the map that opens a sheet with the searched route and its fare. Button and
 * sheet are apart in the tree and meet through a shared ref: the button presents the sheet, and
 * the sheet's own button dismisses it. In the usual layout the button rides on the home sheet and
 * gives way when that comes too high; in the legacy one it stays in its corner.
 */
import { View } from 'react-native';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';
import { selectSearchedSource, selectSearchedStops } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { Button } from '@/design/button/Button';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { PopUpModal } from '@/design/sheet/PopUpModal';
import { SheetFrame } from '@/design/sheet/SheetFrame';
import { useRefsContext } from '@/design/sheet/shared-refs/refs-context';
import { useAnimatedContextValues } from '@/design/sheet-position/AnimatedValuesProvider';
import { SheetDockedView } from '@/design/sheet-position/SheetDockedView';
import { useTheme } from '@/design/theme/theme';
import { floatingShadow } from '@/design/tokens/shadows';
import { SearchedPlacesHeader } from '../../search/header/SearchedPlacesHeader';
import { CardRideDetails } from '../../shared/details/CardRideDetails';
import { detailsTexts } from '../../shared/details/details-texts';
import { FareRow } from './FareRow';

/**
 * Used twice, for placing the button and for working out whether it still fits. Both must use the
 * same distance.
 */
const ABOVE_SHEET = 54;
const HEADER_HEIGHT = 48;

function TripDetailsSheet() {
  const { surface } = useTheme();
  const { tripDetailsBottomSheetModalRef: sheet } = useRefsContext();
  const source = useAppSelector(selectSearchedSource);
  // May hold gaps where a stop isn't filled in. They are dropped below, so the list shows just the
  // places that are set.
  const stops = useAppSelector(selectSearchedStops);
  return (
    <PopUpModal
      sheetRef={sheet}
      showHandle
      isScrollable
      backgroundStyle={{ backgroundColor: surface, borderRadius: 24 }}
    >
      <SheetFrame testID="searched-trip-details" titleKey={detailsTexts.TripDetailsTitle}>
        <CardRideDetails
          originTitle={source?.title}
          originAddress={source?.subtitle}
          stops={stops.flatMap(stop => (stop ? { area: stop.title, address: stop.subtitle } : []))}
        />
        <FareRow />
        <Button
          type="secondary"
          textKey="Close"
          testID="close-trip-details"
          onPress={() => sheet.current?.dismiss()}
        />
      </SheetFrame>
    </PopUpModal>
  );
}

/**
 * What floats over the map while drivers are asked. The layout "legacy" has only
 * the button, in the upper corner.
 */
export function LookingForRidesOverlay({ layout }: { layout?: string }) {
  const { top } = useSafeAreaInsets();
  const { tripDetailsBottomSheetModalRef: sheet } = useRefsContext();
  // The position is the sheet's top edge, measured down from the top of the screen. With an inset
  // of 44 the header ends at 92: a sheet at 140 puts the button at 86 and hides it, one at 150
  // puts it at 96 and shows it.
  const { sheetAnimatedPosition } = useAnimatedContextValues();
  // A high sheet would push the button onto the header.
  const whileThereIsRoom = useAnimatedStyle(() => ({
    display: sheetAnimatedPosition.get() - ABOVE_SHEET < top + HEADER_HEIGHT ? 'none' : 'flex',
  }));
  // Built once for both layouts, of which only one is rendered, so the test id stays unique.
  const button = (
    <Button
      type="secondary"
      size="md"
      textKey={detailsTexts.TripDetailsTitle}
      testID="home_looking_for_rides_overlay"
      onPress={() => sheet.current?.present()}
      style={[{ borderWidth: 0 }, floatingShadow]}
    />
  );
  return (
    <>
      {layout === 'legacy' ? (
        <View style={{ position: 'absolute', top, end: 16 }}>{button}</View>
      ) : (
        <>
          <SearchedPlacesHeader />
          <SheetDockedView
            hideUntilPositioned
            verticalPosition={ABOVE_SHEET}
            style={{ position: 'absolute', top: 0, end: 16, zIndex: 0 }}
          >
            <Animated.View style={whileThereIsRoom}>{button}</Animated.View>
          </SheetDockedView>
        </>
      )}
      <TripDetailsSheet />
    </>
  );
}
