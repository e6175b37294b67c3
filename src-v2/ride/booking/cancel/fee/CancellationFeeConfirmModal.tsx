/*
 * Puts the question whether to cancel at the given cost, with a picture, a link to the explanation
 * and the two answers. The cost picks both the heading and the sentence below it: a known fee is
 * named, and an unknown one is said to be unknown. It holds no state and cancels nothing itself;
 * presses go to the caller's callbacks.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { Pressable } from '@/design/press/pressables';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { amountText } from '@/i18n/formats/money';
import { useTranslate } from '@/i18n/translate';
import type { CancellationCost } from '../cancellation-cost';
import { CancelKeepRideButtons, type CancelKeepRideProps } from './CancelKeepRideButtons';
import { CancellationRideImage } from './CancellationRideImage';
import { feeTexts, useGetRemoteConfigTexts } from './cancellation-texts';

interface CancellationFeeConfirmModalProps extends CancelKeepRideProps {
  /**
   * A ride that is free to cancel has no value here: `askForCost` gives undefined for it, which
   * this type leaves out.
   */
  resolvedFee: CancellationCost;
  image: string;
  /** What else the rider should know first. */
  note?: ReactNode;
  onWhyPress(): void;
}

/** Names what cancelling costs, or that nobody can tell now, and asks whether the rider still wants to. */
export function CancellationFeeConfirmModal(props: CancellationFeeConfirmModalProps) {
  // What remains in `buttons` goes to the two buttons as it is. A new prop that is meant for this
  // modal alone has to be taken out here, too.
  const { resolvedFee, image, note, onWhyPress, ...buttons } = props;
  const t = useTranslate();
  const { cancellationFeeOnNextRideText } = useGetRemoteConfigTexts().getCancellationTexts;
  const sentence = () => {
    // Has to come first, since "unknown" has neither an amount nor a currency to read below.
    if (resolvedFee === 'unknown') return t(feeTexts.FeeNotKnown);
    const fee = amountText(resolvedFee.amount, resolvedFee.currency);
    // The operators' words follow the amount, so they have to read on from it: a fee of 30 gives
    // the formatted 30, a space and "fee will be charged as a cancellation fee on your next ride."
    return resolvedFee.isOnNextRide
      ? `${fee} ${cancellationFeeOnNextRideText}`
      : t(feeTexts.CancellationFeeIs, [fee]);
  };
  return (
    <View testID="cancellation-fee-confirm" style={tailwind.style('gap-4')}>
      <View accessibilityLiveRegion="polite" style={tailwind.style('gap-1')}>
        <Text
          textKey={resolvedFee === 'unknown' ? feeTexts.CancelAllTheSame : 'CancelForFee'}
          type="title-3"
          accessibilityRole="header"
        />
        <Text textWithoutTranslation={sentence()} type="body-2" />
        {note}
        <Pressable
          testID="cancellation-fee-confirm-why"
          eventName="cancellation-fee-confirm-why"
          accessibilityRole="button"
          accessibilityLabel={t(feeTexts.WhyQuestion)}
          accessibilityHint={t(feeTexts.WhyHint)}
          onPress={onWhyPress}
          style={tailwind.style('self-start min-w-11 h-11 -my-2.5 justify-center')}
        >
          <Text
            textKey={feeTexts.Why}
            type="callout-1"
            tone="info"
            numberOfLines={1}
            style={tailwind.style('underline')}
          />
        </Pressable>
      </View>
      <CancellationRideImage image={image} />
      <CancelKeepRideButtons {...buttons} />
    </View>
  );
}
