import { Modal } from 'react-native';
import { useAppSelector } from '@/app/store/hooks';
import type { ChatPartner } from '@/chat/view/PartnerPicture';
import { voice } from '@/platform/voice/voice';
import { CallScreen } from './CallScreen';
import { changeCall, selectHasCall, selectVoiceCall } from './call-slice';
import { acceptCall } from './ride-calls';
import { twilioVoiceService } from './voice-service';

const minimise = () => changeCall({ isMinimised: true });

/** The call screen, over everything else while a call rings or runs. */
export function IncomingCallModal({ caller }: { caller: ChatPartner }) {
  const call = useAppSelector(selectVoiceCall);
  const hasCall = useAppSelector(selectHasCall);
  if (!hasCall || call.isMinimised) return null;
  return (
    <Modal statusBarTranslucent animationType="slide" aria-label={caller.name} onRequestClose={minimise}>
      <CallScreen
        caller={caller}
        call={call}
        onAccept={acceptCall}
        onReject={twilioVoiceService.rejectCall}
        onHangup={twilioVoiceService.hangup}
        onMinimize={minimise}
        onToggleMute={twilioVoiceService.toggleMute}
        onToggleHold={voice.canHold ? twilioVoiceService.toggleHold : undefined}
        onToggleSpeaker={voice.canSwitchSpeaker ? twilioVoiceService.toggleSpeaker : undefined}
      />
    </Modal>
  );
}
