/*
 * Maps a ride check's kind to its texts and draws them as a sheet, with ways to get help where the
 * rider may feel unsafe. `RideCheckAlerts` reads the same map to decide whether a kind is an alert
 * at all and how it may close. The primary button normally just closes the sheet; for an expired
 * ride it cancels the booking and leads the rider away instead.
 */
import { useState } from 'react';
import { logEvent } from '@/app/analytics/log-event';
import { clearFront } from '@/app/routes/hold-front';
import { navigate } from '@/app/routes/navigate';
import { RideChecksType } from '@/app/session/session-enums';
import { useAppSelector } from '@/app/store/hooks';
import { store } from '@/app/store/store';
import { selectAppConfig } from '@/config/selectors';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import { SheetFrame } from '@/design/sheet/SheetFrame';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import type { AnyTextKey } from '@/i18n/translate';
import { SafetyActionRows } from '@/safety/parts/SafetyActionRow';
import { SafetyCard } from '@/safety/parts/SafetyCard';
import { safetyTexts } from '@/safety/safety-texts';
import { activateSos } from '@/safety/sos/countdown';
import { selectSafetyLine } from '@/safety/sos/dial';
import { callSafetyTeam } from '@/safety/sos/sos-commands';
import { sosRideOf } from '@/safety/sos/sos-ride';
import { toolIcons } from '@/safety/tool-icons';
import { putRideAway } from '../../journey-leg';
import { cancelBooking } from '../../lifecycle/leaving/cancel-booking';
import { returnHome } from '../../lifecycle/leaving/leave-ride';
import { openRideSheet } from '../../shared/open-sheet';
import { checkTexts as texts } from './check-texts';

/**
 * What one alert shows and how it behaves. Two of the fields reach beyond this sheet, as
 * `RideCheckAlerts` acts on them, too.
 */
interface SafetyAlertData {
  titleTextKey: AnyTextKey;
  descriptionTextKey?: AnyTextKey;
  /**
   * Adds the help rows here. In `RideCheckAlerts` it also warms up the position, holds the front
   * and lets a running SOS settle the alert.
   */
  offersHelp?: boolean;
  /**
   * If false, the sheet gets no `onClose` and the handler in `RideCheckAlerts` returns early, so
   * the primary button has to offer the way out.
   */
  dismissable: boolean;
  primaryButtonTitleTextKey: AnyTextKey;
}

/**
 * Shared by the two alerts about the drive itself, so a change here reaches both the stoppage and
 * the deviation.
 */
const areYouSafe = { offersHelp: true, dismissable: true, primaryButtonTitleTextKey: texts.ImAlright };

/**
 * Adding a kind here turns it into an alert: `RideCheckAlerts` then shows it as a modal and no
 * longer replaces it with another due check until it is settled or closed.
 */
const alerts: Partial<Record<RideChecksType, SafetyAlertData>> = {
  [RideChecksType.RideStoppage]: {
    ...areYouSafe,
    titleTextKey: texts.Routestoppagedetected,
    descriptionTextKey: texts.WenoticedyourdriverhasntmovedforawhileAreyoufeelingsafeonyourtrip_QuestionMark,
  },
  [RideChecksType.RideDeviation]: {
    ...areYouSafe,
    titleTextKey: texts.Routedeviationdetected,
    descriptionTextKey:
      texts.WenoticedyourdriverhastakenadifferentrouteAreyoufeelingsafeonyourtrip_QuestionMark,
  },
  [RideChecksType.TollExcluded]: {
    titleTextKey: texts.TollChargesareNOTincludedinyourFinalFare,
    descriptionTextKey: texts.Pleasepayitseparatelytothedriveronlyifatollwascrossed,
    dismissable: true,
    primaryButtonTitleTextKey: texts.Gotit,
  },
  [RideChecksType.OtpRideExpired]: {
    titleTextKey: texts.OtpRideHasExpired,
    dismissable: false,
    primaryButtonTitleTextKey: texts.CancelExpiredBooking,
  },
};

/** What the alert of a kind shows. The kinds without one are banners. */
export const getRideData = (kind: RideChecksType) => alerts[kind];

interface AlertProps {
  bookingId: string;
  onClose(): void;
}

/**
 * Rows for sharing the ride, calling the safety team and raising an SOS. The last one is there
 * under any config, so the list is never empty.
 */
