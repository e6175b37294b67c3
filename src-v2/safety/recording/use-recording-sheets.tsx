/*
 * Decides which recording sheet is open and what follows a send. `open` holds only what the rider
 * asked to see; the recording lives in the recorder slice and goes on without a sheet. A click
 * leads to the recorder or to the limit, and a send ends in a closed sheet, the failure sheet or a
 * toast.
 */
import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { sessionActions } from '@/app/session/session-slice';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import { hideToast } from '@/design/toast/show-toast';
import { selectSafetyLine } from '../sos/dial';
import { selectReport } from '../sos/reports-slice';
import { type SosRide, selectHasAudioBeenShared, selectIsSosRunning, sosActions } from '../sos/sos-slice';
import { AudioSuccessToast } from './AudioSuccessToast';
import { endRecording, tellNotSent } from './end-recording';
import { AudioRecordingLimitModal, AudioSharingFailedModal, SOSAudioRecordingModal } from './RecordingSheets';
import { recordingTexts } from './recording-texts';
import { openRecorder, selectRecordedRideId, selectRecorder } from './safety-recorder';
import { selectCanBeSent, shareRecordedAudio } from './share-recording';

/**
 * Recording in sheets, one recording for each SOS. The sheet can be put away for the other tools while the
 * recording goes on. Render `sheets` where it outlives a change of the SOS stage.
 */
export function useRecordingSheets(ride: SosRide) {
  const navigation = useNavigation();
  const [open, setOpen] = useState<'recording' | 'failed' | 'limit'>();
  const { seconds, status, uri } = useAppSelector(selectRecorder);
  // What was sent from one ride says nothing about the next.
  const hasBeenShared = useAppSelector(
    state =>
      selectHasAudioBeenShared(state) && (selectIsSosRunning(state) || !!selectReport(state, ride.rideId)),
  );
  // The ride in which the recording was made comes before the one on screen, so this can differ
  // from `ride.rideId`.
  const rideId = useAppSelector(state => selectRecordedRideId(state, ride));
  const canBeSent = useAppSelector(state => selectCanBeSent(state, ride));
  const safetyLine = useAppSelector(selectSafetyLine);
  const close = () => setOpen(undefined);

  function handleRecordAudioClick() {
    // A recording that is running or still kept is shown again instead of a new one being started.
    // With one already shared, the recorder isn't touched at all.
    if (!hasBeenShared) void openRecorder(endRecording);
    setOpen(hasBeenShared ? 'limit' : 'recording');
  }

  // Marking the audio as shared is what makes the next click open the limit sheet.
  function tellTeamHasIt() {
    dispatch(sosActions.setAudioShared(true));
    const customToast = (
      <AudioSuccessToast
        messageTextKey={recordingTexts.AudioSharedSuccessfullyWithSOSTeam}
        onDismiss={hideToast}
      />
    );
    dispatch(sessionActions.setToastProps({ visible: true, autoDismissAfter: 2000, customToast }));
  }

  async function send() {
    // When it can't be sent, no upload is tried and the failure sheet explains why, without a
    // retry.
    const sentVia = canBeSent && (await shareRecordedAudio(ride));
    // The upload may outlast the rider's stay on this screen. A sheet would go unseen then, so a
    // toast with its own retry tells them instead.
    if (!sentVia) return navigation.isFocused() ? setOpen('failed') : tellNotSent();
    close();
    // For 'issue' there is nothing to add: the support chat has opened or been offered by then.
    if (sentVia === 'sos') tellTeamHasIt();
  }

  // Goes back to the recorder sheet first, where the send button shows the upload. If that fails
  // too, `send` brings the failure sheet back.
  function handleRetryUpload() {
    setOpen('recording');
    void send();
  }

  // The recorder sheet also needs something to show. If the microphone is refused, the status
  // returns to 'none' with no `uri`, and the sheet goes away although `open` is still 'recording'.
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
        <AudioRecordingLimitModal isInRideSos={!!rideId} safetyHelplineNumber={safetyLine} onClose={close} />
      )}
    </>
  );
  return { handleRecordAudioClick, sheets };
}
