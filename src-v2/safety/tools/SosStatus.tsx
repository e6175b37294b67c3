/*
 * Tells the rider how far their SOS has come and whether a position goes with it. SosStatus boils
 * the SOS id, the unsent request, the connection and a timer down to one status, which picks the
 * title, hint, background and testID. LocationLine judges the sharing of the position on its own,
 * and offers a button where the rider can mend it. Neither sends the SOS: they follow the store
 * and hooks, and their buttons start the work elsewhere.
 */
import { useEffect, useState } from 'react';
import { View } from 'react-native';
import { usePolling } from '@/app/async/use-polling';
import { useNetworkInfo } from '@/app/http/connection/use-network-aware';
import { selectLocationSharingContext } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import { ActivityIndicator } from '@/design/loading/ActivityIndicator';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { isLocationOff, requestLocationAccess } from '@/places/location/location-permission';
import { standInPosition } from '@/places/location/mock-position';
import { locationService } from '@/platform/location/location-service';
import { safetyTexts as texts } from '../safety-texts';
import { silenceWords, useIsLocating, useIsSosCutOff, useSilence } from '../sharing/position-news';
import { reportIfSilent } from '../sharing/position-reports';
import { restartSharing } from '../sharing/sharing-driver';
import { shareUnderSos } from '../sharing/sos-sharing';
import { selectPoliceNumber } from '../sos/dial';
import { goOnWithSos } from '../sos/sos-engine';
import { selectHasAlertedPolice, selectIsSafeUnheard, selectSos, selectSosId } from '../sos/sos-slice';

/**
 * After this time, or without a connection at once, the rider is told that the SOS isn't sent
 * yet, and that nobody was alerted.
 */
const USUAL_SENDING_MS = 5000;

/**
 * The keys are the statuses that statusNow returns, so a new status needs an entry here and in
 * policeHints. The latter replaces the hint alone; title and background come from here in both
 * cases.
 */
const looks = {
  active: { ground: 'danger', title: texts.SosIsActive, hint: texts.SosTeamWasAlerted },
  safeUnheard: { ground: 'danger', title: texts.SosInDoubt, hint: texts.MarkSafeFailed },
  sending: { ground: 'inverse', title: texts.SosIsBeingSent, hint: texts.SosIsBeingSentHint },
  unsent: { ground: 'inverse', title: texts.SosNotSentYet, hint: texts.SosKeepsTrying },
  doubtful: { ground: 'inverse', title: texts.SosInDoubt, hint: texts.SosInDoubtHint },
} as const;
/** Where the app alerts the police itself, the safety team isn't told. */
const policeHints = {
  active: texts.SosPoliceWereAlerted,
  safeUnheard: texts.MarkSafeFailed,
  sending: texts.SosIsBeingSentHint,
  unsent: texts.SosKeepsTryingPolice,
  doubtful: texts.SosInDoubtHint,
};

async function turnLocationOn() {
  // A refusal changes nothing. Once access is given, the check for silence waits until sharing has
  // been restarted.
  if (await requestLocationAccess()) await restartSharing().then(reportIfSilent);
}

