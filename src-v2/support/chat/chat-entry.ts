import type { ChatMessageItem, MediaFile } from '@/api/entities/support/agent-chat';
import type { IssueOptionRes, Message } from '@/api/entities/support/issue-options';
import type { ChatDetail, IssueInfoRes } from '@/api/entities/support/issues';
import type { ApiEnum } from '@/api/enums/api-enums';
import { splitTovikTranscript } from '../bot/transcript';

export type MediaKind = 'Image' | 'Audio' | 'Video' | 'PDF';

export interface IssueChatMediaFile {
  _type: MediaKind;
  id: string;
  /** Of a file on the device, on the backend or elsewhere. */
  url: string;
  fileId: string;
  name?: string;
  size?: number;
  s3FilePath?: string;
}

/** One entry of a chat with support, whichever source it came from. */
export interface IssueChatMessage {
  id: string;
  /** The chosen option. One that is chosen twice makes two entries. */
  optionId?: string;
  /** "IssueOption" is what the rider said or chose. */
  type: Exclude<ApiEnum<'ChatType'>, 'IssueDescription'>;
  text: string;
  timestamp: string;
  mediaFiles?: readonly IssueChatMediaFile[];
  /** A person wrote it, not the bot. */
  isAgent?: boolean;
  /** For an entry that is only a file. */
  isFromRider?: boolean;
  /** Its time is the backend's, so it can be put in order with others of that kind. */
  isTimed?: boolean;
}

const kinds: Readonly<Record<ApiEnum<'FileType'>, MediaKind>> = {
  Audio: 'Audio',
  AudioLink: 'Audio',
  Video: 'Video',
  VideoLink: 'Video',
  PortraitVideoLink: 'Video',
  PDF: 'PDF',
  Image: 'Image',
  ImageLink: 'Image',
};

export const entryOfMessage = ({ id, message }: Message, timestamp: string): IssueChatMessage => ({
  id,
  type: 'IssueMessage',
  text: message,
  timestamp,
});

export const entryOfOption = (option: IssueOptionRes, timestamp: string): IssueChatMessage => ({
  id: option.issueOptionId,
  type: 'IssueOption',
  text: option.option || option.label,
  timestamp,
});

const mediaOfAgentChat = (messageId: string) => (file: MediaFile, index: number) => ({
  _type: kinds[file._type],
  id: `${messageId}-${index}`,
  url: file.url,
  fileId: file.id,
  name: file.name,
  size: file.size,
  s3FilePath: file.s3FilePath,
});

export const entryOfAgentChat = (item: ChatMessageItem): IssueChatMessage => ({
  id: item.messageId,
  type: item.senderType === 'SENDER_RIDER' ? 'IssueOption' : 'IssueMessage',
  isAgent: item.senderType === 'SENDER_OPERATOR',
  isTimed: true,
  text: item.text,
  timestamp: item.createdAt,
  mediaFiles: item.mediaFiles.map(mediaOfAgentChat(item.messageId)),
});

function entriesOfChat(chat: ChatDetail, readsTranscripts: boolean): IssueChatMessage[] {
  const { id, timestamp, content = '', chatType, sender } = chat;
  const isFromRider = sender === 'USER';
  if (chatType !== 'Text') {
    const mediaFiles = [{ _type: chatType, id, url: content, fileId: content }];
    return [{ id, type: 'MediaFile', text: '', timestamp, mediaFiles, isFromRider }];
  }
  const lines = isFromRider && readsTranscripts ? splitTovikTranscript(content) : undefined;
  if (!lines) return [{ id, type: isFromRider ? 'IssueOption' : 'IssueMessage', text: content, timestamp }];
  return lines.map(({ isBot, text }, index) => ({
    id: `${id}:${index}`,
    type: isBot ? 'IssueMessage' : 'IssueOption',
    text,
    timestamp,
  }));
}

/** Files of the report that no message holds, since messages hold only pictures and recordings. */
function entriesOfFurtherFiles({ issueReportId, createdAt, mediaFiles, chats }: IssueInfoRes) {
  const further = mediaFiles.filter(({ url }) => !chats.some(({ content }) => content === url));
  return further.map(({ _type, url }, index): IssueChatMessage => {
    const id = `${issueReportId}:file:${index}`;
    const file = { _type: kinds[_type], id, url, fileId: url };
    return { id, type: 'MediaFile', text: '', timestamp: createdAt, mediaFiles: [file], isFromRider: true };
  });
}

/** All that was said before an agent took over, without the chats to hide. */
export function entriesOfInfo(
  info: IssueInfoRes,
  hidden: readonly string[],
  readsTranscripts: boolean,
): IssueChatMessage[] {
  const shown = info.chats.filter(({ id }) => !hidden.includes(id));
  return [
    ...shown.flatMap(chat => entriesOfChat(chat, readsTranscripts)),
    ...(hidden.length > 0 ? [] : entriesOfFurtherFiles(info)),
  ].map(entry => ({ ...entry, isTimed: true }));
}

const isSame = (a: IssueChatMessage, b: IssueChatMessage) => JSON.stringify(a) === JSON.stringify(b);

/** Adds an entry by its time, but behind all that were written here, whose times aren't the backend's. */
export function addByTime(entries: readonly IssueChatMessage[], entry: IssueChatMessage) {
  if (entries.some(({ id }) => id === entry.id)) return entries;
  const time = Date.parse(entry.timestamp);
  const before = entries.findLastIndex(other => !other.isTimed || Date.parse(other.timestamp) <= time);
  return [...entries.slice(0, before + 1), entry, ...entries.slice(before + 1)];
}

/**
 * Adds entries to a chat. One that stands there already keeps its place and takes the new content; unchanged
 * ones stay the same object, so that their bubbles aren't drawn again.
 */
export function mergeEntries(
  entries: readonly IssueChatMessage[],
  coming: readonly IssueChatMessage[],
): readonly IssueChatMessage[] {
  const byId = new Map(coming.map(entry => [entry.id, entry]));
  const merged: readonly IssueChatMessage[] = entries.map(entry => {
    const update = byId.get(entry.id);
    byId.delete(entry.id);
    return update && !isSame(update, entry) ? update : entry;
  });
  const hasChanged = byId.size > 0 || merged.some((entry, index) => entry !== entries[index]);
  return hasChanged ? [...byId.values()].reduce(addByTime, merged) : entries;
}
