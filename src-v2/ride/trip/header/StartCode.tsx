/*
 * Shows the start code either as a card with a box for each digit or as a chip, and leaves the
 * choice between them to createRideSlot. Both change their colours once the driver is there, and
 * both give screen readers the same spelled-out label. StartCode stands in front and draws nothing
 * without a code, without a status or while the status is `enroute`, so both looks can count on
 * having their props.
 */
import { useWindowDimensions, View } from 'react-native';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { leftToRight } from '@/design/layout/left-to-right';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { createRideSlot } from '../../shared/create-ride-slot';
import type { ModernRideStatus } from '../../stage/stage-table';
import { headingStyles } from './heading-styles';

/**
 * Both are required here; StartCode takes them as optional and filters.
 */
interface StartCodeProps {
  otp: string;
  rideStatus: ModernRideStatus;
}

/** The driver is there and wants to hear the code. */
const isDue = (rideStatus: ModernRideStatus) => rideStatus === 'arrived' || rideStatus === 'waiting';

/**
 * The configured label wins over the translated one. A code of 4821 under the label "Code" is
 * spoken as "Code: 4 8 2 1", digit by digit and not as a number.
 */
function useLabels(otp: string) {
  const t = useTranslate();
  const label = useAppSelector(selectAppConfig).textConfig.rideOtpText || t('OtpLabel');
  // Screen readers spell the code out.
  return { label, spokenCode: `${label}: ${[...otp].join(' ')}` };
}

/** The code big enough to be read out at the car. */
function StartCodeCard({ otp, rideStatus }: StartCodeProps) {
  const theme = useTheme();
  const { label, spokenCode } = useLabels(otp);
  const { width } = useWindowDimensions();
  // From 360 up the hint fits beside the digits. From 300 to 359 it is dropped, and below 300 the
  // label goes above the digits, whose boxes shrink as well.
  const hasRoomForHint = width >= 360;
  /** When a browser enlarges all by a third or more, the digits need a line of their own. */
  const isNarrow = width < 300;
  // `accessible` makes the card a single element, so its label is read in place of the separate
  // boxes. `leftToRight` keeps the digits in order where the layout runs from right to left.
  return (
    <View
      testID="start-code"
      accessible
      accessibilityLabel={spokenCode}
      style={[
        headingStyles.otpContainer,
        headingStyles.startOtpContainer,
        isNarrow && theme.style('flex-col items-start px-2'),
        { backgroundColor: isDue(rideStatus) ? theme.accent : theme.fill },
      ]}
    >
      <View style={!isNarrow && headingStyles.titleContainer}>
        <Text textWithoutTranslation={label} type="subhead-3" />
        {hasRoomForHint && (
          <Text textKey="StartCodeHint" type="body-4" tone={isDue(rideStatus) ? 'text' : 'muted'} />
        )}
      </View>
      <View style={[headingStyles.startOtpDigits, leftToRight]}>
        {[...otp].map((digit, i) => (
          <View
            // biome-ignore lint/suspicious/noArrayIndexKey: a digit is its place
            key={i}
            style={theme.style(
              'h-11 rounded-xl bg-surface items-center justify-center',
              isNarrow ? 'w-8' : 'w-9',
            )}
          >
            <Text textWithoutTranslation={digit} type="title-2" />
          </View>
        ))}
      </View>
    </View>
  );
}

/**
 * Both looks need the same four keys, since the chip reads whichever is chosen. The colours are
 * fixed here and don't follow the theme.
 */
const calm = { fill: 'transparent', border: '#F4F4F5', label: '#6B7684', code: '#0055DC' };
/**
 * The border has the colour of the fill. It can't be seen but keeps its width, so the chip doesn't
 * change size when the driver arrives.
 */
const due = { fill: '#0055DC', border: '#0055DC', label: 'rgba(255,255,255,0.85)', code: '#FFFFFF' };

/**
 * Writes the code as one text and sets the digits apart by letter spacing, without boxes or a
 * hint.
 */
function StartCodeChip({ otp, rideStatus }: StartCodeProps) {
  const look = isDue(rideStatus) ? due : calm;
  const { label, spokenCode } = useLabels(otp);
  return (
    <View
      testID="start-code"
      accessible
      accessibilityLabel={spokenCode}
      style={[
        tailwind.style('flex-row items-center self-start gap-2 px-4 border'),
        { height: 40, borderRadius: 22, backgroundColor: look.fill, borderColor: look.border },
      ]}
    >
      <Text textWithoutTranslation={label} type="body-1" style={{ color: look.label }} />
      <Text textWithoutTranslation={otp} type="subhead-700" style={{ color: look.code, letterSpacing: 2 }} />
    </View>
  );
}

/**
 * Both take the same props and carry the same test id, so callers and tests needn't know which one
 * is drawn.
 */
const StartCodeSlot = createRideSlot('otp', { classic: StartCodeCard, modern: StartCodeChip });

/** The code that starts the ride; nothing once it has started. */
export const StartCode = ({ otp, rideStatus }: Partial<StartCodeProps>) =>
  otp && rideStatus && rideStatus !== 'enroute' ? <StartCodeSlot otp={otp} rideStatus={rideStatus} /> : null;
