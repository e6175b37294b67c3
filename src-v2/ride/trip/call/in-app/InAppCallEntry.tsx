import { useState } from 'react';
import { useIsMounted } from '@/app/async/use-is-mounted';
import { useOneAtATime } from '@/app/async/use-one-at-a-time';
import { store } from '@/app/store/store';
import type { TextKey } from '@/i18n/english';
import { CallEntry } from '../CallEntry';
import { callTexts } from '../call-texts';
import { noteCallChoice } from '../use-driver-call';
import { changeCall, selectHasCall } from './call-slice';
import { ensureMicrophonePermission } from './microphone-permission';
import { callDriver } from './ride-calls';

interface InAppCallEntryProps {
  bookingId: string;
  bapRideId: string;
  onPlaced(): void;
}

/**
 * Places a call inside the app, or brings back the one that is running. When that fails it says why,
 * beside the other ways to call.
 */
export function InAppCallEntry({ bookingId, bapRideId, onPlaced }: InAppCallEntryProps) {
  const { isRunning, run } = useOneAtATime();
  const [errorKey, setErrorKey] = useState<TextKey>();
  const isShown = useIsMounted();

  async function handleTwilioCall() {
    setErrorKey(undefined);
    if (selectHasCall(store.getState())) {
      changeCall({ isMinimised: false });
      return onPlaced();
    }
    if (!(await ensureMicrophonePermission())) return setErrorKey(callTexts.MicrophoneIsNeeded);
    noteCallChoice(bookingId, 'IN_APP');
    // A rider who has closed the sheet meanwhile wants no call any more.
    const failure = await callDriver(bapRideId, isShown);
    if (failure) setErrorKey(failure);
    else onPlaced();
  }

  return (
    <CallEntry
      titleKey={callTexts.InAppCall}
      descriptionKey={callTexts.InAppCallDescription}
      eventName="call_driver_in_app"
      icon="wifi"
      errorKey={errorKey}
      isBusy={isRunning}
      onPress={() => run(handleTwilioCall)}
    />
  );
}
