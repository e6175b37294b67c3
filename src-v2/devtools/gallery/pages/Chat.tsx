/*
 * Shows the parts of a chat without a conversation behind them: one message in each direction, the
 * quick replies and the contact buttons. The texts are fixed, except for the replies, which come
 * from the same `offeredReplies` that is imported from the chat's own code.
 */
import { View } from 'react-native';
import { FloatingQuickMessage } from '@/chat/replies/FloatingQuickMessage';
import { offeredReplies } from '@/chat/replies/offered-replies';
import { SecondaryMessageIcon } from '@/chat/spare/SecondaryMessageIcon';
import { CallButton, ChatButton } from '@/chat/view/ContactButtons';
import { Conversation } from '@/chat/view/Conversation';
import { useTheme } from '@/design/theme/theme';
import { Specimens } from '../Specimens';

/**
 * Worked out once when the module loads, always for 'en_us', so a change of language doesn't alter
 * them. The last entry is also passed as the priority message; `at(-1)` would give `undefined` for
 * an empty list.
 */
const replies = offeredReplies('driver', [], 'en_us');
/**
 * What both messages have in common. It is spread first, so a prop written after it wins.
 */
const row = { senderName: 'Imran', isAvatar: true, isUnsent: false };
const nothing = () => undefined;

export function Chat() {
  const theme = useTheme();
  return (
    <>
      <Specimens title="Messages with their time">
        <View>
          <Conversation {...row} type="send" text="At the blue gate" time="9:41" />
          <Conversation
            {...row}
            type="receive"
            text="Ik kom eraan"
            translatedText="I’m on my way"
            time="9:42"
          />
        </View>
      </Specimens>
      <Specimens title="Quick replies, the last one put first">
        <FloatingQuickMessage
          readableSuggestion={replies}
          priorityMessage={replies.at(-1)}
          handleSendMessage={nothing}
        />
      </Specimens>
      <Specimens title="Buttons and icon">
        <View style={theme.style('flex-row items-center gap-3')}>
          <ChatButton handleOnPressChat={nothing} />
          <CallButton handleOnPressCall={nothing} />
          <ChatButton isCompact title="Asha" handleOnPressChat={nothing} />
          <CallButton isCompact title="Asha" handleOnPressCall={nothing} />
          <SecondaryMessageIcon fillColor={theme.text} width={24} height={24} />
        </View>
      </Specimens>
    </>
  );
}
