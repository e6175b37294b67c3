/*
 * Shows a voice recording in two stages, read from the recorder it is given: a stop button, a
 * moving waveform and the time while it runs, then a player row with a delete button once there is
 * a file. The recorder holds that state and does the work. The only state kept here is whether the
 * question about deleting is open. The delete button just opens the question, and the recorder is
 * reset when the rider confirms.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { defineTexts } from '@/i18n/define-texts';
import { useTranslate } from '@/i18n/translate';
import { Button } from '../button/Button';
import { LineIcon } from '../icons/LineIcon';
import { useSafeAreaInsets } from '../layout/use-safe-area-insets';
import { AnimatedModal } from '../modal/AnimatedModal';
import { Pressable } from '../press/pressables';
import { Text } from '../text/Text';
import { useTheme } from '../theme/theme';
import { formatTime, PlayerRow } from './PlayerRow';
import type { AudioRecorder } from './use-audio-recorder';
import { Waveform } from './Waveform';

const texts = defineTexts({
  StopVoiceRecording: 'Stop recording',
  DeleteVoiceNote: 'Delete the voice note',
  DeleteThisRecording: 'Delete this recording?',
  DeleteRecording: 'Delete recording',
  KeepRecording: 'Keep it',
});

interface DeleteConfirmationModalProps {
  isVisible: boolean;
  onConfirm(): void;
  onCancel(): void;
}

/**
 * Keeps no state of its own, so both callbacks must end with the parent setting `isVisible` to
 * false. A press on the backdrop counts as keeping the recording, because closing and cancelling
 * share one callback.
 */
function DeleteConfirmationModal({ isVisible, onConfirm, onCancel }: DeleteConfirmationModalProps) {
  const theme = useTheme();
  const { bottom } = useSafeAreaInsets();
  return (
    <AnimatedModal visible={isVisible} onClose={onCancel} allowCloseOnBackdropPress>
      <View style={[theme.style('px-5 pt-6 gap-3'), { paddingBottom: bottom }]}>
        <Text
          textKey={texts.DeleteThisRecording}
          type="title-3"
          accessibilityRole="header"
          style={theme.style('mb-2')}
        />
        <Button textKey={texts.KeepRecording} testID="keep-recording" onPress={onCancel} />
        <Button
          type="secondary-danger"
          textKey={texts.DeleteRecording}
          testID="confirm-delete-recording"
          onPress={onConfirm}
        />
      </View>
    </AnimatedModal>
  );
}

/**
 * The props are spread first, so `disabled` and `onPress` reach the press area from there, while
 * the role, label and style set after them can't be overridden. The test id also names the click
 * event.
 */
export function DeleteVoiceButton(props: { testID: string; disabled?: boolean; onPress(): void }) {
  const theme = useTheme();
  const t = useTranslate();
  return (
    <Pressable
      {...props}
      eventName={props.testID}
      accessibilityRole="button"
      accessibilityLabel={t(texts.DeleteVoiceNote)}
      style={theme.style('w-11 h-11 items-center justify-center rounded-full')}
    >
      <LineIcon name="trash" size={20} color={props.disabled ? theme.faint : theme.danger} />
    </Pressable>
  );
}

interface AudioRecordingContentProps {
  /**
   * Nothing here starts a recording: the owner of the recorder has to call `startRecording` on it.
   */
  recorder: AudioRecorder;
  /** Seconds; shown beside the running time. */
  timeLimit?: number;
  /** The recording is on its way and can't be deleted. */
  isSending?: boolean;
}

/** A recording while it runs, and then to be heard again or deleted. An idle recorder shows nothing. */
export function AudioRecordingContent({ recorder, timeLimit, isSending }: AudioRecordingContentProps) {
  const theme = useTheme();
  const t = useTranslate();
  // Opening the question leaves the recorder alone, so a recording that is being played goes on
  // sounding behind it.
  const [deleteConfirmationVisible, setDeleteConfirmationVisible] = useState(false);
  // The first two are never true together: `recorderStep` drops the file when a recording starts
  // and sets one only when it stops. While recording, 75 seconds with a limit of 120 read "1:15 /
  // 2:00"; with no limit, or one of 0, the running time stands alone.
  const { isRecording, hasRecording, isPlaying, time } = recorder;
  return (
    <>
      {isRecording && (
        <View style={theme.style('flex-row items-center gap-3 min-h-14 px-2 rounded-2xl bg-dangerSoft')}>
          <Pressable
            testID="stop-recording"
            eventName="stop-recording"
            accessibilityRole="button"
            accessibilityLabel={t(texts.StopVoiceRecording)}
            onPress={recorder.stopRecording}
            style={theme.style('w-11 h-11 items-center justify-center rounded-full bg-danger')}
          >
            <View style={theme.style('w-3.5 h-3.5 rounded-sm bg-onInverse')} />
          </Pressable>
          <Waveform isMoving color={theme.danger} />
          <Text
            testID="recording-time"
            textWithoutTranslation={
              timeLimit ? `${formatTime(time)} / ${formatTime(timeLimit)}` : formatTime(time)
            }
            type="body-1"
            style={{ fontVariant: ['tabular-nums'], marginEnd: 8 }}
          />
        </View>
      )}
      {hasRecording && (
        <PlayerRow
          testID="replay-recording"
          isPlaying={isPlaying}
          time={time}
          onToggle={isPlaying ? recorder.pausePlayback : recorder.playRecording}
        >
          <DeleteVoiceButton
            testID="delete-recording"
            disabled={isSending}
            onPress={() => setDeleteConfirmationVisible(true)}
          />
        </PlayerRow>
      )}
      <DeleteConfirmationModal
        isVisible={deleteConfirmationVisible}
        onCancel={() => setDeleteConfirmationVisible(false)}
        onConfirm={() => {
          // The reset event is sent at once, so the player row goes in the same render as the
          // question. Nothing waits here for the work on the file, which runs on behind.
          recorder.resetRecording();
          setDeleteConfirmationVisible(false);
        }}
      />
    </>
  );
}
