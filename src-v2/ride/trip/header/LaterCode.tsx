import { View } from 'react-native';
import { isReturnLegPending } from '@/booking/booking-kind';
import { useRide } from '@/booking/use-ride';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { headingStyles } from './heading-styles';
import { laterCodeTexts as texts } from './later-code-texts';

interface LaterCodeProps {
  bookingId: string;
  /** The rider wants to end the ride, also one that would still lead back. */
  isToEnd?: boolean;
}

/** The code that a rider on board needs next: for the way back, and after that for the end of the ride. */
export function LaterCode({ bookingId, isToEnd }: LaterCodeProps) {
  const t = useTranslate();
  const theme = useTheme();
  const { booking, ride } = useRide(bookingId);
  const isReturn = !isToEnd && isReturnLegPending(booking, ride);
  const code = isReturn ? ride?.returnOtp : ride?.endOtp;
  if (!code || ride?.status !== 'INPROGRESS') return null;
  const title = t(isReturn ? texts.ReturnCode : texts.EndCode);
  return (
    <View
      testID={isReturn ? 'return-code' : 'end-code'}
      accessible
      accessibilityLabel={`${title}: ${[...code].join(' ')}`}
      style={[headingStyles.otpContainer, headingStyles.endRideOtpContainer, theme.style('bg-fill')]}
    >
      <View style={headingStyles.titleContainer}>
        <Text textWithoutTranslation={title} type="subhead-3" />
        <Text textKey={isReturn ? texts.ReturnCodeHint : texts.EndCodeHint} type="body-4" tone="muted" />
      </View>
      <Text textWithoutTranslation={code} type="title-2" style={headingStyles.endOtpValue} />
    </View>
  );
}
