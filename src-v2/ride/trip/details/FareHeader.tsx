/*
 * Lays out the fare on the right and, on the left, its heading with the way of payment beneath.
 * FareProps is also the base of other fare views, which get the fare as finished text and print it
 * untranslated.
 */
import { View } from 'react-native';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { type AnyTextKey, useTranslate } from '@/i18n/translate';
import { detailsTexts as texts } from './details-texts';

export interface FareProps {
  /** With its currency. */
  fare: string;
  /**
   * Left out, the line about payment isn't drawn.
   */
  paymentKey?: AnyTextKey;
}

/** The estimated fare, and how it is paid. */
export function FareHeader({ fare, paymentKey, isCompact }: FareProps & { isCompact?: boolean }) {
  const t = useTranslate();
  return (
    <View style={tailwind.style('flex-row items-center justify-between gap-3')}>
      <View style={tailwind.style('shrink')}>
        <Text textKey={texts.Fareestimate} type="subhead-3" />
        {paymentKey && <Text textKey={paymentKey} type="body-subtext" />}
      </View>
      <Text
        testID="booked-fare"
        textWithoutTranslation={fare}
        accessibilityLabel={t(texts.FareEstimateOf, [fare])}
        type={isCompact ? 'title-3' : 'title-2'}
      />
    </View>
  );
}