function LocationLine({ isSent }: { isSent: boolean }) {
  const theme = useTheme();
  // Sharing counts only if it has an sosOrigin. A context without one is shown as not shared.
  const isShared = useAppSelector(state => !!selectLocationSharingContext(state)?.sosOrigin);
  const isForOther = useAppSelector(state => selectSos(state).passenger === 'other');
  const silence = useSilence();
  const isCutOff = useIsSosCutOff();
  const isLocating = useIsLocating();
  const policeNumber = useAppSelector(selectPoliceNumber);
  const [isOff, setIsOff] = useState(false);
  usePolling({
    callApiFn: async () => !standInPosition() && (await isLocationOff()),
    params: undefined,
    pollingInterval: 2000,
    postApiCall(isOffNow) {
      // Only the change from off to on restarts sharing. As isOff begins as false, a first check
      // that finds location on restarts nothing.
      if (isOff && !isOffNow) void restartSharing();
      setIsOff(isOffNow);
    },
    enable: true,
  });
  // Until the SOS has an id, the line appears only to say that location is off. The hooks above
  // must all run before this return.
  if (!isSent && !isOff) return null;

  const own = locationService.outlivesApp ? texts.SharingYourLiveLocation : texts.KeepThisPageOpen;
  // The first match wins: silence matters only when location is on and shared. Without silence, a
  // ride for someone else speaks of the car, and the rider's own position is either still being
  // located or being shared.
  function words() {
    if (isOff) return { textKey: texts.SosLocationIsOff };
    if (!isShared) return { textKey: texts.SosLocationNotShared };
    if (!silence && isForOther) return { textKey: texts.SosSharesCar };
    if (!silence) return { textKey: isLocating ? texts.SosLocating : own };
    // The words for being cut off carry the last silence and the police number, and need a
    // position that was sent before. With 'never' the general words are used, cut off or not.
    const wasSent = silence !== 'never';
    return isCutOff && wasSent
      ? { textKey: texts.SosIsCutOff, args: [silence, policeNumber] }
      : silenceWords(silence);
  }
  // Location being off goes first, so there is at most one button. Silence alone turns the pin to
  // the warning colour but offers no button.
  const mend = isOff
    ? { textKey: texts.SosTurnLocationOn, onPress: turnLocationOn }
    : !isShared && { textKey: texts.SosShareLocation, onPress: shareUnderSos };
  return (
    <View style={theme.style('flex-row items-center gap-2.5 min-h-12 px-3 py-1.5 rounded-xl bg-surface')}>
      <LineIcon name="pin" size={20} color={mend || silence ? theme.warning : theme.success} />
      <Text {...words()} type="body-5" style={theme.style('flex-1')} />
      {mend && <Button testID="sos-share-location" {...mend} size="md" />}
    </View>
  );
}

/** Says truthfully how far the SOS has come, and whether the position goes with it. */
export function SosStatus() {
  const theme = useTheme();
  const isSent = !!useAppSelector(selectSosId);
  const isSafeUnheard = useAppSelector(selectIsSafeUnheard);
  const [isLate, setIsLate] = useState(false);
  // Runs once per mount, and isLate isn't reset while the view stays. The cleanup keeps the timer
  // from firing after unmount.
  useEffect(() => {
    const timer = setTimeout(() => setIsLate(true), USUAL_SENDING_MS);
    return () => clearTimeout(timer);
  }, []);
  // Only a definite false counts as offline; a state that isn't known yet does not.
  const isOffline = useNetworkInfo().isConnected === false;
  const { hasSessionEnded, isInDoubt } = useAppSelector(state => selectSos(state).unsent) ?? {};
  // An id settles it, whatever else is set. Without one, doubt comes next, unless the session has
  // ended. Otherwise time and connection decide: online after 2 seconds gives 'sending', after 5
  // seconds 'unsent', and offline gives 'unsent' at once.
  function statusNow() {
    if (isSent) return isSafeUnheard ? 'safeUnheard' : 'active';
    if (isInDoubt && !hasSessionEnded) return 'doubtful';
    return isLate || isOffline || hasSessionEnded ? 'unsent' : 'sending';
  }
  const status = statusNow();
  const goesToPolice = useAppSelector(selectHasAlertedPolice);
  const { ground, title, hint: usualHint } = looks[status];
  const hint = goesToPolice ? policeHints[status] : usualHint;
  // The spinner stays for an SOS that is merely late or offline, and gives way to an icon once it
  // is sent, in doubt or stopped by an ended session. That last case also has its own hint, which
  // goes before the one chosen above. The live region is assertive, so a screen reader speaks a
  // new status without waiting.
  return (
    <View
      testID={`sos-${status}`}
      aria-live="assertive"
      style={theme.style(`gap-3 p-4 rounded-3xl bg-${ground}`)}
    >
      <View style={theme.style('flex-row items-center gap-3')}>
        <View style={theme.style('w-12 h-12 items-center justify-center rounded-full bg-surface')}>
          {isSent || hasSessionEnded || isInDoubt ? (
            <LineIcon name={isSent ? 'shield' : 'phone'} size={26} color={theme.danger} />
          ) : (
            <ActivityIndicator aria-hidden color={theme.text} />
          )}
        </View>
        <View style={theme.style('flex-1')}>
          <Text textKey={title} type="title-3" tone="onInverse" accessibilityRole="header" />
          <Text textKey={hasSessionEnded ? texts.SosSessionEnded : hint} type="body" tone="onInverse" />
        </View>
      </View>
      {status === 'doubtful' && (
        <Button
          testID="sos-go-on"
          textKey={texts.SosGoOn}
          bgColor={theme.danger}
          textColor={theme.onInverse}
          onPress={goOnWithSos}
        />
      )}
      <LocationLine isSent={isSent} />
    </View>
  );
}
