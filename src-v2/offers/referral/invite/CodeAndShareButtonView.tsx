/*
 * Shows the rider's invite code in a dashed box, with one button to share it and one to show it as
 * a QR code. Both actions are left to the caller, so the component only turns the code into what
 * is seen and what a screen reader says.
 */
import { View } from 'react-native';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { inviteTexts as texts } from '../referral-texts';

/** The three corners of a QR code, and a few of its dots. */
const QR = [
  'M4 4h6v6H4zM14 4h6v6h-6zM4 14h6v6H4z',
  'M7 7h.01M17 7h.01M7 17h.01',
  'M14 14h2v2M20 14v2M14 20h2M18.500 18.500h1.500v1.500',
];

export interface CodeAndShareProps {
  /**
   * May be missing; the box then shows a dash, and both buttons remain.
   */
  customerReferralCode?: string;
  /** The running edition, as riders call it. */
  appName: string;
  /**
   * Called without the code, so the caller has to hold it itself.
   */
  onShare(): void;
  onShowQr(): void;
}

/** The rider's own invite code, with the ways to give it to a friend. */
export function CodeAndShareButtonView(props: CodeAndShareProps) {
  const { customerReferralCode, appName, onShare, onShowQr } = props;
  const t = useTranslate();
  const theme = useTheme();
  // A screen reader would make little of the dash, so it hears that the code is not available
  // instead.
  const spoken = customerReferralCode ?? t(texts.InviteCodeNotAvailable);
  // `accessible` makes the box one element for screen readers, with the label replacing its two
  // texts. The QR button shows only an icon, so it needs a label of its own.
  return (
    <View style={theme.style('w-full gap-3 mt-3')}>
      <View
        accessible
        accessibilityLabel={t(texts.YourInviteCodeIs, [spoken])}
        style={[
          theme.style('items-center py-3 rounded-2xl border border-line bg-page'),
          { borderStyle: 'dashed' },
        ]}
      >
        <Text
          testID="referral-own-code"
          textWithoutTranslation={customerReferralCode ?? '-'}
          type="title-2"
          style={{ letterSpacing: 3 }}
        />
        <Text textKey={texts.YourReferralCode} type="body-4" tone="muted" />
      </View>
      <View style={theme.style('flex-row gap-3')}>
        <View style={theme.style('flex-1')}>
          <Button
            testID="referral_share_code"
            textKey={texts.ShareInvite}
            prefix={<LineIcon name="share" size={20} color={theme.onPrimary} />}
            onPress={onShare}
          />
        </View>
        <Button
          testID="referral_show_qr"
          type="secondary"
          accessibilityLabel={t(texts.ScanQRToDownload, [appName])}
          onPress={onShowQr}
        >
          <LineIcon name={QR} size={24} />
        </Button>
      </View>
    </View>
  );
}
