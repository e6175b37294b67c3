/*
 * Shows the call held in the store as a modal and wires its buttons to the voice service. The
 * service writes what happens to the store, and the new state renders the modal again or takes it
 * away. Minimising only sets a flag there, so the call itself goes on.
 */
import { useEffect } from 'react';
import { useAppSelector } from '@/app/store/hooks';
import type { ChatPartner } from '@/chat/view/PartnerPicture';
import { SystemModal } from '@/design/modal/SystemModal';
import { useTranslate } from '@/i18n/translate';
import { screenReader } from '@/platform/screen-reader/screen-reader';
import { voice } from '@/platform/voice/voice';
import { callTexts } from '../call-texts';
import { CallScreen } from './CallScreen';
import { changeCall, selectHasCall, selectVoiceCall } from './call-slice';
import { acceptCall } from './ride-calls';
import { twilioVoiceService } from './voice-service';

const minimise = () => changeCall({ isMinimised: true });

/** The call that rings or runs, and what the rider can do with it on this device. */
function useTwilioVoice() {
  // These methods can be taken off the object because none of them uses `this`.
  const { rejectCall, hangup, toggleMute, toggleHold, toggleSpeaker } = twilioVoiceService;
  // Hold and speaker stay undefined where the platform lacks them.
  return {
    call: useAppSelector(selectVoiceCall),
    visible: useAppSelector(selectHasCall),
    rejectCall,
    hangup,
    toggleMute,
    toggleHold: voice.canHold ? toggleHold : undefined,
    handleToggleSpeaker: voice.canSwitchSpeaker ? toggleSpeaker : undefined,
  };
}

/** The call screen, over everything else while a call rings or runs. */
export function IncomingCallModal({ caller }: { caller: ChatPartner }) {
  const { call, visible, rejectCall, hangup, toggleMute, toggleHold, handleToggleSpeaker } = useTwilioVoice();
  const t = useTranslate();
  const isRinging = call.hasIncomingCall;
  // The screen that opens begins with its buttons.
  useEffect(() => {
    // Runs ahead of the early return below, so a call that still rings minimised is announced too.
    if (isRinging) screenReader.announce(t(callTexts.IncomingCall));
  }, [isRinging, t]);
  // Must stay below the hooks, which have to run on every render. A call that has ended still
  // counts as visible until the service resets the state to 'idle', which leaves time to read how
  // it ended.
  if (!visible || call.isMinimised) return null;
  return (
    <SystemModal
      statusBarTranslucent
      animationType="slide"
      aria-label={caller.name}
      onRequestClose={minimise}
    >
      <CallScreen
        caller={caller}
        call={call}
        onAccept={acceptCall}
        onReject={rejectCall}
        onHangup={hangup}
        onMinimize={minimise}
        onToggleMute={toggleMute}
        onToggleHold={toggleHold}
        onToggleSpeaker={handleToggleSpeaker}
      />
    </SystemModal>
  );
}
