import { useState } from 'react';
import { useOneAtATime } from '@/app/async/use-one-at-a-time';
import { logger } from '@/app/log/logger';
import type { LatLong } from '@/app/session/places';
import { useAppSelector } from '@/app/store/hooks';
import { selectNewFeatureFlags } from '@/config/selectors';
import { tellFailure } from '@/design/toast/tell-failure';
import { useAudioRecorder } from '@/design/voice/use-audio-recorder';
import {
  type ClosestPickupInstruction,
  usePickupInstructionsDeleteMutation,
  usePickupInstructionsPostMutation,
} from './note-endpoints';
import { noteTexts } from './note-texts';

const USUAL_TIME_LIMIT = 15;

export interface EditedNote {
  point: LatLong;
  /** Goes with a voice note. */
  locationText: string;
  saved?: ClosestPickupInstruction;
  /** What the rider has typed and neither saved nor discarded. */
  typed?: string;
  onType(text: string | undefined): void;
  onSaved(): void;
}

/** A note while it is typed or spoken. Both outlast a failed save. */
export function useNoteEditor({ point, locationText, saved, typed, onType, onSaved }: EditedNote) {
  const { audioRecordingTimeLimit, pickupInstructionsCharLimit: charLimit } =
    useAppSelector(selectNewFeatureFlags);
  const timeLimit = audioRecordingTimeLimit || USUAL_TIME_LIMIT;
  const recorder = useAudioRecorder('pickup-instruction', { timeLimit });
  // The sheet gets what its owner knows a moment later, which is too late for a field.
  const [editingText, setText] = useState(typed ?? (saved?.audioBase64 ? '' : (saved?.instruction ?? '')));
  const setEditingText = (text: string) => {
    setText(text);
    onType(text);
  };
  const [postNote] = usePickupInstructionsPostMutation();
  const [deleteNote] = usePickupInstructionsDeleteMutation();
  const { isRunning: isSending, run } = useOneAtATime();
  const { file, isRecording } = recorder;

  const save = async () => {
    recorder.pausePlayback();
    const { error } = await postNote({ ...point, file, instruction: file ? locationText : editingText });
    if (error) return tellFailure(noteTexts.NoteWasNotSaved);
    onType(undefined);
    onSaved();
  };
  const deleteSavedVoice = async () => {
    const { error } = await deleteNote({ ...point, target: 'Audio' });
    if (!error) return;
    logger.error('🚗 Error deleting audio from pickup instruction:', error);
    tellFailure(noteTexts.VoiceNoteWasNotDeleted);
  };
  return {
    recorder,
    timeLimit,
    charLimit,
    editingText,
    setEditingText,
    /** Quick texts go behind what is typed, ready for the next word. */
    addQuickText: (text: string) =>
      setEditingText(`${editingText.trim()} ${text} `.trimStart().slice(0, charLimit)),
    showInlineAudioRecording: isRecording || !!file,
    canSave: !isRecording && (!!file || editingText.trim() !== ''),
    isSending,
    save: () => run(save),
    deleteSavedVoice: () => run(deleteSavedVoice),
  };
}
