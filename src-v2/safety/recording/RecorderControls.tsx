/*
 * Switches between a running recording and a finished one, as the recorder slice tells. Stopping
 * and discarding act on that shared recorder directly, while sending and closing are left to the
 * owner through `onSend` and `onClose`. That way the classic screen and the sheet can share these
 * controls and still report the outcome differently.
 */
import { View } from 'react-native';
import { useAppSelector } from '@/app/store/hooks';
import { serverNow } from '@/app/time/each-second';
import { useEachSecond } from '@/app/time/use-each-second';
import { AnswerButton } from '@/design/button/AnswerButton';
import { Button } from '@/design/button/Button';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { formatTime, PlayerRow } from '@/design/voice/PlayerRow';
import { useAudioPlayer } from '@/design/voice/use-sound';
import { Waveform } from '@/design/voice/Waveform';
import { recordingTexts as texts } from './recording-texts';
import { discardRecording, finishRecording, selectRecorder } from './safety-recorder';

function Recording() {
  const theme = useTheme();
  const { status, startedAt } = useAppSelector(selectRecorder);
  // While the recorder is 'starting' or 'stopping', the wave rests and the stop button shows that
  // it is busy.
  const isOn = status === 'recording';
  // Counts from the stored start, not from mounting, so the time is right when the rider comes
  // back to a running recording. With 65,900 ms gone it gives 65. A start that lies ahead of the
  // clock gives 0, and so does 'starting', when `startedAt` isn't yet that of the new recording.
  const seconds = useEachSecond(() => (isOn ? Math.max(0, Math.floor((serverNow() - startedAt) / 1000)) : 0));
  return (
    <>
      <View style={theme.style('flex-row items-center gap-3 min-h-14 px-4 rounded-2xl bg-dangerSoft')}>
        <Text textKey={texts.SafetyRecordingRuns} type="body-700" tone="danger" />
        <Waveform isMoving={isOn} color={theme.danger} />
        <Text textWithoutTranslation={formatTime(seconds)} type="body-2" style={{ minWidth: 36 }} />
      </View>
      <Button
        testID="safety-recording-stop"
        type="secondary"
        textKey={texts.SafetyRecordingStop}
        isLoading={!isOn}
        onPress={finishRecording}
      />
    </>
  );
}

interface RecorderControlsProps {
  /**
   * The owner uploads and tells the result. The controls only follow the recorder's status.
   */
  onSend(): void;
  /**
   * Puts the controls away without touching the recording, which is why "keep" can call it
   * directly.
   */
  onClose(): void;
}

function Recorded({ onSend, onClose }: RecorderControlsProps) {
  const theme = useTheme();
  // `seconds` is the length of the whole recording, shown until the player runs and gives its own
  // position.
  const { status, uri, seconds } = useAppSelector(selectRecorder);
  const { isPlaying, time, toggle } = useAudioPlayer(uri);
  const isSending = status === 'Uploading';
  // Closes first, because discarding clears `uri` at once, and these controls would then turn back
  // to the view of a running recording. The files are deleted afterwards, with nobody waiting for
  // it.
  const discard = () => {
    onClose();
    void discardRecording();
  };
  return (
    <>
      <PlayerRow
        testID="safety-recording-play"
        isPlaying={isPlaying}
        time={isPlaying ? time : seconds}
        onToggle={toggle}
      />
      <AnswerButton
        testID="safety-recording-send"
        textKey={texts.SafetyRecordingSend}
        isLoading={isSending}
        onPress={onSend}
      />
      <View style={theme.style('flex-row justify-around')}>
        <AnswerButton
          testID="safety-recording-discard"
          type="clear"
          size="md"
          textKey={texts.SafetyRecordingDiscard}
          disabled={isSending}
          onPress={discard}
        />
        <Button
          testID="safety-recording-keep"
          type="clear"
          size="md"
          textKey={texts.SafetyRecordingKeep}
          onPress={onClose}
        />
      </View>
    </>
  );
}

/** The running recording with its stop button, then the finished one to hear, send or discard. */
export function RecorderControls(props: RecorderControlsProps) {
  const theme = useTheme();
  // Goes by `uri` and not by the status: it is still there during 'Uploading' and after 'Failed',
  // so the rider can follow the upload, listen again or retry.
  const isRecorded = useAppSelector(state => !!selectRecorder(state).uri);
  return (
    <View testID="safety-recorder" style={theme.style('gap-3')}>
      <Text textKey={texts.SafetyRecordingHint} type="body-4" tone="muted" />
      {isRecorded ? <Recorded {...props} /> : <Recording />}
    </View>
  );
}
