/*
 * Shows a one-row notice about public transport: either that options are still being looked for,
 * or that the route has none. Both notices fill the same card, which sets the layout and leaves
 * icon, text and an optional element at the end to them. Neither holds state; closing the second
 * is up to the parent.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pulse } from '@/design/loading/Shimmer';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { type AnyTextKey, useTranslate } from '@/i18n/translate';
import { ModeTile } from '../modes/ModeIcon';
import { optionTexts as texts } from './option-texts';

/**
 * The text takes the width that is left and is cut after two lines, so a long translation can't
 * push the trailing element out.
 */
function TransitStatusCard({
  icon,
  textKey,
  trailing,
}: {
  icon: ReactNode;
  textKey: AnyTextKey;
  trailing?: ReactNode;
}) {
  const theme = useTheme();
  return (
    <View style={theme.style('min-h-[70px] flex-row items-center gap-3 px-3 rounded-2xl bg-fill')}>
      <View style={theme.style('w-11 items-center')}>{icon}</View>
      <Text textKey={textKey} type="body" numberOfLines={2} style={theme.style('flex-1')} />
      {trailing}
    </View>
  );
}

/**
 * The pulsing tile is the sign of progress.
 */
export const TransitLoadingMessage = () => (
  <TransitStatusCard
    textKey={texts.FindingBestOptionsForTrip}
    icon={
      <Pulse from={0.4} to={1}>
        <ModeTile type="metro" />
      </Pulse>
    }
  />
);

/**
 * Stays until the parent stops rendering it in answer to the dismiss press.
 */
export function TransitUnavailableMessage({ onDismiss }: { onDismiss(): void }) {
  // The accessibility label is given as a finished string, unlike the card's text, which is passed
  // as a key.
  const t = useTranslate();
  return (
    <TransitStatusCard
      textKey={texts.PublicTransitNotAvailableForRoute}
      icon={<LineIcon name="train" />}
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
