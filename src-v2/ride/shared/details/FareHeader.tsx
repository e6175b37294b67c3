import { View } from 'react-native';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { type AnyTextKey, useTranslate } from '@/i18n/translate';
import { detailsTexts as texts } from './details-texts';

export interface FareProps {
  /** With its currency. */
  fare: string;
  /** The ride is over, and this is what it costs. */
  isFinal?: boolean;
  paymentKey?: AnyTextKey;
}

/** The fare, estimated until the ride is over, and how it is paid. */
export function FareHeader({ fare, isFinal, paymentKey, isCompact }: FareProps & { isCompact?: boolean }) {
  const t = useTranslate();
  return (
    <View style={tailwind.style('flex-row items-center justify-between gap-3')}>
      <View style={tailwind.style('shrink')}>
        <Text textKey={isFinal ? 'RideFare' : texts.Fareestimate} type="subhead-3" />
        {paymentKey && <Text textKey={paymentKey} type="body-subtext" />}
      </View>
      <Text
        testID="booked-fare"
        textWithoutTranslation={fare}
        accessibilityLabel={isFinal ? fare : t(texts.FareEstimateOf, [fare])}
        type={isCompact ? 'title-3' : 'title-2'}
      />
    </View>
  );
}
