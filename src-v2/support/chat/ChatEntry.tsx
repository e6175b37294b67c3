import { memo } from 'react';
import { View } from 'react-native';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { BotMessage } from '../bot/BotMessage';
import { ChatMedia } from '../media/ChatMedia';
import { ChatBubble } from './ChatBubble';
import type { IssueChatMessage } from './chat-entry';
import { issueChatTexts as texts } from './chat-texts';

interface ChatEntryProps {
  entry: IssueChatMessage;
  issueReportId: string;
  /** The first of several messages of one side. */
  startsRun: boolean;
}

const isFromRider = ({ type, isFromRider: isOwn }: IssueChatMessage) => type === 'IssueOption' || !!isOwn;

/** Whether an entry is said by another side than the one before it. */
export const startsRun = (entry: IssueChatMessage, before: IssueChatMessage | undefined) =>
  !before || isFromRider(before) !== isFromRider(entry) || !!before.isAgent !== !!entry.isAgent;

/** One entry of the chat. Entries keep their identity, so that a new one draws no other again. */
export const ChatEntry = memo(function ChatEntry({
  entry,
  issueReportId,
  startsRun: isFirst,
}: ChatEntryProps) {
  const theme = useTheme();
  const t = useTranslate();
  const { text, mediaFiles = [], isAgent } = entry;
  const isOwn = isFromRider(entry);
  return (
    <View style={theme.style('gap-1', isFirst ? 'mt-3' : 'mt-1')}>
      {isFirst && !isOwn && (
        <Text
          textKey={isAgent ? texts.SupportAgent : texts.SupportAssistant}
          type="body-7"
          tone="muted"
          style={theme.style('ms-1')}
        />
      )}
      {mediaFiles.length > 0 && (
        <ChatBubble isSender={isOwn} isAttachment>
          <ChatMedia files={mediaFiles} issueReportId={issueReportId} />
        </ChatBubble>
      )}
      {!!text && (
        <ChatBubble isSender={isOwn}>
          {isOwn ? (
            // Browsers take a label only from an element with a role.
            <View accessible role="group" accessibilityLabel={t(texts.SupportSentMessage, [text])}>
              <Text textWithoutTranslation={text} type="body-2" />
            </View>
          ) : isAgent ? (
            <Text textWithoutTranslation={text} type="body-2" />
          ) : (
            <BotMessage text={text} />
          )}
        </ChatBubble>
      )}
    </View>
  );
});
