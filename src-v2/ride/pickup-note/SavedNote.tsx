/*
 * Draws the rows for a pickup note, inside the editor and where the note is only shown.
 * `SavedNote` picks one of three: a player for a voice note, two lines of text for a typed one, or
 * a row that is itself the button to add one. The callers own the note and decide whether it can
 * be edited; the rows only report presses.
 */
import { View } from 'react-native';
import { useAppSelector } from '@/app/store/hooks';
import { selectNewFeatureFlags } from '@/config/selectors';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { Badge } from '@/design/text/Badge';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { DeleteVoiceButton } from '@/design/voice/AudioRecordingContent';
import { PlayerRow } from '@/design/voice/PlayerRow';
import { useBase64AudioPlayer } from '@/design/voice/use-sound';
import { microphoneIcon } from '@/design/voice/voice-icons';
import { useTranslate } from '@/i18n/translate';
import type { ClosestPickupInstruction } from './note-endpoints';
import { noteTexts } from './note-texts';

interface AudioSavedInstructionsProps {
  audioBase64: string;
  /**
   * Concerns the delete button alone, so the recording can still be played while a note is being
   * sent.
   */
  canEdit: boolean;
  onRemoveNote(): void;
}

/** The saved voice note inside the editor. */
export function AudioSavedInstructions({ audioBase64, canEdit, onRemoveNote }: AudioSavedInstructionsProps) {
  const { isPlaying, time, toggle } = useBase64AudioPlayer(audioBase64);
  return (
    <PlayerRow testID="audio-playback-toggle-button" isPlaying={isPlaying} time={time} onToggle={toggle}>
      <DeleteVoiceButton
        testID="remove-pickup-instructions-audio-button"
        disabled={!canEdit}
        onPress={onRemoveNote}
      />
    </PlayerRow>
  );
}

interface SavedNoteProps {
  /**
   * When absent, or without text and audio, the row offers to add a note.
   */
  note?: ClosestPickupInstruction;
  /**
   * False disables the way into the editor in each of the three rows, but not the playing of a
   * voice note.
   */
  canEdit: boolean;
  onEditPress(): void;
}

/**
 * `testID` serves as the event name too, so renaming it for a test also renames the event.
 */
function EditButton({ testID, canEdit, onEditPress }: SavedNoteProps & { testID: string }) {
  const theme = useTheme();
  return (
    <Pressable
      testID={testID}
      eventName={testID}
      accessibilityRole="button"
      disabled={!canEdit}
      onPress={onEditPress}
      style={theme.style('h-11 px-3 justify-center rounded-xl')}
    >
      <Text textKey="Edit" type="callout-2" style={{ color: canEdit ? theme.info : theme.faint }} />
    </Pressable>
  );
}

/**
 * A component of its own so that the player hook runs only for a voice note. `SavedNote` returns
 * early depending on the note, and a hook can't be called conditionally there.
 */
function SavedAudioInstructionRow(props: SavedNoteProps) {
  const { isPlaying, time, toggle } = useBase64AudioPlayer(props.note?.audioBase64);
  return (
    <PlayerRow
      testID="audio-playback-toggle-main"
      isPlaying={isPlaying}
      time={time}
      onToggle={toggle}
      restingText={props.note?.instruction}
    >
      <EditButton {...props} testID="ride-pickup-instructions-edit-button-audio" />
    </PlayerRow>
  );
}

/** The note at a pickup in one row, or the way to leave one. */
export function SavedNote(props: SavedNoteProps) {
  const theme = useTheme();
  const t = useTranslate();
  const { enablePickupInstructionsNewPill } = useAppSelector(selectNewFeatureFlags);
  // An absent note leaves both values undefined and falls through to the row that adds one.
  const { instruction, audioBase64 } = props.note ?? {};
  const row = 'flex-row items-center gap-3 min-h-14 px-4 rounded-2xl border border-line';
  // Audio is checked first because a voice note has a text too: the other way round it would look
  // like a typed note and couldn't be played.
  if (audioBase64) return <SavedAudioInstructionRow {...props} />;
  // An empty text, which is what `readNote` leaves of blanks, counts as no note.
  if (instruction) {
    return (
      <View style={[theme.style(row), { paddingEnd: 8 }]}>
        <LineIcon name="message" size={22} />
        <Text
          testID="saved-note"
          textWithoutTranslation={instruction}
          type="body-2"
          numberOfLines={2}
          style={{ flex: 1 }}
        />
        <EditButton {...props} testID="ride-pickup-instructions-edit-button" />
      </View>
    );
  }
  // Here the whole row opens the editor, in place of a separate edit button, and obeys the same
  // `canEdit`.
  return (
    <Pressable
      testID="add-note"
      eventName="add-note"
      accessibilityRole="button"
      disabled={!props.canEdit}
      onPress={props.onEditPress}
      style={theme.style(row)}
    >
      <LineIcon name="message" size={22} />
      <Text textKey={noteTexts.AddANoteForYourDriver} type="subhead-3" style={{ flex: 1 }} />
      {enablePickupInstructionsNewPill && <Badge text={t(noteTexts.NewFeatureBadge)} />}
      <LineIcon name={microphoneIcon} size={20} color={theme.muted} />
    </Pressable>
  );
}
