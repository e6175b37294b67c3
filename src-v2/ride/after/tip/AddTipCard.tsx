/*
 * Shows the state of a ride's tip in one of three ways: a pill with the amount, a button that
 * offers tipping, or nothing. The card keeps no state; it reads `tip` and reports a press through
 * `onOpenTipModal`.
 */
import { View } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { amountText } from '@/i18n/formats/money';
import { tipTexts as texts } from './tip-texts';
import type { Tip } from './use-tip-handling';

/** The tip that was given, or the offer to give one. */
export function AddTipCard({ tip, onOpenTipModal }: { tip: Tip; onOpenTipModal(): void }) {
  const theme = useTheme();
  const { postRideCustomerTip, isSending, currencySymbol } = tip;
  // Comes before the check of `isOpen`, so a tip that was given stays visible after tipping has
  // closed. An amount of 0 counts as no tip and falls through to the offer.
  if (postRideCustomerTip) {
    // The name serves both as a key of the theme, for the icon, and as the tone of the text, so
    // the two match.
    const tone = isSending ? 'muted' : 'success';
    return (
      <View
        testID={isSending ? 'tip-sending' : 'tip-given'}
        aria-live="polite"
        style={theme.style(
          'flex-row items-center justify-center gap-2 h-11 px-4 rounded-full',
          isSending ? 'bg-fill' : 'bg-successSoft',
        )}
      >
        <LineIcon name="gift" size={18} color={theme[tone]} />
        <Text
          textKey={isSending ? texts.SendingYourTip : texts.YouTippedAmount}
          args={[amountText(postRideCustomerTip, currencySymbol)]}
          type="body-1"
          tone={tone}
        />
      </View>
    );
  }
  if (!tip.isOpen) return null;
  return (
    <Pressable
      testID="review_feedback_tip_driver"
      eventName="review_feedback_tip_driver"
      accessibilityRole="button"
      onPress={onOpenTipModal}
      style={theme.style('flex-row items-center gap-3 px-3 py-2.5 rounded-2xl bg-surface border border-line')}
    >
      <View style={theme.style('w-10 h-10 items-center justify-center rounded-full bg-accent')}>
        <LineIcon name="gift" size={20} color={theme.onAccent} />
      </View>
      <View style={theme.style('flex-1')}>
        <Text textKey={texts.Tipyourdriver} type="callout-1" />
        <Text textKey={texts.One_Zero_Zero_GoesToYourDriver} type="body-subtext" />
      </View>
      <LineIcon name="chevron-right" size={20} color={theme.faint} />
    </Pressable>
  );
}
