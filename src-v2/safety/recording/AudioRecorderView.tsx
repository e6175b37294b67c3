/*
 * Starts a recording and puts the recorder controls on the classic safety screen. Which tool is
 * open lives in the SOS slice and the recording itself in the recorder slice, so closing this view
 * neither stops nor deletes anything. Sending goes through `shareRecordedAudio`, which tells a
 * failure by its return value.
 */
import { useEffect } from 'react';
import { View } from 'react-native';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { showToast } from '@/design/toast/show-toast';
import { safetyTexts } from '../safety-texts';
import { type SosRide, sosActions } from '../sos/sos-slice';
import { endRecording } from './end-recording';
import { RecorderControls } from './RecorderControls';
import { recordingTexts } from './recording-texts';
import { openRecorder, selectRecorder } from './safety-recorder';
import { shareRecordedAudio } from './share-recording';

const close = () => void dispatch(sosActions.resetActiveSafetyTool());

export function handleRecordAudio() {
  // Sets the status to 'starting' before its first await, so the view that the next line brings up
  // isn't empty and doesn't close itself at once.
  void openRecorder(endRecording);
  dispatch(sosActions.activateSafetyTool('RecordAudio'));
}

/** The recorder of the classic screen, in place of the tools. */
export function AudioRecorderView({ ride }: { ride: SosRide }) {
  const theme = useTheme();
  const isEmpty = useAppSelector(
    state => selectRecorder(state).status === 'none' && !selectRecorder(state).uri,
  );
  // A refused microphone, a failed start, a discard and a sent recording end with status 'none'
  // and no `uri`. A failed upload keeps its `uri`, so the view stays for another try.
  useEffect(() => {
    if (isEmpty) close();
  }, [isEmpty]);

  async function uploadRecordedAudio() {
    // Both 'sos' and 'issue' count as sent. The name given here applies to the upload, not to the
    // stored file.
    const isSent = await shareRecordedAudio(ride, 'safety-recording.mp3');
    const told = isSent ? recordingTexts.FileUploadedSuccessfully : recordingTexts.UploadFailed;
    showToast(told, { tone: isSent ? 'success' : 'danger', durationMs: 2000 });
  }
  return (
    <View style={theme.style('gap-1')}>
      <Text textKey={safetyTexts.RecordAudio} type="subhead-1" accessibilityRole="header" />
      <RecorderControls onSend={uploadRecordedAudio} onClose={close} />
    </View>
  );
}