function SafetyHelpOptions({ bookingId, onDismissModal }: { bookingId: string; onDismissModal(): void }) {
  const theme = useTheme();
  const { sosConfig, flowConfig } = useAppSelector(selectAppConfig);
  const hasSafetyLine = !!useAppSelector(selectSafetyLine);
  // A function, so that the ride is read from the store when a row is pressed, not when the rows
  // were drawn.
  const ride = () => sosRideOf(store.getState(), bookingId);
  // Wraps a row's action with the steps they have in common: log, close the question, release the
  // front, then help.
  const needsHelp = (help: () => void) => () => {
    logEvent('VR_USER_NIGHT_SAFETY_MARK_NEED_HELP');
    onDismissModal();
    // A payment would come back over the help as soon as the question is gone.
    clearFront();
    // Runs last, so that what it opens comes after the question is closed and the front is
    // cleared.
    help();
  };
  // The filter below drops exactly `false`, so a condition in front of a row has to be a boolean;
  // `undefined` would pass as a row. That is why `hasSafetyLine` is made one with `!!`.
  const rows = [
    flowConfig.enableShareRide && {
      testID: 'safety_help_share',
      icon: <LineIcon name="share" />,
      titleTextKey: 'ShareRide' as const,
      descriptionTextKey: texts.HelpShareRideHint,
      onPress: needsHelp(() => openRideSheet('liveTracking')),
    },
    hasSafetyLine && {
      testID: 'safety_help_call',
      icon: <LineIcon name={toolIcons.headphones} />,
      titleTextKey: safetyTexts.CallSafetyTeam,
      descriptionTextKey: texts.HelpCallTeamHint,
      onPress: needsHelp(() => {
        // The ride's tools are opened right after the call is started, without waiting for it.
        callSafetyTeam(ride());
        navigate('safetyTools', { bookingId });
      }),
    },
    {
      testID: 'safety_help_sos',
      icon: <LineIcon name={toolIcons.police} color={theme.danger} />,
      titleTextKey: sosConfig.enableSos ? texts.HelpRaiseSos : texts.HelpOpenTools,
      descriptionTextKey: sosConfig.enableSos ? texts.HelpRaiseSosHint : texts.HelpOpenToolsHint,
      onPress: needsHelp(() =>
        sosConfig.enableSos ? activateSos('safety_alert', ride()) : navigate('safetyTools', { bookingId }),
      ),
    },
  ];
  return (
    <SafetyCard>
      <SafetyActionRows rows={rows.filter(row => row !== false)} />
    </SafetyCard>
  );
}

/**
 * A rider can't close this alert, so they get away also where cancelling fails. The
 * ride stays and asks them again.
 */
async function cancelExpiredRide(bookingId: string) {
  const data = {
    additionalInfo: 'Otp Ride Expired',
    reallocate: false,
    reasonCode: 'OTP_RIDE_EXPIRED',
    reasonStage: 'OnAssign',
  } as const;
  const outcome = await cancelBooking(bookingId, data, { refusedKey: texts.ExpiredBookingNotCancelled });
  // For these two outcomes the ride is put away rather than left for good. Any other outcome goes
  // home with the reason below.
  if (outcome === 'kept' || outcome === 'notKnown') return putRideAway(bookingId);
  returnHome(bookingId, 'otp_ride_expired');
}

/** The content of the sheet for a ride check. */
export function SafetyAlertModal({ kind, bookingId, onClose }: AlertProps & { kind: RideChecksType }) {
  // Turns true just for the expired ride, whose button has to wait for the cancelling.
  const [isLoading, setIsLoading] = useState(false);
  const alert = getRideData(kind);
  if (!alert) return null;

  async function primaryButtonOnPress() {
    if (alert?.offersHelp) logEvent('VR_USER_NIGHT_SAFETY_MARK_I_FEEL_SAFE');
    // The expired ride must not take this path: its alert isn't dismissable, so `onClose` would do
    // nothing and the rider would be stuck.
    if (kind !== RideChecksType.OtpRideExpired) return onClose();
    setIsLoading(true);
    await cancelExpiredRide(bookingId);
    setIsLoading(false);
  }
  return (
    <SheetFrame
      testID="safety-alert"
      titleKey={alert.titleTextKey}
      closeId="safety_modal_close"
      onClose={alert.dismissable ? onClose : undefined}
    >
      {alert.descriptionTextKey && <Text textKey={alert.descriptionTextKey} type="body-2" tone="muted" />}
      {alert.offersHelp && <SafetyHelpOptions bookingId={bookingId} onDismissModal={onClose} />}
      <Button
        testID="safety_modal_primary_action"
        textKey={alert.primaryButtonTitleTextKey}
        isLoading={isLoading}
        onPress={primaryButtonOnPress}
      />
    </SheetFrame>
  );
}
