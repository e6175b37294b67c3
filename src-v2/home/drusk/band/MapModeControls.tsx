/*
 * Draws the controls over the opened map: a top row with the stops switch and the close button, a
 * notice, and the recenter button. `useMapModeControls` turns the sheet's height, the safe area
 * and the app config into offsets and flags, and the component places its parts by them. The
 * notice and the recenter button get the same bottom offset, so a change of the sheet's height
 * reaches both. Presses go back to the owner through the two callbacks.
 */
import { StyleSheet, View } from 'react-native';
import { useSharedValue } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { useTranslate } from '@/i18n/translate';
import { RecenterButton } from '@/maps/controls/RecenterButton';
import { NearbyFetchNotice } from '../map/NearbyFetchNotice';
import { transitHomeTexts as texts } from '../transit-home-texts';
import { StopsToggle } from './StopsToggle';

const RECENTER_BUTTON_SIZE = 44;
const GAP_OVER_SHEET = 12;
const GAP_WITHOUT_SHEET = 10;
const TOP_GAP = 8;
/** Fixed values for the recenter button, which elsewhere moves with the home sheet. */
const AT_REST = { position: 46, index: 0.8 };

interface MapModeControlsProps {
  /** How far the sheet's top edge is above the bottom. */
  sheetTop: number;
  onCollapsePress(): void;
  onRecenterPress(): void;
  /**
   * Left out, it counts as false, and the button shows.
   */
  hideRecenter?: boolean;
}

function useMapModeControls({ sheetTop, hideRecenter }: MapModeControlsProps) {
  const { top, bottom } = useSafeAreaInsets();
  const { nearByBusConfig } = useAppSelector(selectAppConfig).flowConfig;
  // With a sheet of 200 points, `recenterBottom` is 200 + 12 = 212, and the safe area isn't added.
  // With `sheetTop` at 0 and a bottom inset of 34 it is 34 + 10 = 44.
  return {
    safeTop: top,
    recenterBottom: sheetTop > 0 ? sheetTop + GAP_OVER_SHEET : bottom + GAP_WITHOUT_SHEET,
    sheetAnimatedPosition: useSharedValue(AT_REST.position),
    sheetAnimatedIndex: useSharedValue(AT_REST.index),
    showStopsToggle: nearByBusConfig.enableStopsToggle,
    showRecenter: !hideRecenter,
  };
}

/** What lies over the opened map: the way back, the rider's place and the switch for stops. */
export function MapModeControls(props: MapModeControlsProps) {
  const t = useTranslate();
  const controls = useMapModeControls(props);
  const { safeTop, recenterBottom, sheetAnimatedIndex, sheetAnimatedPosition } = controls;
  // `box-none` lets touches in the gaps pass through to what lies beneath, while the buttons still
  // take theirs. The plain `View` around the switch stays when the switch is hidden:
  // `space-between` needs it as first child to keep the close button at the far end.
  return (
    <View pointerEvents="box-none" style={styles.overlay}>
      <View pointerEvents="box-none" style={[styles.top, { top: safeTop + TOP_GAP }]}>
        <View>{controls.showStopsToggle && <StopsToggle />}</View>
        <Pressable
          testID="drusk_map_collapse"
          eventName="drusk_map_collapse_press"
          accessibilityRole="button"
          accessibilityLabel={t(texts.CloseMap)}
          onPress={props.onCollapsePress}
          style={styles.close}
        >
          <LineIcon name="close" size={22} color="#1B1B1B" />
        </Pressable>
      </View>
      <NearbyFetchNotice bottom={recenterBottom} />
      {controls.showRecenter && (
        <View pointerEvents="box-none" style={[styles.recenter, { bottom: recenterBottom }]}>
          <RecenterButton
            sheetAnimatedIndex={sheetAnimatedIndex}
            sheetAnimatedPosition={sheetAnimatedPosition}
            onPress={props.onRecenterPress}
          />
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  overlay: { ...StyleSheet.absoluteFill, zIndex: 3 },
  top: {
    position: 'absolute',
    left: 16,
    right: 16,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
  },
  close: {
    width: 44,
    height: 44,
    borderRadius: 22,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '#FFFFFF',
    boxShadow: '0 2px 6px rgba(0, 0, 0, 0.12)',
  },
  recenter: { position: 'absolute', left: 0, right: 0, height: RECENTER_BUTTON_SIZE },
});
