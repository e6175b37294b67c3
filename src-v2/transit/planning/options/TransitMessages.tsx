/*
 * Draws the two messages that can stand where journeys would be: still looking, and none
 * available. Both fill in one shared card, which lays out an icon, a text and an optional trailing
 * element. The card holds no state, so the caller decides which message shows and for how long.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import { OverlayShimmer } from '@/design/loading/OverlayShimmer';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { type AnyTextKey, useTranslate } from '@/i18n/translate';
import { ModeIcon, ModeTile } from '../../modes/ModeIcon';
import { optionTexts as texts } from './option-texts';

interface TransitStatusCardProps {
  icon: ReactNode;
  /**
   * Read out in place of the icon, which is exposed as a single image; the visible text is
   * separate.
   */
  iconLabelKey: AnyTextKey;
  textKey: AnyTextKey;
  trailing?: ReactNode;
  showShimmer?: boolean;
}

/**
 * The shimmer comes first among the children, so the icon and text are drawn over it, and the
 * hidden overflow clips it to the rounded corners. The text takes the free width and is cut off
 * after two lines, which leaves room for the trailing element.
 */
function TransitStatusCard({ icon, iconLabelKey, textKey, trailing, showShimmer }: TransitStatusCardProps) {
  const theme = useTheme();
  const t = useTranslate();
  return (
    <View
      style={theme.style('min-h-[70px] flex-row items-center gap-3 px-3 rounded-2xl bg-fill overflow-hidden')}
    >
      {showShimmer && <OverlayShimmer />}
      <View
        accessible
        role="img"
        accessibilityLabel={t(iconLabelKey)}
        style={theme.style('w-11 items-center')}
      >
        {icon}
      </View>
      <Text textKey={textKey} type="body" numberOfLines={2} style={theme.style('flex-1')} />
      {trailing}
    </View>
  );
}

export const TransitLoadingMessage = () => (
  <TransitStatusCard
    showShimmer
    textKey={texts.FindingBestOptionsForTrip}
    icon={<ModeTile type="metro" />}
    iconLabelKey={texts.FindingTransitOption}
  />
);

/**
 * The badge sits 3 beyond the icon's top right corner. Its backing has the same fill as the card,
 * so it looks cut out of the icon.
 */
function MetroWithAlert() {
  const theme = useTheme();
  return (
    <View>
      <ModeIcon type="metro" size={24} color={theme.text} />
      <View style={theme.style('absolute -top-[3px] -right-[3px] rounded-full bg-fill')}>
        <LineIcon name="alert" size={12} strokeWidth={3} color={theme.danger} />
      </View>
    </View>
  );
}

/**
 * Only reports the press; the parent has to stop rendering the message. The cross is 20 wide, and
 * a hit slop of 12 on each side brings the touch area to 44.
 */
export function TransitUnavailableMessage({ onDismiss }: { onDismiss(): void }) {
  const t = useTranslate();
  return (
    <TransitStatusCard
      textKey={texts.PublicTransitNotAvailableForRoute}
      icon={<MetroWithAlert />}
      iconLabelKey={texts.TransitOptionUnavailable}
      trailing={
        <Pressable
          testID="transit_unavailable_dismiss"
          eventName="transit_unavailable_dismiss"
          accessibilityRole="button"
          accessibilityLabel={t(texts.Dismiss)}
          hitSlop={12}
          onPress={onDismiss}
        >
          <LineIcon name="close" size={20} />
        </Pressable>
      }
    />
  );
}
