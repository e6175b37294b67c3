/*
 * Draws the row where the rider writes, with chips for the files that go along and buttons to
 * attach and to send. The text and the attachments come in as props and changes go back out
 * through callbacks, so the draft itself is not kept here. The only state of its own is which of
 * two helpers is open: the sheet of sources is shown along with the row, while the voice recorder
 * takes the place of all of it. The send button and the Enter key rest on the same condition.
 */
import { useRef, useState } from 'react';
import { TextInput, useWindowDimensions, View } from 'react-native';
import { RoundButton } from '@/design/button/RoundButton';
import { LineIcon } from '@/design/icons/LineIcon';
import { ActivityIndicator } from '@/design/loading/ActivityIndicator';
import { typography } from '@/design/styling/typography';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { type AnyTextKey, useTranslate } from '@/i18n/translate';
import type { LocalFile } from '@/platform/files/local-file';
import { AttachmentChips } from './AttachmentChips';
import { type AttachmentSource, AttachSheet } from './AttachSheet';
import type { Attachment } from './attachments';
import { issueChatTexts as texts } from './chat-texts';
import { InlineVoiceRecorder } from './InlineVoiceRecorder';

const sendIcon = ['M12 19V5', 'M6 11l6-6 6 6'];
/** What the row's buttons and margins take. */
const BESIDE_TEXT = 172;
const LETTER_WIDTH = 9;
const MOST_LINES = 5;
/** By then a browser has taken the focus from a field whose text was sent with Enter. */
const FOCUS_LOST_MS = 50;

/** Browsers don't make the field higher by themselves. */
function linesOf(text: string, windowWidth: number) {
  // Estimates how many letters fit beside the buttons: a window 390 wide leaves 218, which at 9 a
  // letter makes 24 to a line.
  const lettersInLine = Math.floor((windowWidth - BESIDE_TEXT) / LETTER_WIDTH);
  // An empty line counts as one letter, so it still takes up a line. With 24 letters to a line,
  // "Hi", an empty line and a line of 30 letters give 1 + 1 + 2 = 4.
  const lines = text.split('\n').map(line => Math.ceil((line.length || 1) / lettersInLine));
  return Math.min(
    MOST_LINES,
    lines.reduce((sum, count) => sum + count, 0),
  );
}

export interface ComposerProps {
  text: string;
  attachments: readonly Attachment[];
  /** The rider describes the issue, and nobody answers yet. */
  isDescription: boolean;
  takesFiles: boolean;
  /** What still has to be attached. */
  missingFile?: AnyTextKey;
  isSending: boolean;
  onType(text: string): void;
  onSend(): void;
  onPick(source: AttachmentSource): void;
  onRecorded(recordings: LocalFile[]): void;
  onRemove(id: string): void;
  onRetry(attachment: Attachment): void;
}

/** Where the rider writes, with the files that go along. */
export function Composer(props: ComposerProps) {
  const t = useTranslate();
  const theme = useTheme();
  const { width } = useWindowDimensions();
  // Undefined means that neither helper is open.
  const [isOpen, setIsOpen] = useState<'sources' | 'recorder'>();
  const { text, attachments, isSending } = props;
  const isUploading = attachments.some(attachment => attachment.isUploading);
  const hasContent = text.trim() !== '' || attachments.length > 0;
  // Files alone are enough to send, blanks alone are not. One file that is still uploading holds
  // the whole message back.
  const mayBeSent = hasContent && !isUploading && !isSending;
  const field = useRef<TextInput>(null);
  const sendByKey = () => {
    // Enter can come while the send button is disabled, so the condition is checked here too. The
    // focus is asked for whether or not anything was sent, and the field may be gone by the time
    // the timer runs.
    if (mayBeSent) props.onSend();
    setTimeout(() => field.current?.focus(), FOCUS_LOST_MS);
  };
  const placeholder = t(props.isDescription ? texts.DescribeYourIssue : texts.TypeYourMessage);
  const close = () => setIsOpen(undefined);

  // Has to stay below the hooks, since React needs the same ones on each render. The draft
  // outlasts the swap because the parent holds it.
  if (isOpen === 'recorder') {
    return (
      <InlineVoiceRecorder
        onCancel={close}
        onConfirm={recordings => {
          props.onRecorded(recordings);
          close();
        }}
      />
    );
  }
  return (
    <View style={theme.style('gap-2')}>
      {props.missingFile && (
        <Text
          testID="missing-file"
          textKey={texts.PleaseAttach}
          args={[t(props.missingFile)]}
          type="body-subtext"
          tone="muted"
        />
      )}
      {attachments.length > 0 && (
        <AttachmentChips attachments={attachments} onRemove={props.onRemove} onRetry={props.onRetry} />
      )}
      <View style={theme.style('flex-row items-end gap-2')}>
        {props.takesFiles && (
          <RoundButton
            testID="attach-file"
            accessibilityLabel={t(texts.AttachToMessage)}
            disabled={isSending}
            onPress={() => setIsOpen('sources')}
          >
            <LineIcon name="plus" size={22} />
          </RoundButton>
        )}
        <TextInput
          ref={field}
          testID="issue-chat-input"
          accessibilityLabel={placeholder}
          placeholder={placeholder}
          placeholderTextColor={theme.muted}
          value={text}
          multiline
          numberOfLines={linesOf(text || placeholder, width)}
          editable={!isSending}
          onChangeText={props.onType}
          onSubmitEditing={sendByKey}
          enterKeyHint="send"
          // Browsers know only the older of these two ways to have Enter send from a field of several lines.
          submitBehavior="submit"
          blurOnSubmit
          style={[
            typography['body-2'],
            theme.style('flex-1 min-w-0 min-h-11 px-4 py-2.5 rounded-3xl bg-fill text-text'),
          ]}
        />
        <RoundButton
          testID="issue-chat-send"
          accessibilityLabel={t(texts.SendToSupport)}
          ground="primary"
          disabled={!mayBeSent}
          onPress={props.onSend}
        >
          {isSending ? (
            <ActivityIndicator color={theme.onPrimary} aria-hidden />
          ) : (
            <LineIcon name={sendIcon} size={22} color={theme.onPrimary} />
          )}
        </RoundButton>
      </View>
      {isOpen === 'sources' && (
        <AttachSheet
          onClose={close}
          onChoose={source => {
            close();
            // Must come after the close: both set the same state and the last one wins, so the
            // other way round the recorder would not open.
            if (source === 'voice') setIsOpen('recorder');
            else props.onPick(source);
          }}
        />
      )}
    </View>
  );
}
