/*
 * Draws a yellow pill with two columns: the cab's name over its seat and luggage counts on the
 * left, the ride code on the right. Everything comes in through optional props and no state is
 * kept. A missing count drops its icon and number together, while a missing code keeps its place
 * as four dashes.
 */
import { View } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { defineTexts } from '@/i18n/define-texts';
import { useTranslate } from '@/i18n/translate';
import { LuggageIcon } from '../../search/cards/LuggageIcon';

interface VehicleOtpPillProps {
  /**
   * An empty string counts as missing: the dashes are shown and no spelled-out label is built.
   */
  otp?: string;
  vehicleName?: string;
  /**
   * Zero hides the icon and number just as a missing value does. The `!!` at the use matters,
   * because a bare 0 would be rendered as a child outside a Text, which React Native does not
   * allow.
   */
  seatingCapacity?: number;
  luggageCapacity?: number;
}

/**
 * `{0}` takes the code's characters parted by spaces, so '4821' gets the accessibility label 'OTP
 * 4 8 2 1' and is not read out as one large number.
 */
const texts = defineTexts({ ZoneCodeSpelled: 'OTP {0}', CodeForDriver: 'Code for your driver' });
const YELLOW = '#F9D758';
const INK = '#14171F';

/** The kind of cab to board in a pickup zone, and the code to tell its driver. */
export function VehicleOtpPill({
  otp,
  vehicleName = '',
  seatingCapacity,
  luggageCapacity,
}: VehicleOtpPillProps) {
  const t = useTranslate();
  return (
    <View
      testID="zone-code"
      style={[
        tailwind.style('flex-row items-center gap-3 px-6 py-3 rounded-full'),
        { backgroundColor: YELLOW },
      ]}
    >
      <View style={tailwind.style('flex-1')}>
        <Text
          textWithoutTranslation={vehicleName}
          type="subhead-700"
          numberOfLines={1}
          style={{ color: INK }}
        />
        <View style={tailwind.style('flex-row items-center gap-1')}>
          {!!seatingCapacity && <LineIcon name="user" size={14} color={INK} />}
          {!!seatingCapacity && (
            <Text textWithoutTranslation={seatingCapacity} type="body-4" style={{ color: INK }} />
          )}
          {!!luggageCapacity && <LuggageIcon fill={INK} width={14} height={14} />}
          {!!luggageCapacity && (
            <Text textWithoutTranslation={luggageCapacity} type="body-4" style={{ color: INK }} />
          )}
        </View>
      </View>
      <View style={[tailwind.style('items-end'), { maxWidth: 136 }]}>
        <Text
          textKey={texts.CodeForDriver}
          type="body-4"
          style={[tailwind.style('text-right'), { color: INK }]}
        />
        <Text
          textWithoutTranslation={otp || '----'}
          accessibilityLabel={otp && t(texts.ZoneCodeSpelled, [[...otp].join(' ')])}
          type="title"
          numberOfLines={1}
          style={{ color: INK, fontSize: 36, lineHeight: 44, letterSpacing: 5 }}
        />
      </View>
    </View>
  );
}
