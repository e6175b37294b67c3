import { View } from 'react-native';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { colors } from '@/design/tokens/colors';
import { useGlimraTranslation } from '@/i18n/translate';

interface StartCodeProps {
  code: string;
  /** The driver is there and wants to hear it. */
  isDue: boolean;
}

/** The code that starts the ride, big enough to be read out at the car. */
export function StartCode({ code, isDue }: StartCodeProps) {
  const { rideOtpText } = useAppSelector(selectAppConfig).textConfig;
  const label = useGlimraTranslation('StartCode');
  return (
    <View
      testID="start-code"
      accessible
      accessibilityLabel={`${rideOtpText}: ${[...code].join(' ')}`}
      style={[
        tailwind.style('flex-row items-center justify-between rounded-2xl pl-4 pr-3 py-2.5'),
        { backgroundColor: isDue ? colors.yellow550 : colors.neutral300 },
      ]}
    >
      <View style={tailwind.style('flex-1')}>
        <Text textWithoutTranslation={label} type="subhead-3" />
        <Text
          textKey="StartCodeHint"
          type="body-4"
          style={{ color: isDue ? colors.neutral900 : colors.neutral700 }}
        />
      </View>
      <View style={[tailwind.style('flex-row gap-1.5'), { direction: 'ltr' }]}>
        {[...code].map((digit, i) => (
          <View
            // biome-ignore lint/suspicious/noArrayIndexKey: a digit is its place
            key={i}
            style={tailwind.style('w-9 h-11 rounded-xl bg-white items-center justify-center')}
          >
            <Text textWithoutTranslation={digit} type="title-2" />
          </View>
        ))}
      </View>
    </View>
  );
}
