/*
 * Fetches one closed ticket's conversation by its id and draws it as a column of chat bubbles that
 * can only be read. The screen takes the message list out of the query's data and hands it, with
 * the rest of the query's state, to the loading wrapper. Each message then decides by itself on
 * which side it stands, whether it shows files or text, and whether a date goes below.
 */
import { View } from 'react-native';
import type { TaggedChatMessage } from '@/api/entities/support/crm-tickets';
import type { ScreenProps } from '@/app/routes/screen-params';
import { LoadedContent } from '@/design/screen/LoadedContent';
import { Screen } from '@/design/screen/Screen';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { getShortDateParts } from '@/i18n/formats/dates';
import { ChatBubble } from '../chat/ChatBubble';
import { useGetClosedTicketDetailsGetQuery } from '../crm/crm-endpoints';
import { FileAttachmentView } from './FileAttachmentView';
import { ticketListTexts as texts } from './ticket-texts';

/** How the CRM names the side of support. Whoever else writes is the rider. */
const SupportSenderName = { ExternalBot: 'External Bot', VelkaRombu: 'Velka Rombu', System: '' };
const supportNames = Object.values(SupportSenderName);

function ClosedMessage({ chatMessage, senderName, sentDate }: TaggedChatMessage) {
  const theme = useTheme();
  // Names are compared exactly, and a name that isn't in the list puts the message on the rider's
  // side: "External Bot" gives false, "external bot" gives true. A new name for support has to be
  // added above.
  const isSender = !supportNames.includes(senderName);
  // A date that can't be read leaves both parts empty, and the bubble then has no date line.
  const { date = '', time = '' } = getShortDateParts(sentDate) ?? {};
  const isAttachment = chatMessage.tag === 'FileAttachments';
  return (
    <ChatBubble isSender={isSender} isAttachment={isAttachment}>
      {chatMessage.tag === 'FileAttachments' ? (
        chatMessage.contents?.map(file => <FileAttachmentView key={file.url} file={file} />)
      ) : (
        <Text textWithoutTranslation={chatMessage.contents} type="body-2" />
      )}
      {!!date && (
        <Text
          textWithoutTranslation={`${date} · ${time}`}
          type="body-11"
          tone="muted"
          style={theme.style('self-end')}
        />
      )}
    </ChatBubble>
  );
}

/** What was said about a closed ticket of the CRM. */
export function RecentChatDetailFlow({ ticketId = '' }: ScreenProps<'recentChatDetailScreen'>) {
  const theme = useTheme();
  // `data` is taken out so that the spread carries only the query's state, and the messages can
  // take its place. Until a response is there, they are undefined rather than an empty list.
  const { data, ...query } = useGetClosedTicketDetailsGetQuery({ ticketId });
  return (
    <Screen testID="closed-ticket-chat" titleKey={texts.ClosedTicketChat} background="page">
      <LoadedContent
        query={{ ...query, data: data?.chatMessages }}
        empty={{ icon: 'message', titleKey: texts.EmptyTicketChat }}
      >
        {messages => (
          <View style={theme.style('gap-2')}>
            {messages.map((message, index) => (
              // biome-ignore lint/suspicious/noArrayIndexKey: messages have no ids, and stay where they are
              <ClosedMessage key={index} {...message} />
            ))}
          </View>
        )}
      </LoadedContent>
    </Screen>
  );
}
