import type { DocumentFields } from '@/platform/document-store/document-store-types';

/** What the sender chooses of a message. A quick reply travels as its id. */
export interface MessageContent {
  message: string;
  messageType?: 'Image';
  mediaUrl?: string;
  fileId?: string;
  filePath?: string;
}

export interface ChatMessageRecord extends MessageContent {
  sentBy: string;
  /** Milliseconds, by the sender's clock. */
  timestamp: number;
  translatedText?: string;
}

export type Messages = Record<string, ChatMessageRecord>;

const textOf = (value: unknown) => (typeof value === 'string' ? value : undefined);

/** Other apps write these documents, so each field is checked before it is shown. */
export function toMessageRecord(fields: DocumentFields): ChatMessageRecord {
  return {
    message: textOf(fields.message) ?? '',
    sentBy: textOf(fields.sentBy) ?? '',
    timestamp: Number(fields.timestamp) || 0,
    translatedText: textOf(fields.translatedText),
    ...(fields.messageType === 'Image' && {
      messageType: 'Image',
      mediaUrl: textOf(fields.mediaUrl),
      fileId: textOf(fields.fileId),
      filePath: textOf(fields.filePath),
    }),
  };
}

export const messagesPath = (channelId: string) => `Chats/${channelId.replaceAll('/', '%2F')}/messages`;
