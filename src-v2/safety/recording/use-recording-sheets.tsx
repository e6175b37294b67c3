import { useState } from 'react';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import { showToast } from '@/design/toast/show-toast';
import { selectSafetyLine } from '../sos/dial';
import { type SosRide, selectHasAudioBeenShared, selectIsSosRunning, sosActions } from '../sos/sos-slice';
import { AudioRecordingLimitModal, AudioSharingFailedModal, SOSAudioRecordingModal } from './RecordingSheets';
import { recordingTexts } from './recording-texts';
import { openRecorder, selectRecorder } from './safety-recorder';
import { shareRecordedAudio } from './share-recording';

/**
 * Recording in sheets, one recording for each SOS. The sheet can be put away for the other tools while the recording
 * goes on. Render `sheets` where it outlives a change of the SOS stage.
 */
export function useRecordingSheets(ride: SosRide) {
  const [open, setOpen] = useState<'recording' | 'failed' | 'limit'>();
  const { seconds, status, uri } = useAppSelector(selectRecorder);
  const hasBeenShared = useAppSelector(selectHasAudioBeenShared);
  const canBeSent = useAppSelector(selectIsSosRunning) || !!ride.rideId;
  const safetyLine = useAppSelector(selectSafetyLine);
  const close = () => setOpen(undefined);

  function handleRecordAudioClick() {
    if (!hasBeenShared) void openRecorder();
    setOpen(hasBeenShared ? 'limit' : 'recording');
  }

  function handleRecordingShared() {
    close();
    dispatch(sosActions.setAudioShared(true));
    showToast(recordingTexts.AudioSharedSuccessfullyWithSOSTeam, { tone: 'success', durationMs: 2000 });
  }

  async function send() {
    if (canBeSent && (await shareRecordedAudio(ride))) handleRecordingShared();
    else setOpen('failed');
  }

  function handleRetryUpload() {
    setOpen('recording');
    void send();
  }

  const sheets = (
    <>
      {open === 'recording' && (status !== 'none' || uri) && (
        <SOSAudioRecordingModal onSend={send} onClose={close} />
      )}
      {open === 'failed' && (
        <AudioSharingFailedModal
          recordingDuration={seconds}
          onRetry={canBeSent ? handleRetryUpload : undefined}
          onClose={close}
        />
      )}
      {open === 'limit' && (
        <AudioRecordingLimitModal
          isInRideSos={!!ride.rideId}
          safetyHelplineNumber={safetyLine}
          onClose={close}
        />
      )}
    </>
  );
  return { handleRecordAudioClick, sheets };
}
