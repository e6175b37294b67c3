import { View } from 'react-native';
import type { BookingAPIEntity } from '@/api/entities/bookings';
import type { RideAPIEntity } from '@/api/entities/rides';
import { LineIcon } from '@/design/icons/LineIcon';
import type { LineIconName } from '@/design/icons/line-icons';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { colors } from '@/design/tokens/colors';
import { formatCurrencyWithSymbol } from '@/i18n/money';
import { getTranslationString } from '@/i18n/translate';
import { amountOf, fareChangeOf } from './fare-change';
import { fareUpdatedText } from './fare-updated-text';

const FareLine = ({ icon, text }: { icon: LineIconName; text: string }) => (
  <View style={tailwind.style('flex-row items-center justify-center gap-2')}>
    <LineIcon name={icon} size={18} color={colors.neutral700} />
    <Text
      textWithoutTranslation={text}
      type="body"
      style={[tailwind.style('shrink text-center'), { color: colors.neutral800 }]}
    />
  </View>
);

/** Tells whether the toll is in the fare, or still to be paid. */
function tollText({ fareBreakup, estimatedFareBreakup, estimatedFareWithCurrency }: BookingAPIEntity) {
  const included = amountOf(fareBreakup, 'TOLL_CHARGES');
  const toll = included ?? amountOf(estimatedFareBreakup, 'TOLL_CHARGES');
  if (toll === undefined) return '';
  const note = getTranslationString(included === undefined ? 'tollchargesexcluded' : 'tollchargesincluded');
  return `${formatCurrencyWithSymbol(toll, estimatedFareWithCurrency.currency)} ${note}`;
}

/** What there is to say about the fare of a completed ride; often nothing. */
export function FareLines({ booking, ride }: { booking: BookingAPIEntity; ride: RideAPIEntity }) {
  const change = fareUpdatedText(fareChangeOf(booking, ride));
  const toll = tollText(booking);
  return (
    <>
      {!!change && <FareLine icon="alert" text={change} />}
      {!!toll && <FareLine icon="ticket" text={toll} />}
    </>
  );
}
