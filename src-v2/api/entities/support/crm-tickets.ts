/*
 * Decodes what the CRM answers: the sign-in values, the ids of closed tickets and the conversation
 * on one of them. Messages are either text or file attachments, told apart by `tag`. Text arrives
 * as HTML and is turned into plain words while it is decoded, so what reads the result gets no
 * markup to handle.
 */
import { decoder, type Value } from '../../codec/decoder';
import { each } from '../../codec/lists';
import { optional, record } from '../../codec/record';
import { text } from '../../codec/scalars';
import { inline, union } from '../../codec/union';

/**
 * What signs the rider in to the CRM's page. Both values are secrets: they go into
 * the page's address, nowhere else.
 */
export const decodeTicketKaptureResp = record({ encryptedCc: text, encryptedIv: text });
export type TicketKaptureResp = Value<typeof decodeTicketKaptureResp>;

const decodeCloseTicketResp = record({ rideId: optional(text), ticketId: text, updatedAt: text });
export type CloseTicketResp = Value<typeof decodeCloseTicketResp>;

export const decodeGetClosedTicketIdsRes = record({ closedTicketIds: each(decodeCloseTicketResp) });
export type GetClosedTicketIdsRes = Value<typeof decodeGetClosedTicketIdsRes>;

const entities = [
  ['&nbsp;', ' '],
  ['&lt;', '<'],
  ['&gt;', '>'],
  ['&amp;', '&'],
  ['&quot;', '"'],
  ['&#39;', "'"],
] as const;

/** The words of an HTML text, in one line. */
function stripHtmlTags(html: string): string {
  // Tags go before the entities are turned into signs. The other way round, an encoded less-than
  // sign would become a real one and could be cut out with the text after it.
  const words = entities.reduce(
    (text, [entity, sign]) => text.replaceAll(entity, sign),
    html.replace(/<[^>]*>/g, ''),
  );
  // Line breaks and runs of spaces shrink to one space: 'Fare&nbsp; 100' has two spaces by now and
  // ends as 'Fare 100'.
  return words.replace(/\s+/g, ' ').trim();
}

const decodeFileAttachment = record({ message: optional(text), mime: text, url: text });
export type FileAttachment = Value<typeof decodeFileAttachment>;

const plainText = decoder({
  ...text,
  // Anything but a string is refused, and as the field is optional, the message then has no
  // contents instead of failing.
  read: json => (typeof json === 'string' ? stripHtmlTags(json) : undefined),
});

const decodeTaggedChatMessageContent = union('tag', 'contents', {
  TextMessage: inline(record({ contents: optional(plainText) })),
  FileAttachments: inline(record({ contents: optional(each(decodeFileAttachment)) })),
});

const decodeTaggedChatMessage = record({
  chatMessage: decodeTaggedChatMessageContent,
  receiverName: text,
  senderName: text,
  sentDate: text,
});
export type TaggedChatMessage = Value<typeof decodeTaggedChatMessage>;

/** What was said about a closed ticket. */
export const decodeGetClosedTicketDetailsRes = record({ chatMessages: each(decodeTaggedChatMessage) });
export type GetClosedTicketDetailsRes = Value<typeof decodeGetClosedTicketDetailsRes>;
