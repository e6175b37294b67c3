/*
 * Offers a button that phones the support line configured for a booking, or renders nothing when
 * the booking doesn't qualify. The hook reads the configuration and the booking from the store and
 * turns them into a visibility flag, an in-progress flag and the press handler. The component only
 * picks a look for these: a regular button by default, or a round pill when the variant is
 * 'mapPill'. Both looks share one handler, so a call is logged and a failure handled alike
 * wherever the button stands.
 */
import { Path } from 'react-native-svg';
import { logEvent } from '@/app/analytics/log-event';
import { logger } from '@/app/log/logger';
import { useAppSelector } from '@/app/store/hooks';
import { selectBookingDetailsWithId } from '@/booking/store/booking-selectors';
import { configManager } from '@/config/remote/config-manager';
import { Button } from '@/design/button/Button';
import { Drawing } from '@/design/icons/Drawing';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { showToast } from '@/design/toast/show-toast';
import { floatingShadow } from '@/design/tokens/shadows';
import { defineTexts } from '@/i18n/define-texts';
import { formatPhone } from '@/i18n/formats/format-phone';
import { useTranslate } from '@/i18n/translate';
import { openOutside } from '@/platform/links/incoming-links';
import { safetyTexts } from '@/safety/safety-texts';
import { isSupportCallEligible } from './ride-kind';

const texts = defineTexts({ CallSupport: 'Call support', Support: 'Support' });

interface CallSupportProps {
  bookingId: string;
  /** Names its click event, too. */
  testID: string;
  /** How it looks on a map. */
  variant?: 'mapPill';
}

/** The edition's support line for this booking; no number where there is none. */
function useCallSupportButton(bookingId: string) {
  // The booking's own city comes first, and the session's operating city stands in while the
  // booking isn't in the store or has no city. A rider whose session has moved to another city
  // still gets the settings of the city they booked in.
  const { supportCallNumber, supportCallFareProducts } = useAppSelector(({ session, booking }) =>
    configManager.getAppSystemConfig(session.appName, booking[bookingId]?.city ?? session.operatingCity),
  ).uiConfig;
  const booking = useAppSelector(state => selectBookingDetailsWithId(state, bookingId));
  // A number with a leading '+' is kept as it is, and any other goes through formatPhone. The
  // result serves the link, the toast and the visibility check, so the number shown is the one
  // dialled.
  const number = supportCallNumber.startsWith('+') ? supportCallNumber : formatPhone(supportCallNumber);
  const callSupport = () => {
    logEvent('VR_USER_SUPPORT_CALL_REQUESTED', { booking_id: bookingId });
    // The request is logged before this, so it counts presses, including those that end in the
    // failure event. The catch belongs here because nobody awaits the press handler. Its toast
    // stays for ten seconds and carries the number, which leaves the rider time to dial it by
    // hand.
    openOutside(`tel:${number}`).catch(error => {
      logEvent('VR_USER_SUPPORT_CALL_FAILED', { booking_id: bookingId, reason: 'dialer' });
      logger.error('[CallSupportButton] Failed to open dialer:', error);
      showToast(safetyTexts.DialYourself, { args: [number], tone: 'danger', durationMs: 10_000 });
    });
  };
  return {
    isVisible: !!number && !!booking && isSupportCallEligible(booking, supportCallFareProducts),
    isRideInProgress: !!booking?.rideList.some(({ status }) => status === 'INPROGRESS'),
    callSupport,
  };
}

const HeadphoneIcon = ({ color }: { color: string }) => (
  <Drawing box={[24, 24]} width={22} height={22}>
    <Path
      d="M4 14v-2a8 8 0 0116 0v2M4 14h3v6H5.500A1.500 1.500 0 014 18.500V14zM20 14h-3v6h1.500a1.500 1.500 0 001.500-1.500V14z"
      stroke={color}
      strokeWidth={2}
      strokeLinejoin="round"
      fill="none"
    />
  </Drawing>
);

/** Calls the support that certain rides come with. */
export function CallSupportButton({ bookingId, testID, variant }: CallSupportProps) {
  const theme = useTheme();
  const t = useTranslate();
  const { isVisible, isRideInProgress, callSupport } = useCallSupportButton(bookingId);
  if (!isVisible) return null;
  if (variant !== 'mapPill') {
    return (
      <Button
        type="secondary"
        size="md"
        textKey={texts.Support}
        prefix={<LineIcon name="phone" size={16} />}
        accessibilityLabel={t(texts.CallSupport)}
        testID={testID}
        onPress={callSupport}
      />
    );
  }
  // Once the ride is in progress, the pill drops its text and keeps the icon. The accessibility
  // label is set in either state, so a screen reader still has words for it.
  return (
    <Pressable
      testID={testID}
      eventName={testID}
      accessibilityRole="button"
      accessibilityLabel={t(texts.CallSupport)}
      onPress={callSupport}
      style={[
        theme.style(
          'flex-row items-center justify-center gap-1.5 h-11 min-w-11 px-3 rounded-full bg-surface',
        ),
        floatingShadow,
      ]}
    >
      <HeadphoneIcon color={theme.text} />
      {!isRideInProgress && <Text textKey={texts.Support} type="body-1" />}
    </Pressable>
  );
}
