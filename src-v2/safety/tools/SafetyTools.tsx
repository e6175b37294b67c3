/*
 * Puts the safety screen together for each stage of an SOS, either as a tab or as a screen opened
 * for a booking. The stage from the store decides the header, the body, the footer and what a back
 * press does, while one ride object goes to all parts that act on a ride. The opened screen also
 * reports when it is seen and holds the front while an SOS is under way; the tab does neither.
 */
import { useFocusEffect, useIsFocused } from '@react-navigation/native';
import { useCallback, useEffect } from 'react';
import { View } from 'react-native';
import { shallowEqual } from 'react-redux';
import { whenSplashHidden } from '@/app/launch/splash';
import { holdFront, releaseFront } from '@/app/routes/hold-front';
import type { ScreenProps } from '@/app/routes/screen-params';
import { useAppSelector } from '@/app/store/hooks';
import { selectRideIdWithBookingId } from '@/booking/store/booking-selectors';
import { selectAppConfig } from '@/config/selectors';
import { Screen } from '@/design/screen/Screen';
import { useTheme } from '@/design/theme/theme';
import { leaveSafetyScreen } from '../leave-safety-screen';
import { useRecordingSheets } from '../recording/use-recording-sheets';
import { refreshEmergencySettings, useEmergencySettings } from '../settings/emergency-settings-api';
import { noteSosScreenSeen } from '../sos/countdown';
import { leaveCallingPolice, loadSosDetails } from '../sos/sos-commands';
import { sosRideOf } from '../sos/sos-ride';
import { selectSosStage } from '../sos/sos-slice';
import { CancelSosButton } from './CancelSosButton';
import { DiallingPolice } from './DiallingPolice';
import { InitialSOSView } from './InitialSOSView';
import { MarkSafeButton } from './MarkSafeButton';
import { SafetyToolsHeader } from './SafetyToolsHeader';
import { SOSActivatedView } from './SOSActivatedView';

/**
 * The safety tools in both designs: the safety home where the edition has the new
 * screens, else the classic SOS screen.
 */
function SafetyToolsScreen({
  bookingId,
  isRideEnded,
  isTab,
}: ScreenProps<'safetyTools'> & { isTab: boolean }) {
  const theme = useTheme();
  const isFocused = useIsFocused();
  const stage = useAppSelector(selectSosStage);
  const isNewDesign = useAppSelector(selectAppConfig).sosConfig.enableNewSafetyUI;
  // The selector builds a new object on each run, and shallowEqual keeps the former one while the
  // fields are equal. Without it each change in the store would render the screen again and, as
  // the focus effect below depends on ride, load the SOS details again.
  const ride = useAppSelector(state => {
    const known = sosRideOf(state, bookingId ?? undefined);
    // The ride found may belong to another booking than the screen. The isRideEnded of the route
    // then doesn't count: opened for booking A, with the ride of booking B found, only B's own
    // flag is used.
    const isOfScreen = known.bookingId === bookingId;
    return { ...known, isRideEnded: known.isRideEnded || (isOfScreen && !!isRideEnded) };
  }, shallowEqual);
  // An issue may be about the ride on screen, though help is needed with the next one.
  const reportedRideId = useAppSelector(state => selectRideIdWithBookingId(state, bookingId)) ?? ride.rideId;
  const { handleRecordAudioClick, sheets } = useRecordingSheets(ride);
  useEmergencySettings();
  // Runs on focus, and again if the ride changes while focused. The void drops the promise, since
  // an effect may return nothing but a cleanup function.
  useFocusEffect(useCallback(() => void loadSosDetails(ride), [ride]));
  // The tab stays as it is while the rider changes their contacts elsewhere, or on another phone.
  useFocusEffect(useCallback(() => void refreshEmergencySettings(), []));

  const isCounting = stage === 'Activating';
  // During the countdown only its button ends it: a back press in a pocket or in a struggle does not.
  const handleBackPress =
    stage === 'CallingPolice' ? leaveCallingPolice : isCounting ? () => {} : leaveSafetyScreen;
  // The tab has a way back only while the police are being called. Elsewhere on the tab no handler
  // is passed, not even the empty one of the countdown.
  const hasWayBack = !isTab || stage === 'CallingPolice';
  const design = { ride, isNewDesign, onRecordAudioClick: handleRecordAudioClick };
  const footers = {
    Activating: <CancelSosButton />,
    Activated: <MarkSafeButton />,
  };

  // InitialSOSView covers both the time before an SOS and the countdown in one branch, so it stays
  // mounted when the countdown starts. DiallingPolice and the recording sheets go as soon as the
  // screen loses focus.
  return (
    <Screen
      testID="safety-tools"
      background="page"
      isTab={isTab}
      onBack={hasWayBack ? handleBackPress : undefined}
      header={
        isCounting ? null : (
          <SafetyToolsHeader
            rideId={reportedRideId}
            isHome={isNewDesign && stage === 'DeActivated'}
            hasTitle={!hasWayBack || stage === 'DeActivated'}
            onBack={hasWayBack ? handleBackPress : undefined}
          />
        )
      }
      footer={stage === 'Activating' || stage === 'Activated' ? footers[stage] : undefined}
    >
      <View style={theme.style('grow gap-5', isCounting && 'justify-center')}>
        {stage === 'Activated' && <SOSActivatedView {...design} />}
        {stage === 'CallingPolice' && isFocused && <DiallingPolice ride={ride} />}
        {(stage === 'DeActivated' || isCounting) && (
          <InitialSOSView {...design} reportedRideId={reportedRideId} />
        )}
      </View>
      {isFocused && !isCounting && sheets}
    </Screen>
  );
}

export function SafetyTools(params: ScreenProps<'safetyTools'>) {
  useEffect(() => {
    // The screen doesn't count as seen while the splash covers it. On leaving, the wait is ended
    // before false is noted, so that a late callback can't set it to true again.
    const stopWaiting = whenSplashHidden(() => noteSosScreenSeen(true));
    return () => {
      stopWaiting();
      noteSosScreenSeen(false);
    };
  }, []);
  // Reduced to a boolean so that the step from 'Activating' to 'Activated' doesn't run the effect
  // again, which would release the front for a moment. It is released when the stage returns to
  // 'DeActivated' or the screen unmounts.
  const isUnderWay = useAppSelector(selectSosStage) !== 'DeActivated';
  useEffect(() => {
    if (!isUnderWay) return;
    holdFront();
    return releaseFront;
  }, [isUnderWay]);
  return <SafetyToolsScreen {...params} isTab={false} />;
}

/**
 * Without a bookingId, sosRideOf finds the ride on its own.
 */
export const SafetyToolsTab = () => <SafetyToolsScreen isTab />;
