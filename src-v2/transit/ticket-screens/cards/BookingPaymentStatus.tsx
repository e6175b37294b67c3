/*
 * Tells the rider that a leg was cancelled or its booking failed and, where the refund's status
 * has a text, how the refund stands. LegOutcome does the choosing: it turns away other ticket
 * statuses, reads the refund data of that single leg and looks the status up in refundLines.
 * BookingPaymentStatus draws what it is handed and holds one piece of state, whether the
 * explanation is unfolded.
 */
import { useState } from 'react';
import { View } from 'react-native';
import Animated, { FadeInDown, FadeOut, useAnimatedStyle, withTiming } from 'react-native-reanimated';
import type { LegInfo } from '@/api/entities/transit/journeys';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import type { TextKey } from '@/i18n/english';
import { amountText } from '@/i18n/formats/money';
import type { TranslationArg } from '@/i18n/translation-args';
import { extractRefundDataFromLegs } from '@/payments/refunds/extract-refund-data';
import type { UnifiedRefundStatus } from '@/payments/refunds/refund-table';
import type { LegTicketStatus } from '../../tickets/ticket-status';
import { ticketTexts as texts } from '../../tickets/ticket-texts';

interface BookingPaymentStatusProps {
  primaryTextKey: TextKey;
  /**
   * Without this line there is nothing to press, so infoTextKey can't be unfolded either.
   */
  secondaryTextKey?: TextKey;
  secondaryTextArgs?: readonly TranslationArg[];
  /** What a press on the secondary line unfolds. */
  infoTextKey?: TextKey;
}

function BookingPaymentStatus({
  primaryTextKey,
  secondaryTextKey,
  secondaryTextArgs,
  infoTextKey,
}: BookingPaymentStatusProps) {
  const theme = useTheme();
  const [isExpanded, setIsExpanded] = useState(false);
  // Worked out anew when isExpanded changes. The timing starts from the current angle, so a second
  // press halfway turns the chevron back from where it is.
  const turning = useAnimatedStyle(() => ({
    transform: [{ rotate: withTiming(isExpanded ? '180deg' : '0deg') }],
  }));
  return (
    <View testID="booking-payment-status" style={theme.style('gap-1 px-4 py-3 rounded-2xl bg-warningSoft')}>
      <View style={theme.style('flex-row items-center gap-2')}>
        <LineIcon name="alert" size={18} color={theme.warning} />
        <Text textKey={primaryTextKey} type="callout-2" style={theme.style('flex-1')} />
      </View>
      {secondaryTextKey && (
        <Pressable
          testID="refund-processing"
          eventName="refund-processing"
          accessibilityRole="button"
          aria-expanded={isExpanded}
          onPress={() => setIsExpanded(!isExpanded)}
          style={theme.style('min-h-9 flex-row items-center gap-2')}
        >
          <Text
            textKey={secondaryTextKey}
            args={secondaryTextArgs}
            type="body-1"
            style={theme.style('flex-1')}
          />
          <Animated.View style={turning}>
            <LineIcon name="chevron-down" size={18} />
          </Animated.View>
        </Pressable>
      )}
      {isExpanded && (
        <Text
          entering={FadeInDown}
          exiting={FadeOut.duration(100)}
          textKey={infoTextKey}
          type="body-4"
          tone="muted"
        />
      )}
    </View>
  );
}

/**
 * The two texts are read by position: first the line in view, then the explanation behind it. The
 * map may lack a status, and a leg with such a status shows its headline alone.
 */
export const refundLines: Partial<Record<UnifiedRefundStatus, [line: TextKey, info: TextKey]>> = {
  REFUND_PENDING: [texts.TicketRefundPending, texts.TicketRefundPendingInfo],
  MANUAL_REVIEW: [texts.TicketRefundInReview, texts.TicketRefundInReviewInfo],
  REFUND_SUCCESS: [texts.TicketRefundDone, texts.TicketRefundDoneInfo],
  REFUND_FAILURE: [texts.TicketRefundFailed, texts.TicketRefundFailedInfo],
};

/** Says of a cancelled or failed leg that it is, and where its refund stands. */
export function LegOutcome({ leg, status }: { leg: LegInfo; status: LegTicketStatus }) {
  if (status !== 'cancelled' && status !== 'failed') return null;
  // A leg without refund data falls back to the empty object, which leaves the status undefined
  // and the amount 0.
  const { refundStatus, refundAmount = 0 } = extractRefundDataFromLegs([leg]) ?? {};
  // With no status or no entry both keys stay undefined. The amount is formatted and passed on
  // regardless, but a 0 from the fallback isn't seen then, because the line that would carry it is
  // not drawn.
  const [line, info] = (refundStatus && refundLines[refundStatus]) ?? [];
  return (
    <BookingPaymentStatus
      primaryTextKey={status === 'cancelled' ? texts.TicketWasCancelled : texts.TicketBookingDidNotGoThrough}
      secondaryTextKey={line}
      secondaryTextArgs={[amountText(refundAmount)]}
      infoTextKey={info}
    />
  );
}
