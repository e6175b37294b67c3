/*
 * Shows a chat's input row: a text field and a round send button that work on one session. Neither
 * keeps text of its own. Each edit is dispatched to the store as the session's draft, and the
 * field shows what the store then holds. The keyboard's send key and the button both end in
 * `sendDraft`, which gets only the session's id.
 */
import { TextInput } from 'react-native';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import { RoundButton } from '@/design/button/RoundButton';
import { LineIcon } from '@/design/icons/LineIcon';
import { typography } from '@/design/styling/typography';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { chatIcons } from '../chat-icons';
import { chatTexts } from '../chat-texts';
import { sendDraft } from '../send-message';
import { chatActions, selectChatSessionWithId } from '../store/chat-slice';

const SendMessageIcon = ({ fill }: { fill: string }) => (
  <LineIcon name={chatIcons.send} size={22} color={fill} />
);

/** The text field and its button. The draft lies in the session, so closing the chat doesn't lose it. */
export function MessageField({ sessionId }: { sessionId: string }) {
  const t = useTranslate();
  const theme = useTheme();
  // Picks out the draft alone, so a change elsewhere in the session doesn't by itself draw the
  // field again. The button is disabled by the trimmed draft: "  " leaves it off, " hi" turns it
  // on.
  const draft = useAppSelector(state => selectChatSessionWithId(state, sessionId).draft);
  // No text is handed over, so whatever is to be sent must already be in the store under this id.
  const send = () => sendDraft(sessionId);
  return (
    <>
      <TextInput
        testID="chat-input"
        accessibilityLabel={t(chatTexts.TypeAMessage)}
        placeholder={t(chatTexts.TypeAMessage)}
        placeholderTextColor={theme.muted}
        value={draft}
        onChangeText={text => dispatch(chatActions.setDraft({ id: sessionId, payload: text }))}
        onSubmitEditing={send}
        enterKeyHint="send"
        // Browsers know only the older of these two ways to keep the keyboard open.
        submitBehavior="submit"
        blurOnSubmit={false}
        style={[
          typography['body-2'],
          theme.style('flex-1 min-w-0 h-11 px-4 py-0 rounded-full bg-fill text-text'),
        ]}
      />
      <RoundButton
        testID="chat-send-button"
        accessibilityLabel={t(chatTexts.SendMessage)}
        ground="primary"
        disabled={!draft.trim()}
        onPress={send}
      >
        <SendMessageIcon fill={theme.onPrimary} />
      </RoundButton>
    </>
  );
}
