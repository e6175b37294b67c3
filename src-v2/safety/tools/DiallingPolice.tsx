/*
 * Counts down from five on screen and then calls the police, unless the rider calls at once or
 * cancels first. One effect, set up on mount, owns both the ticking and the app state listener.
 * They reach the current ride and the seconds left through effect events, so the effect never has
 * to restart. Sending the app to the background can hand over to the safety team instead of
 * dialling. However the view goes away, its cleanup stops the count and then runs the covering
 * command.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { AppState, useWindowDimensions, View } from 'react-native';
import { useNetworkInfo } from '@/app/http/connection/use-network-aware';
import { useHoldFront } from '@/app/routes/hold-front';
import { useAppSelector } from '@/app/store/hooks';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import { StateView } from '@/design/screen/StateView';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { locationService } from '@/platform/location/location-service';
import { safetyTexts as texts } from '../safety-texts';
import { countSeconds } from '../sos/count-seconds';
import { selectPoliceNumber } from '../sos/dial';
import {
  alertTeamInstead,
  callPolice,
  coverCallingPolice,
  leaveCallingPolice,
  offerPoliceCall,
} from '../sos/sos-commands';
import { type SosRide, selectHasAlertedPolice, selectIsHelpComing, selectSosId } from '../sos/sos-slice';
import { toolIcons } from '../tool-icons';
import { ToReadOut } from './SosSubject';

const SECONDS_TO_CANCEL = 5;
/**
 * In window height units, not pixels. At 699 the circle shrinks and loses its icon, at 700 it
 * keeps both; the number shows either way.
 */
const SMALL_PHONE_HEIGHT = 700;

/** A moment to take back a press by mistake; then the police are dialled. */
export function DiallingPolice({ ride }: { ride: SosRide }) {
  const theme = useTheme();
  useHoldFront(true);
  const policeNumber = useAppSelector(selectPoliceNumber);
  // The button that takes the call back has to be in sight.
  const isSmallPhone = useWindowDimensions().height < SMALL_PHONE_HEIGHT;
  // Only an explicit false counts as offline. While the connection state is still unknown, the
  // usual hint stays.
  const isOffline = useNetworkInfo().isConnected === false;
  // Beside an SOS the call isn't reported, and the safety team doesn't know one that
  // is unsent or went to the police.
  const isTeamLeftOut = useAppSelector(
    state => selectIsHelpComing(state) && (!selectSosId(state) || selectHasAlertedPolice(state)),
  );
  const [secondsLeft, setSecondsLeft] = useState(SECONDS_TO_CANCEL);
  // The last second dials instead of showing zero: ticks take 5 to 4, 3, 2 and 1, and the fifth
  // tick calls. As an effect event it reads the latest count; a plain closure in the effect below
  // would see 5 forever.
  const tick = useEffectEvent(() => (secondsLeft > 1 ? setSecondsLeft(secondsLeft - 1) : callPolice(ride)));
  const wakeLate = useEffectEvent(() => offerPoliceCall(ride));
  const putAway = useEffectEvent(() => alertTeamInstead(ride));
  const cover = useEffectEvent(() => coverCallingPolice(ride));
  useEffect(() => {
    // The second callback takes the place of a tick when the counter reports a late wake, so the
    // call is offered again rather than dialled by a stale count.
    const stopSeconds = countSeconds(
      () => tick(),
      () => wakeLate(),
    );
    // Only 'background' counts. The short 'inactive' state on iOS, as when a system sheet covers
    // the app, leaves the countdown running.
    const listener = AppState.addEventListener('change', state => {
      if (state === 'background' && locationService.outlivesApp) putAway();
    });
    // The count and the listener end first, so neither can dial or alert once the view is gone.
    // The covering command runs on every unmount, also after a call or a cancel, not just when the
    // view is closed from outside.
    return () => {
      stopSeconds();
      listener.remove();
      cover();
    };
  }, []);
  return (
    <>
      <StateView
        testID="dialling-police"
        // Said once. Each second anew, it would still be talking when the police answer.
        aria-live={secondsLeft === SECONDS_TO_CANCEL ? 'polite' : 'off'}
        titleKey={texts.DiallingPoliceIn}
        descriptionKey={isOffline || isTeamLeftOut ? texts.DiallingPoliceAloneHint : texts.DiallingPoliceHint}
        args={[secondsLeft]}
        picture={
          <View
            style={theme.style(
              'items-center justify-center rounded-full bg-dangerSoft',
              isSmallPhone ? 'w-16 h-16' : 'w-36 h-36',
            )}
          >
            {!isSmallPhone && (
              <LineIcon name={toolIcons.police} size={48} strokeWidth={1.75} color={theme.danger} />
            )}
            <Text textWithoutTranslation={policeNumber} type="title-800" tone="danger" />
          </View>
        }
      />
      <ToReadOut ride={ride} />
      <View style={theme.style('gap-2')}>
        <Button
          testID="safety_call_police_now"
          textKey={texts.CallPoliceNow}
          args={[policeNumber]}
          bgColor={theme.danger}
          textColor={theme.onInverse}
          onPress={() => callPolice(ride)}
        />
        <Button
          testID="safety_call_police_cancel"
          type="secondary"
          textKey="Cancel"
          onPress={leaveCallingPolice}
        />
      </View>
    </>
  );
}
