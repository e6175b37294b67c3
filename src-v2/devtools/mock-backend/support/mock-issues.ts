/*
 * Keeps the reported issues in one stored record, with the newest first. An issue carries two
 * conversations: changeStatus extends chats, and write extends messages. An agent's answer is
 * stored at once but dated a few seconds ahead, and messagesOf hides it until the clock gets
 * there. Changes write a new list through update or add, so an issue that a caller already holds
 * doesn't change.
 */
import type { ChatMessageItem, MediaFile } from '@/api/entities/support/agent-chat';
import type { Message } from '@/api/entities/support/issue-options';
import type { ChatDetail, IssueStatus } from '@/api/entities/support/issues';
import { mockClock } from '../mock-clock';
import { sendPush } from '../pushes/send-push';
import { storedRecord } from '../stored-record';

export interface MockIssue {
  id: string;
  category: string;
  categoryId?: string;
  rideId?: string;
  ticketBookingId?: string;
  createdAt: string;
  status: IssueStatus;
  description: string;
  rating?: string;
  /** What was said before an agent took over. */
  chats: ChatDetail[];
  mediaFiles: { _type: MediaFile['_type']; url: string }[];
  /** With the agents. Those whose time hasn't come are still being written. */
  messages: ChatMessageItem[];
}

/**
 * Both the date of an agent's message and the push about it use this delay, so the rider is told
 * when messagesOf begins to show the message.
 */
const AGENT_TAKES_MS = 3000;

const issues = storedRecord<{ list: MockIssue[] }>('issues', { list: [] });

const find = (id: string) => issues.get().list.find(issue => issue.id === id);
/**
 * The merge is shallow: a new messages or chats array replaces the old one whole, so callers pass
 * the full list. An unknown id changes no issue.
 */
const update = (id: string, changes: Partial<MockIssue>) =>
  issues.set({ list: issues.get().list.map(issue => (issue.id === id ? { ...issue, ...changes } : issue)) });

/** Each message has a moment of its own, by which the app asks for later ones. */
function momentAfter({ messages }: MockIssue, delayMs: number) {
  const wanted = mockClock.now() + delayMs;
  const taken = messages.map(({ createdAt }) => Date.parse(createdAt));
  // Steps forward a millisecond at a time until the moment is free. With messages at 5000 and
  // 5001, a wanted 5000 becomes 5002. Two messages with one moment would let a reader who asks for
  // later ones miss the second.
  let time = wanted;
  while (taken.includes(time)) time++;
  return new Date(time).toISOString();
}

type Sender = ChatMessageItem['senderType'];

function write(id: string, senderType: Sender, text: string, mediaFiles: MediaFile[] = [], delayMs = 0) {
  const issue = find(id);
  if (!issue) return undefined;
  const message: ChatMessageItem = {
    chatContentType: mediaFiles.length > 0 ? 'CHAT_MEDIA' : 'CHAT_TEXT',
    createdAt: momentAfter(issue, delayMs),
    messageId: `${id}-m${issue.messages.length + 1}`,
    mediaFiles,
    senderType,
    text,
  };
  // Appending isn't enough, because an agent's answer may already be stored with a later time. If
  // it is due in three seconds and the rider writes after one, the rider's message belongs before
  // it.
  const messages = [...issue.messages, message].sort((a, b) => a.createdAt.localeCompare(b.createdAt));
  update(id, { messages });
  return message;
}

const tellRider = (id: string, body: string) =>
  sendPush({ type: 'CHAT_MESSAGE', title: 'Support', body, entity: { issueReportId: id } });

function agentAnswers(id: string, text: string, mediaFiles?: MediaFile[]) {
  write(id, 'SENDER_OPERATOR', text, mediaFiles, AGENT_TAKES_MS);
  mockClock.after(AGENT_TAKES_MS, () => tellRider(id, text));
}

/** The same change twice is one change. */
function changeStatus(id: string, status: IssueStatus, text: string, label?: string): Message[] {
  const issue = find(id);
  if (!issue) return [];
  const last = issue.chats.at(-1);
  // Both the status and the last words must match. A repeated request then returns the entry that
  // is already there, with its old id, and stores nothing. With no chats yet, last is undefined
  // and the change goes ahead.
  const isDone = issue.status === status && last?.content === text;
  const chat: ChatDetail = isDone
    ? last
    : {
        id: `${id}-s${issue.chats.length + 1}`,
        chatType: 'Text',
        sender: 'BOT',
        content: text,
        timestamp: mockClock.iso(),
        label,
      };
  if (!isDone) update(id, { status, chats: [...issue.chats, chat] });
  return [{ id: chat.id, label: '', message: text, mediaFileUrls: [] }];
}

/** The issues that riders have reported. */
export const mockIssues = {
  list: () => issues.get().list,
  find,
  update,
  add(issue: Omit<MockIssue, 'id' | 'messages' | 'createdAt'> & { createdAt?: string }) {
    // Counting gives unique ids as long as issues are only ever added: with two in the list, the
    // next is "mock-issue-3".
    const id = `mock-issue-${issues.get().list.length + 1}`;
    // The order of the spread matters. A caller's createdAt overrides the clock, while id and
    // messages come last and can't be overridden.
    const added: MockIssue = { createdAt: mockClock.iso(), ...issue, id, messages: [] };
    // New issues go in front, and the panel relies on this to find the latest one.
    issues.set({ list: [added, ...issues.get().list] });
    return added;
  },
  write,
  agentAnswers,
  changeStatus,
  tellRider,
  /** Without those that are still being written. */
  messagesOf: ({ messages }: MockIssue) =>
    messages.filter(({ createdAt }) => Date.parse(createdAt) <= mockClock.now()),
};
