/*
 * Runs the upkeep of an SOS and a sharing from React: a round of checks at once, then on a timer
 * and whenever the app comes back to the front. The store decides whether the timers exist at all,
 * and a changed sharing sets them up anew with its new end. Beside that, it opens the contacts'
 * chats for the current SOS or sharing and passes push messages on to the SOS chat.
 */
import { useEffect } from 'react';
import { AppState } from 'react-native';
import { usePush } from '@/app/push/use-push';
import { selectEmergencyContacts } from '@/app/rider/user-selectors';
import { selectLocationSharingContext } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { serverNow } from '@/app/time/each-second';
import { selectToClose, selectUnsentReport } from '../sos/reports-slice';
import { driveSos } from '../sos/sos-engine';
import { selectSos } from '../sos/sos-slice';
import { endSosIfResolved } from '../sos/watch-resolution';
import { reportIfSilent } from './position-reports';
import { goOnEnding, keepSharing } from './sharing-driver';
import { endOf } from './sharing-step';
import { answerWhereWritten, initializeChatSessions } from './sos-sharing';

const WATCHDOG_MS = 10_000;

/**
 * `driveSos` isn't awaited, so a slow SOS request doesn't hold up the location service. The
 * interval doesn't wait for a round to finish, so rounds may overlap; `keepSharing` queues its
 * steps for that reason.
 */
async function round() {
  void driveSos();
  goOnEnding();
  await keepSharing();
  await Promise.all([reportIfSilent(), endSosIfResolved()]);
}

/** Keeps an SOS and a sharing going while the app runs. Mounted once, at the root. */
export function useBackgroundLocationSharing() {
  const context = useAppSelector(selectLocationSharingContext);
  const contacts = useAppSelector(selectEmergencyContacts);
  const sosId = useAppSelector(state => selectSos(state).sosId);
  const isWaiting = useAppSelector(
    state => !!selectSos(state).unsent || selectToClose(state).length > 0 || !!selectUnsentReport(state),
  );

  useEffect(() => {
    // Runs even with nothing to share, since it also stops a service that an earlier run has left.
    void round();
    if (!context && !sosId && !isWaiting) return;
    const watchdog = setInterval(round, WATCHDOG_MS);
    // A sharing of 900 seconds that has just begun gets its stop after 900,000 ms rather than up
    // to one watchdog round later. A renewal stores a new context, which replaces this timer.
    const expiry = context ? setTimeout(keepSharing, endOf(context) - serverNow()) : undefined;
    // A silent service can be started anew only while the app is in front, so coming back is a
    // moment to try at once.
    const listener = AppState.addEventListener('change', state => state === 'active' && void round());
    return () => {
      clearInterval(watchdog);
      clearTimeout(expiry);
      listener.remove();
    };
  }, [context, sosId, isWaiting]);

  usePush(answerWhereWritten);
  // The SOS goes first. If it has taken over the id of the running sharing, the subject stays the
  // same and the chats aren't set up again.
  const chatSubject = sosId ?? context?.sosId;
  useEffect(() => {
    if (chatSubject && contacts.length > 0) initializeChatSessions(chatSubject);
  }, [chatSubject, contacts]);
}
