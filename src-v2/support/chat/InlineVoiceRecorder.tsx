/*
 * Records a voice note as a row of stretches: a pause ends one file, and going on starts the next.
 * The recorder hook knows only the stretch at hand, so finished ones are gathered in state, and
 * the total time, the preview and the confirmed list are all worked out from the two together.
 * Until the rider confirms, the files belong to this component, which removes them when it leaves
 * the screen. Confirming hands them to the parent and turns that removal off.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { View } from 'react-native';
import { quietly } from '@/app/async/quietly';
import { twoDigits } from '@/app/time/date-texts';
import { RoundButton } from '@/design/button/RoundButton';
import { LineIcon } from '@/design/icons/LineIcon';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useAudioRecorder } from '@/design/voice/use-audio-recorder';
import { useAudioPlayer } from '@/design/voice/use-sound';
import { microphoneIcon, PauseIcon, PlayIcon, pauseIcon } from '@/design/voice/voice-icons';
import { Waveform } from '@/design/voice/Waveform';
import { defineTexts } from '@/i18n/define-texts';
import { useTranslate } from '@/i18n/translate';
import { fileStore } from '@/platform/files/file-store';
import type { LocalFile } from '@/platform/files/local-file';

const texts = defineTexts({
  RecordingDuration: 'Recording duration',
  PausePreview: 'Pause preview',
  PlayPreview: 'Play preview',
  CancelRecording: 'Cancel recording',
  PauseRecording: 'Pause recording',
  ResumeRecording: 'Resume recording',
  SendRecording: 'Send recording',
  MicrophoneNeededForVoiceNote: 'Allow the microphone to record a voice note.',
});

/**
 * Expects whole seconds, as only the minutes are rounded down: 75 gives "01:15". There are no
 * hours, so the minutes just go on counting.
 */
export const durationText = (seconds: number) =>
  `${twoDigits(Math.floor(seconds / 60))}:${twoDigits(seconds % 60)}`;

interface InlineVoiceRecorderProps {
  onCancel(): void;
  /** Each pause has ended a file; together they are what the rider has said. */
  onConfirm(recordings: LocalFile[]): void;
}

/** A stretch of the note, from one pause to the next. */
interface Stretch {
  file: LocalFile;
  seconds: number;
}

/** Records a voice note in place of the text field, from the moment it is shown. */
export function InlineVoiceRecorder({ onCancel, onConfirm }: InlineVoiceRecorderProps) {
  const t = useTranslate();
  const theme = useTheme();
  const [name] = useState(() => `issue-report-${Date.now()}`);
  // The file goes with the message, which may have to be sent again after this strip has gone.
  const recorder = useAudioRecorder(name, { keepsFiles: true });
  const { isRecording, hasNoMicrophone, isBusy, time, file } = recorder;
  const begin = useEffectEvent(recorder.startRecording);
  // Recording begins once, when the strip appears. The effect event lets the list of dependencies
  // stay empty, so later renders don't start it again.
  useEffect(() => begin(), []);

  const [earlier, setEarlier] = useState<readonly Stretch[]>([]);
  // A file the recorder has finished counts at once, before it is stored in state. Once it is
  // stored, the same file object is found there and not added a second time.
  const isNew = !!file && !earlier.some(stretch => stretch.file === file);
  const stretches = isNew ? [...earlier, { file, seconds: time }] : earlier;
  // While recording, the running time comes on top: stretches of 5 and 7 seconds and 3 seconds of
  // a new one show 00:15. After a pause that time is already part of the last stretch, so 0 is
  // added instead.
  const seconds = stretches.reduce((sum, stretch) => sum + stretch.seconds, isRecording ? time : 0);
  const preview = useAudioPlayer(...stretches.map(stretch => stretch.file.uri));
  const { isPlaying } = preview;
  const isHeard = stretches.length > 0 && !isRecording;

  // A ref, because the cleanup has to see the change in the same tap that removes this component,
  // without a render in between.
  const isSent = useRef(false);
  // As an effect event it sees the stretches of the latest render. A plain function caught by the
  // first effect would know only the empty list from the start.
  const deleteUnsent = useEffectEvent(() => {
    if (isSent.current) return;
    for (const stretch of stretches)
      void quietly('A recording was not deleted:', () => fileStore.remove(stretch.file.fileName));
  });
  useEffect(() => () => deleteUnsent(), []);

  return (
    <View testID="voice-recorder" style={theme.style('gap-3 p-3 rounded-2xl bg-page')}>
      {hasNoMicrophone && !isRecording ? (
        <Text textKey={texts.MicrophoneNeededForVoiceNote} type="body" tone="danger" />
      ) : (
        <View style={theme.style('flex-row items-center gap-3 min-h-11')}>
          {isHeard && (
            <RoundButton
              testID="recorder-play"
              accessibilityLabel={t(isPlaying ? texts.PausePreview : texts.PlayPreview)}
              onPress={preview.toggle}
            >
              {isPlaying ? <PauseIcon width={36} height={37} /> : <PlayIcon width={36} height={37} />}
            </RoundButton>
          )}
          <Waveform isMoving={isRecording || isPlaying} color={isRecording ? theme.danger : undefined} />
          <Text
            textWithoutTranslation={durationText(seconds)}
            type="body-1"
            accessibilityLabel={`${t(texts.RecordingDuration)} ${durationText(seconds)}`}
            style={{ fontVariant: ['tabular-nums'] }}
          />
        </View>
      )}
      <View style={theme.style('flex-row items-center justify-between')}>
        <RoundButton
          testID="recorder-cancel"
          accessibilityLabel={t(texts.CancelRecording)}
          onPress={() => {
            // The mark for sent stays unset here, so the stretches are deleted once the parent
            // takes this component away.
            recorder.resetRecording();
            onCancel();
          }}
        >
          <LineIcon name="close" size={20} />
        </RoundButton>
        <RoundButton
          testID="recorder-toggle"
          size={56}
          ground={isRecording ? 'danger' : 'fill'}
          disabled={isBusy}
          accessibilityLabel={t(isRecording ? texts.PauseRecording : texts.ResumeRecording)}
          onPress={() => {
            if (isRecording) return recorder.stopRecording();
            preview.pauseAudio();
            // Stores the finished stretch with its length before the recorder goes on, because the
            // recorder's file and time are then needed for the next one. The preview is paused
            // first, so that it doesn't play into the recording.
            setEarlier(stretches);
            recorder.startRecording();
          }}
        >
          {isRecording ? (
            <LineIcon name={pauseIcon} size={24} color={theme.onInverse} />
          ) : (
            <LineIcon name={microphoneIcon} size={24} />
          )}
        </RoundButton>
        <RoundButton
          testID="recorder-confirm"
          ground="primary"
          disabled={!isHeard}
          accessibilityLabel={t(texts.SendRecording)}
          onPress={() => {
            // Has to be set before the parent is told: its answer is to close the recorder, and
            // the cleanup would otherwise delete the files just handed over.
            isSent.current = true;
            onConfirm(stretches.map(stretch => stretch.file));
          }}
        >
          <LineIcon name="check" size={22} color={theme.onPrimary} />
        </RoundButton>
      </View>
    </View>
  );
}
