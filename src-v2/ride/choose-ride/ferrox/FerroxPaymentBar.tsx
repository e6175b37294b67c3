/*
 * Draws a button that names the payment method in use, as a two-line tile when `compact` and as a
 * full-width row otherwise. It keeps no payment state: the label, the icon and the failed charge
 * come in as props, and a press goes straight to `onPress`. Both layouts share one Pressable, so
 * its test ID, event name and press handlers are the same whichever is drawn.
 */
import { View } from 'react-native';
import Animated from 'react-native-reanimated';
import { LineIcon } from '@/design/icons/LineIcon';
import { useMountEnterStyle } from '@/design/motion/use-mount-enter-style';
import { Pressable } from '@/design/press/pressables';
import { useScaleAnimation } from '@/design/press/use-scale-animation';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { cardTexts } from '@/payments/cards/card-texts';
import { ferroxConfirmSize } from './FerroxConfirmButton';
import { useFerroxPalette } from './ferrox-palette';
import { ferroxTexts as texts } from './ferrox-texts';

interface FerroxPaymentBarProps {
  /**
   * Shown as it is in the compact form and put into "Paid with {0}" in the wide one, so it must
   * already be in the rider's language.
   */
  label: string;
  icon: 'cash' | 'card';
  compact: boolean;
  /** The card's last charge has failed. */
  wasDeclined?: boolean;
  /**
   * Without it the button is disabled, and the bar only informs.
   */
  onPress?(): void;
}

/** How the ride will be paid. The compact form stands beside the way to book. */
export function FerroxPaymentBar({ label, icon, compact, wasDeclined, onPress }: FerroxPaymentBarProps) {
  const theme = useTheme();
  const { footerText: color, cardFill: backgroundColor } = useFerroxPalette();
  // The entrance moves the outer view and the press scales the inner one. On a single view, the
  // later transform in the style array would replace the earlier one.
  const entering = useMountEnterStyle({ delay: 100, duration: 350, fromTranslateY: 8 });
  const { handlers, animatedStyle: pressed } = useScaleAnimation();
  // Only the compact form takes `flex: 1`, to share its row with a neighbour. There the failed
  // charge replaces "Pay via", while the wide form adds it as a second line.
  return (
    <Animated.View style={[compact && { flex: 1 }, entering]}>
      <Pressable
        testID="ferrox_payment_bar"
        eventName="ferrox_payment_bar"
        accessibilityRole="button"
        disabled={!onPress}
        onPress={onPress}
        {...handlers}
      >
        {compact ? (
          <Animated.View
            style={[theme.style('justify-center px-3'), ferroxConfirmSize, { backgroundColor }, pressed]}
          >
            <View style={theme.style('flex-row items-center justify-between')}>
              <Text
                textKey={wasDeclined ? cardTexts.CardWasDeclined : texts.PayVia}
                type="body-6"
                tone={wasDeclined ? 'danger' : 'muted'}
                style={{ flexShrink: 1 }}
              />
              <LineIcon name="chevron-down" size={14} color={color} />
            </View>
            <View style={theme.style('flex-row items-center gap-1')}>
              <LineIcon name={icon} size={14} color={color} />
              <Text
                textWithoutTranslation={label}
                type="body-6"
                numberOfLines={1}
                ellipsizeMode="head"
                style={{ flexShrink: 1, color }}
              />
            </View>
          </Animated.View>
        ) : (
          <Animated.View
            style={[
              theme.style('flex-row items-center gap-3 h-[46px] px-3 rounded-2xl'),
              { backgroundColor },
              pressed,
            ]}
          >
            <LineIcon name={icon} size={22} color={color} />
            <View style={{ flex: 1 }}>
              <Text textKey={texts.PaidWith} args={[label]} type="body-1" style={{ color }} />
              {wasDeclined && <Text textKey={cardTexts.CardWasDeclined} type="body-6" tone="danger" />}
            </View>
            <LineIcon name="chevron-right" size={18} color={theme.muted} />
          </Animated.View>
        )}
      </Pressable>
    </Animated.View>
  );
}
