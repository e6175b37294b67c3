/*
 * Shows a short code as large characters on a coloured square, first inline and, after a press,
 * once more in a full-screen modal. Both use the same tile, which derives its type size from its
 * side, so the two differ only in scale. The open state lives here, and the modal is mounted only
 * while it is true, which also limits the raised brightness to that time.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { MONO } from '../../tickets/paper';
import { ticketTexts as texts } from '../../tickets/ticket-texts';
import { FullScreenModal, useFullScreenCodeSize } from './FullScreenModal';

interface OTPDisplayProps {
  otp: string;
  size?: number;
  otpColor: string;
}

function OtpTile({ otp, size, otpColor }: Required<OTPDisplayProps>) {
  const theme = useTheme();
  // A code of fewer than four characters is filled up with zeros at its end, so "123" is shown as
  // "12" over "30".
  const characters = otp ? otp.padEnd(4, '0') : '';
  // With an odd length the first row takes the extra character: five become three and two.
  const perRow = Math.ceil(characters.length / 2);
  // The first limit lets two rows fit the height, the second keeps a long row within the width. At
  // a side of 171, four characters give min(53.5, 85.5) = 53.5, and eight give min(53.5, 42.75) =
  // 42.75.
  const fontSize = Math.min(size / 2 - 32, size / perRow);
  return (
    <View
      style={[
        theme.style('items-center justify-evenly rounded-3xl'),
        { width: size, height: size, backgroundColor: otpColor },
      ]}
    >
      {[0, perRow].map(start => (
        <Text
          key={start}
          textWithoutTranslation={characters.slice(start, start + perRow)}
          style={[
            MONO,
            { fontSize, lineHeight: fontSize * 1.1, letterSpacing: fontSize / 3, paddingLeft: fontSize / 3 },
          ]}
        />
      ))}
    </View>
  );
}

/** The code that a conductor reads, in two rows. A press opens it in full screen. */
export function OTPDisplay({ otp, size = 171, otpColor }: OTPDisplayProps) {
  const t = useTranslate();
  const fullScreenSize = useFullScreenCodeSize();
  const [isFullScreen, setIsFullScreen] = useState(false);
  return (
    <>
      <Pressable
        testID="otp-display"
        eventName="otp-display"
        accessibilityRole="button"
        accessibilityLabel={`${t(texts.OTPIs, [otp])}. ${t(texts.ShowOTPInFullScreen)}`}
        onPress={() => setIsFullScreen(true)}
      >
        <View aria-hidden>
          <OtpTile otp={otp} size={size} otpColor={otpColor} />
        </View>
      </Pressable>
      {isFullScreen && (
        <FullScreenModal titleKey={texts.TicketOTP} onClose={() => setIsFullScreen(false)}>
          <OtpTile otp={otp} size={fullScreenSize} otpColor={otpColor} />
        </FullScreenModal>
      )}
    </>
  );
}
