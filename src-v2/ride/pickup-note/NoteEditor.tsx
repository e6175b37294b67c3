/*
 * Draws the editor of a pickup note, while `useNoteEditor` holds its state and does the saving.
 * Either the typing part or the inline recording is in view; the recording content and the two
 * buttons at the bottom stay mounted through both. Typed text, quick texts and the character count
 * go through one `editor` object, which the parent hands down.
 */
import { TextInput, View } from 'react-native';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import { SheetTextInput } from '@/design/inputs/SheetTextInput';
import { Pressable } from '@/design/press/pressables';
import { useIsInBottomSheet } from '@/design/sheet/use-is-in-bottom-sheet';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { AudioRecordingContent } from '@/design/voice/AudioRecordingContent';
import { microphoneIcon } from '@/design/voice/voice-icons';
import { useTranslate } from '@/i18n/translate';
import { createPillOptions, noteTexts } from './note-texts';
import { AudioSavedInstructions } from './SavedNote';
import { type EditedNote, useNoteEditor } from './use-note-editor';

/**
 * Takes the editor from the parent and doesn't call the hook itself, since a second call would
 * have hook state of its own, apart from the one that is saved.
 */
function TypedNote({ editor }: { editor: ReturnType<typeof useNoteEditor> }) {
  const theme = useTheme();
  const t = useTranslate();
  // The editor opens in a sheet at confirm pickup and in place on the ride screen, so the input
  // depends on where it is mounted. Both take the same props.
  const Input = useIsInBottomSheet() ? SheetTextInput : TextInput;
  // `charLimit` both bounds the typing and is shown: 12 characters under a limit of 100 would read
  // `12/100`. The count is a JavaScript string length, so one emoji can count as two or more.
  const { editingText, setEditingText, addQuickText, charLimit } = editor;
  return (
    <>
      <View style={theme.style('px-4 pt-3 pb-2 rounded-2xl border border-line bg-surface')}>
        <Input
          testID="note-text"
          accessibilityLabel={t(noteTexts.NoteForYourDriver)}
          placeholder={t(noteTexts.NotePlaceholder)}
          placeholderTextColor={theme.muted}
          value={editingText}
          onChangeText={setEditingText}
          maxLength={charLimit}
          multiline
          allowFontScaling={false}
          style={[theme.style('body-2 p-0 h-12 text-text'), { textAlignVertical: 'top', outlineWidth: 0 }]}
        />
        <Text
          textWithoutTranslation={`${editingText.length}/${charLimit}`}
          type="body-6"
          tone="muted"
          style={theme.style('self-end')}
        />
      </View>
      <View style={theme.style('flex-row flex-wrap gap-2')}>
        {createPillOptions().map(({ id, textKey }) => (
          <Pressable
            key={id}
            testID={`note-pill-${id}`}
            eventName="pickup-instruction-pill"
            accessibilityRole="button"
            hitSlop={4}
            onPress={() => addQuickText(t(textKey))}
            style={theme.style('h-9 px-3 justify-center rounded-full bg-fill')}
          >
            <Text textKey={textKey} type="body-5" />
          </Pressable>
        ))}
      </View>
    </>
  );
}

/** Where a note for the driver is typed or spoken: at confirm pickup and on the ride screen. */
export function NoteEditor({ onCancel, ...note }: EditedNote & { onCancel(): void }) {
  const theme = useTheme();
  // Gets the note's props without `onCancel`, which concerns only this view.
  const editor = useNoteEditor(note);
  // While the inline recording shows, the text field is unmounted. Its text survives because the
  // value lives in the editor and not in the input. `isSending` blocks removing, recording and
  // cancelling, so that none of them can cross a save that is under way.
  const { recorder, showInlineAudioRecording, isSending } = editor;
  // Comes from the saved note, not from a fresh recording, and decides whether the player is shown
  // and whether the button offers a first or a new recording. An empty string counts as no voice
  // note; the `!!` below keeps such a string from becoming a bare child of a `View`, where React
  // Native takes no text.
  const existingAudioBase64 = note.saved?.audioBase64;
  return (
    <View testID="note-editor" style={theme.style('gap-3')}>
      <Text textKey={noteTexts.NoteIsKeptForPickup} type="body-6" tone="muted" />
      {!showInlineAudioRecording && (
        <>
          {!!existingAudioBase64 && (
            <AudioSavedInstructions
              audioBase64={existingAudioBase64}
              canEdit={!isSending}
              onRemoveNote={editor.deleteSavedVoice}
            />
          )}
          <TypedNote editor={editor} />
          <Button
            type="secondary"
            textKey={existingAudioBase64 ? noteTexts.RecordANewVoiceNote : noteTexts.RecordAVoiceNote}
            prefix={<LineIcon name={microphoneIcon} size={20} />}
            testID="start-recording"
            isLoading={recorder.isBusy}
            disabled={isSending}
            onPress={recorder.startRecording}
          />
          {recorder.hasNoMicrophone && (
            <Text
              role="alert"
              aria-live="assertive"
              textKey={noteTexts.NoMicrophoneForNote}
              type="body-4"
              tone="danger"
            />
          )}
        </>
      )}
      <AudioRecordingContent recorder={recorder} timeLimit={editor.timeLimit} isSending={isSending} />
      <View style={theme.style('flex-row gap-3')}>
        <View style={theme.style('flex-1')}>
          <Button
            type="clear"
            textKey="Cancel"
            testID="cancel-note"
            disabled={isSending}
            onPress={() => {
              // Drops the draft before the editor closes. Closing it another way, as the back
              // press on the ride screen does, skips this call and so keeps the text for the next
              // opening.
              note.onType(undefined);
              onCancel();
            }}
          />
        </View>
        <View style={theme.style('flex-1')}>
          <Button
            textKey={noteTexts.SaveNote}
            testID="save-note"
            disabled={!editor.canSave}
            isLoading={isSending}
            onPress={editor.save}
          />
        </View>
      </View>
    </View>
  );
}
