/*
 * Renders a single coupon as a row in one of two forms, picked by `isApplied`. An applied coupon
 * becomes a confirmation with a check mark and an optional note; otherwise the row states the gain
 * and carries a button that calls `onApply`. It keeps no state, so the switch from one form to the
 * other happens when the parent passes a new `isApplied`.
 */
import { View } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import { Image } from '@/design/pictures/Image';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { amountText } from '@/i18n/formats/money';
import { useTranslate } from '@/i18n/translate';
import { couponTexts as texts } from './coupon-texts';

interface ApplyCouponBarProps {
  offerCode: string;
  /**
   * A plain number, formatted here by `amountText`. Once the coupon is applied it isn't shown;
   * `note` takes its place.
   */
  amountSaved: number;
  /** "CASHBACK", or a discount. */
  offerType?: string;
  isApplied: boolean;
  onApply?(): void;
  /** What the applied coupon comes to. */
  note?: string;
}

/** One coupon: what it brings, or that it is in force. */
export function ApplyCouponBar({
  offerCode,
  amountSaved,
  offerType,
  isApplied,
  onApply,
  note,
}: ApplyCouponBarProps) {
  const t = useTranslate();
  const theme = useTheme();
  const row = theme.style(
    'flex-row items-center gap-2 px-3 py-1 min-h-[44px] rounded-xl',
    isApplied ? 'bg-successSoft' : 'bg-page',
  );
  // The row is read out as one element, so the label has to repeat what the texts inside say.
  // Filtering drops a missing note along with its comma: “Coupon CITY20 applied, You pay ₹90” with
  // the note, “Coupon CITY20 applied” without it.
  if (isApplied)
    return (
      <View
        testID="simple_estimate_apply_coupon_bar"
        accessible
        role="img"
        aria-label={[t(texts.CouponIsApplied, [offerCode]), note].filter(Boolean).join(', ')}
        style={row}
      >
        <LineIcon name="check" size={18} color={theme.success} />
        <View style={theme.style('flex-1')}>
          <Text type="body-2" tone="success" numberOfLines={1}>
            <Text textWithoutTranslation={offerCode} type="body-800" tone="success" />{' '}
            <Text textKey={texts.Applied} type="body-2" tone="success" />
          </Text>
          {note && <Text textWithoutTranslation={note} type="body-4" numberOfLines={1} />}
        </View>
      </View>
    );
  // Only the exact type “CASHBACK” gets the cashback sentence. Any other type, or none, reads as a
  // discount.
  return (
    <View testID="simple_estimate_apply_coupon_bar" style={row}>
      <Image image="zv_ic_rupee_coin" style={{ width: 24, height: 24 }} />
      <Text
        textKey={offerType === 'CASHBACK' ? texts.OfferCashbackWithCode : texts.OfferDiscountWithCode}
        args={[amountText(amountSaved), offerCode]}
        type="body-5"
        numberOfLines={2}
        style={theme.style('flex-1')}
      />
      <Pressable
        testID="apply-promoted-coupon-button"
        eventName="apply-promoted-coupon-button"
        accessibilityRole="button"
        accessibilityLabel={t(texts.ApplyCouponOf, [offerCode])}
        onPress={onApply}
        style={theme.style('h-11 ps-3 justify-center')}
      >
        <Text textKey={texts.Apply} type="callout" tone="info" />
      </Pressable>
    </View>
  );
}
