/*
 * Draws a refund status as a coloured pill, and offers a ready-made pill for a booking's deposit.
 * Colours and icon are both looked up by status in the refund tables. The deposit variant first
 * turns the deposit into the refund record, takes status and text from it, and hands that same
 * record to the caller on a press.
 */
import { type StyleProp, View, type ViewStyle } from 'react-native';
import type { BookingDepositInfo } from '@/api/entities/money/payments';
import { LineIcon } from '@/design/icons/LineIcon';
import { TouchableOpacity } from '@/design/press/pressables';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import type { AnyTextKey } from '@/i18n/translate';
import type { TranslationArg } from '@/i18n/translation-args';
import { type RefundData, toDepositRefundData } from './refund-data';
import {
  DEPOSIT_REFUND_PILL_TEXT,
  REFUND_PILL_COLORS,
  refundTable,
  type UnifiedRefundStatus,
} from './refund-table';

export const CHECK_CIRCLE = ['M12 21a9 9 0 100-18 9 9 0 000 18z', 'M8 12.5l3 3 5-6'];
/**
 * The keys are the icon names used in the refund table. A value is either the name of a glyph or a
 * list of path strings to draw.
 */
const icons = { done: CHECK_CIRCLE, failed: 'alert', waiting: 'clock' } as const;

interface RefundStatusPillProps {
  status: UnifiedRefundStatus;
  textKey: AnyTextKey;
  args?: readonly TranslationArg[];
  /**
   * Its presence also decides the looks: with it the pill is a button with a chevron, without it a
   * plain view.
   */
  onPress?(): void;
  testID: string;
}

export function RefundStatusPill({ status, textKey, args, onPress, testID }: RefundStatusPillProps) {
  const colors = REFUND_PILL_COLORS[status];
  // A status may have no icon in the table, and the pill then starts with its text.
  const { icon } = refundTable[status];
  const style = [
    tailwind.style('flex-row items-center self-start gap-1.5 h-8 px-3 rounded-full'),
    { backgroundColor: colors.background },
  ];
  const content = (
    <>
      {icon && <LineIcon name={icons[icon]} size={14} strokeWidth={2.5} color={colors.icon} />}
      <Text textKey={textKey} args={args} type="body-7" numberOfLines={1} style={{ color: colors.text }} />
      {onPress && <LineIcon name="chevron-right" size={14} color={colors.text} />}
    </>
  );
  // The slop adds 6 on each side, so a pill 32 high, as h-8 is in Tailwind's usual scale, can be
  // pressed over 44.
  return onPress ? (
    <TouchableOpacity
      testID={testID}
      eventName={testID}
      accessibilityRole="button"
      activeOpacity={0.7}
      hitSlop={6}
      onPress={onPress}
      style={style}
    >
      {content}
    </TouchableOpacity>
  ) : (
    <View testID={testID} style={style}>
      {content}
    </View>
  );
}

interface DepositRefundPillProps {
  bookingId: string;
  deposit?: BookingDepositInfo;
  currency?: string;
  onOpen?(refund: RefundData): void;
  testID: string;
  style?: StyleProp<ViewStyle>;
}

export function DepositRefundPill({
  bookingId,
  deposit,
  currency,
  onOpen,
  testID,
  style,
}: DepositRefundPillProps) {
  // There is no record without a deposit or for a deposit status that has nothing to do with
  // refunds. Returning null before the wrapping View also drops the caller's style, so no empty
  // margin stays behind.
  const refund = toDepositRefundData(bookingId, deposit, currency);
  if (!refund?.refundStatus) return null;
  // The handler is wrapped only when the caller gave one. An arrow function passed regardless
  // would make each pill look and act like a button.
  return (
    <View style={style}>
      <RefundStatusPill
        status={refund.refundStatus}
        textKey={DEPOSIT_REFUND_PILL_TEXT[refund.refundStatus]}
        testID={testID}
        onPress={onOpen && (() => onOpen(refund))}
      />
    </View>
  );
}
