/*
 * Draws the buttons over the top of the map: a pill that leaves the screen or goes back, and a
 * directions button when there is a handler for it. After a route switch the pill and the hardware
 * back press both call `onBackPress`; otherwise the pill calls `onExit` and no hardware handler is
 * mounted here.
 */
import { View } from 'react-native';
import { HardwareBackpressHandler } from '@/app/back-press/HardwareBackpressHandler';
import { LineIcon } from '@/design/icons/LineIcon';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { ScalePressable } from '@/design/press/ScalePressable';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { floatingShadow } from '@/design/tokens/shadows';
import { useTranslate } from '@/i18n/translate';
import { trackingTexts as texts } from '../../buses/tracking-texts';
import type { headerProps } from './sheet-props';

/**
 * Word, icon, test id and hint change together, so each state of the pill is one record. `as
 * const` keeps the icon names as literals, not plain strings.
 */
const EXIT = {
  word: texts.BusExit,
  icon: 'close',
  testID: 'exit-button',
  hint: texts.BusExitHint,
} as const;
const BACK = {
  word: 'Back',
  icon: 'arrow-left',
  testID: 'back-button',
  hint: texts.BusBackHint,
} as const;

export function BusTrackingHeader({
  isVisible,
  routeSwitched,
  onExit,
  onBackPress,
  onDirectionsPress,
}: ReturnType<typeof headerProps>) {
  const theme = useTheme();
  const t = useTranslate();
  const { top } = useSafeAreaInsets();
  const { word, icon, testID, hint } = routeSwitched ? BACK : EXIT;
  // Stands after the hooks, which must run in the same order on every render. A hidden header
  // mounts no hardware back handler either.
  if (!isVisible) return null;

  // `box-none` lets touches between the buttons reach what lies beneath. A top inset of 0 becomes
  // 16, while one of 44 stays 44.
  return (
    <View
      pointerEvents="box-none"
      style={[theme.style('absolute left-4 right-4 flex-row justify-between'), { top: top || 16 }]}
    >
      {routeSwitched && <HardwareBackpressHandler onHardwareBackPress={onBackPress} />}
      <ScalePressable
        testID={testID}
        accessibilityLabel={t(word)}
        accessibilityHint={t(hint)}
        onPress={routeSwitched ? onBackPress : onExit}
        style={[
          theme.style('h-11 flex-row items-center gap-1.5 pl-3 pr-4 rounded-full bg-inverse'),
          floatingShadow,
        ]}
      >
        <LineIcon name={icon} size={18} color={theme.onInverse} />
        <Text textKey={word} type="callout-2" tone="onInverse" />
      </ScalePressable>
      {onDirectionsPress && (
        <ScalePressable
          testID="google-maps-directions-button"
          accessibilityLabel={t(texts.BusOpenMaps)}
          accessibilityHint={t(texts.BusOpenMapsHint)}
          onPress={onDirectionsPress}
          style={[
            theme.style('w-11 h-11 items-center justify-center rounded-full bg-surface'),
            floatingShadow,
          ]}
        >
          <LineIcon name="navigation" size={20} color={theme.info} />
        </ScalePressable>
      )}
    </View>
  );
}
