/*
 * Shows the code of one service ticket or, in a box of the same size, the reason why there is
 * none. A code needs a text to encode, a confirmed status and a ticket that hasn't expired. In all
 * other cases the placeholder picks a badge and a sentence from the status, with a spinner while a
 * confirmation is being polled for.
 */
import { View } from 'react-native';
import type { TicketBookingServiceDetails } from '@/api/entities/transit/ticket-bookings';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { ActivityIndicator } from '@/design/loading/ActivityIndicator';
import { useResolvedAsset } from '@/design/pictures/assets/use-resolved-asset';
import { QrCode } from '@/design/qr/QrCode';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { eventsTexts as texts } from '../events-texts';
import { StatusBadge } from './StatusBadge';

type ServiceStatus = TicketBookingServiceDetails['status'];

interface TicketQrCodeProps {
  /**
   * Encoded as it stands, with no parsing. The ticket passes the short id of its service here.
   */
  jsonString: string;
  size?: number;
  status: ServiceStatus;
  isTicketExpired: boolean;
  isPollingTicketStatus: boolean;
}

/** The light room around a code that scanners need. */
const MARGIN = 14;

/** A ticket's code, or why there is none to show. */
export function TicketQrCode({
  jsonString,
  size = 171,
  status,
  isTicketExpired,
  isPollingTicketStatus,
}: TicketQrCodeProps) {
  const theme = useTheme();
  const t = useTranslate();
  const logo = useResolvedAsset(
    useAppSelector(selectAppConfig).screenConfig.eventScreenConfig.transparentBgLogo,
  );
  // Code and placeholder share this block, so the layout doesn't jump when a confirmation arrives.
  // At the default size each side is 171 + 2 × 14 = 199.
  const block = [
    theme.style('self-center items-center justify-center gap-3 rounded-2xl'),
    { width: size + 2 * MARGIN, height: size + 2 * MARGIN },
  ];

  // Trimming serves only the test for a blank text. The code itself gets the string unchanged.
  if (jsonString.trim() && !isTicketExpired && status === 'Confirmed') {
    // The ground is white in each theme, since scanners need dark modules on a light margin. Being
    // one accessible element, the code is read out by its label.
    return (
      <View
        testID="event-qr"
        accessible
        role="img"
        accessibilityLabel={t(texts.EventQrLabel, [jsonString])}
        style={[block, { backgroundColor: '#FFFFFF' }]}
      >
        <QrCode value={jsonString} size={size} logoUri={logo?.uri ?? logo?.url} />
      </View>
    );
  }
  return (
    <View testID="event-no-qr" style={[block, theme.style('p-4 bg-page')]}>
      {jsonString.trim() ? (
        <TicketStatusPlaceholder
          status={status}
          isExpired={isTicketExpired}
          showLoader={isPollingTicketStatus && status === 'Pending' && !isTicketExpired}
        />
      ) : (
        <Text
          textKey={texts.QRCodeNotAvailable}
          type="body-4"
          tone="muted"
          style={theme.style('text-center')}
        />
      )}
    </View>
  );
}

function TicketStatusPlaceholder({
  status,
  isExpired,
  showLoader,
}: {
  status: ServiceStatus;
  isExpired: boolean;
  /**
   * Already combined by the caller: polling, pending and not expired. A pending ticket that nobody
   * polls shows its badge without a spinner.
   */
  showLoader: boolean;
}) {
  const theme = useTheme();
  const reasons = { Pending: texts.CodeAfterConfirmation, Verified: texts.CodeWasUsed };
  // Expiry is tested first, so a pending ticket past its day reads as not valid instead of
  // promising a code. Failed or cancelled services end there too, and so does a confirmed one,
  // which comes here only when expired.
  const reason =
    !isExpired && (status === 'Pending' || status === 'Verified') ? reasons[status] : texts.CodeNotValid;
  return (
    <>
      {showLoader && <ActivityIndicator color={theme.muted} />}
      <StatusBadge status={status} isExpired={isExpired} />
      <Text textKey={reason} type="body-4" tone="muted" style={theme.style('text-center')} />
    </>
  );
}
