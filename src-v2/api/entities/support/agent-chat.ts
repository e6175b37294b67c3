/*
 * Decodes the chat between a rider and a support agent, singly or as a list of messages. Each
 * message carries its attached files, and `mediaFiles` defaults to an empty list so that readers
 * can loop over it without a check.
 */
import type { Value } from '../../codec/decoder';
import { answerList, each } from '../../codec/lists';
import { optional, record, reworded, withDefault } from '../../codec/record';
import { int, text } from '../../codec/scalars';
import { apiEnums } from '../../enums/api-enums';

/**
 * A file needs its type, id, creation time and `url`; name, size and `s3FilePath` may be missing.
 */
const decodeMediaFile = record({
  _type: apiEnums.FileType.decodeFileType,
  createdAt: text,
  id: text,
  name: optional(text),
  s3FilePath: optional(text),
  /** Bytes. */
  size: optional(int),
  url: text,
});
export type MediaFile = Value<typeof decodeMediaFile>;

/** A message between the rider and an agent. */
export const decodeChatMessageItem = record({
  chatContentType: apiEnums.ChatContentType.decodeChatContentType,
  createdAt: text,
  deliveredAt: optional(text),
  mediaFiles: withDefault(reworded(each(decodeMediaFile), { bad: 'mediaFiles entry is invalid' }), []),
  messageId: text,
  readAt: optional(text),
  senderType: apiEnums.ChatSenderType.decodeChatSenderType,
  text,
});
export type ChatMessageItem = Value<typeof decodeChatMessageItem>;

export const decodeChatMessageItemArray = answerList('chatMessageItem', decodeChatMessageItem);
