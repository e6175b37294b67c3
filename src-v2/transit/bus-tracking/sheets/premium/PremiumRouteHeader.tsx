/*
 * Draws a pill holding two pressable stop names joined by an arrow, with a round recenter button
 * beside it. The component keeps no state: each press goes to one of three callbacks from the
 * parent. Both names come from one inner function, so the halves differ only in test ID, spoken
 * texts, name and handler.
 */
import { View } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import { ScalePressable } from '@/design/press/ScalePressable';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { trackingTexts as texts } from '../../../buses/tracking-texts';

interface PremiumRouteHeaderProps {
  /** The rider's boarding stop, which is where the tracked bus is heading. */
  destination: string;
  /**
   * Fills the right half of the pill. `destination` fills the left, source half, because the stop
   * the bus is heading for is where the rider's own journey begins.
   */
  journeyDestinationName: string;
  onSourcePress(): void;
  onDestinationPress(): void;
  onRecenterPress(): void;
}

export function PremiumRouteHeader({
  destination,
  journeyDestinationName,
  onSourcePress,
  onDestinationPress,
  onRecenterPress,
}: PremiumRouteHeaderProps) {
  const t = useTranslate();
  const theme = useTheme();
  // Called as a plain function, not rendered as a component. A component declared here would be a
  // new type on each render, and React would then remount both halves every time.
  const half = (end: 'source' | 'destination', name: string, onPress: () => void) => (
    <ScalePressable
      testID={`premium-bus-route-header-${end}`}
      accessibilityLabel={t(end === 'source' ? texts.SourceStopNamed : texts.DestinationStopNamed, [name])}
      accessibilityHint={t(end === 'source' ? texts.GoesBackToSource : texts.GoesBackToDestination)}
      onPress={onPress}
      containerStyle={theme.style('flex-1')}
      style={theme.style('h-12 items-center justify-center')}
    >
      <Text
        textWithoutTranslation={name}
        type="callout-2"
        tone="onInverse"
        numberOfLines={2}
        style={theme.style('max-w-full text-center')}
      />
    </ScalePressable>
  );
  return (
    <View style={theme.style('flex-row items-center gap-2')}>
      <View style={theme.style('flex-1 flex-row items-center gap-2 px-4 rounded-full bg-inverse')}>
        {half('source', destination, onSourcePress)}
        <LineIcon name="arrow-right" size={16} color={theme.onInverse} />
        {half('destination', journeyDestinationName, onDestinationPress)}
      </View>
      <ScalePressable
        testID="premium-bus-recenter-button"
        accessibilityLabel={t(texts.BusRecenterMap)}
        onPress={onRecenterPress}
        style={theme.style('w-[54px] h-11 items-center justify-center rounded-full bg-inverse')}
      >
        <LineIcon name="locate" size={20} color={theme.onInverse} />
      </ScalePressable>
    </View>
  );
}
