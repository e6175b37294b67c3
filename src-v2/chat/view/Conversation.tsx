import { memo } from 'react';
import { View } from 'react-native';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { chatTexts } from '../chat-texts';
import { ChatImageBubble } from '../photos/ChatImageBubble';

const FREE_SIDE = '25%';

interface BubbleProps {
  type: 'send' | 'receive';
  text: string;
  translatedText?: string;
}

/** With a translation, that is the main text and the original stands above it in grey. */
function ChatTextBubble({ type, text, translatedText }: BubbleProps) {
  const theme = useTheme();
  return (
    <View style={theme.style(`chat-${type}`, 'my-0.5 gap-2 max-w-full')}>
      <Text textWithoutTranslation={text} type="body-1" tone={translatedText ? 'muted' : 'text'} />
      {!!translatedText && <Text textWithoutTranslation={translatedText} type="body-1" />}
    </View>
  );
}

interface ConversationProps extends BubbleProps {
  senderName: string;
  messageType?: 'Image';
  filePath?: string;
  /** The last of several messages in a row from one sender. */
  isAvatar: boolean;
  isUnsent: boolean;
  /** Stands under the last message of a run. The chat card gives none. */
  time?: string;
}

/**
 * One message. It takes plain values and is memoised, since the list makes its rows
 * anew for each message that comes.
 */
export const Conversation = memo(function Conversation(props: ConversationProps) {
  const { type, text, senderName, messageType, filePath, isAvatar, isUnsent, time } = props;
  const t = useTranslate();
  const isSent = type === 'send';
  const translatedText = isSent ? undefined : props.translatedText;
  const side = isSent
    ? ({ alignItems: 'flex-end', paddingStart: FREE_SIDE } as const)
    : ({ alignItems: 'flex-start', paddingEnd: FREE_SIDE } as const);
  const label = isSent
    ? t(chatTexts.SentMessage, [text])
    : t(chatTexts.ReceivedMessage, [senderName, translatedText || text]);
  return (
    <View testID={`chat-message-${type}`} style={[side, isAvatar && { marginBottom: 8 }]}>
      {messageType === 'Image' ? (
        <ChatImageBubble
          type={type}
          filePath={filePath}
          accessibilityLabel={t(isSent ? chatTexts.PhotoYouSent : chatTexts.PhotoReceived)}
        />
      ) : (
        <View accessible role="group" accessibilityLabel={label} style={{ maxWidth: '100%' }}>
          <ChatTextBubble type={type} text={text} translatedText={translatedText} />
        </View>
      )}
      {isAvatar && !!time && <Text textWithoutTranslation={time} type="micro" tone="muted" />}
      {isUnsent && <Text textKey={chatTexts.MessageIsSending} type="body-11" tone="muted" />}
    </View>
  );
});
