/*
 * Checks the pure `step` function of the support chat by feeding events to a conversation and
 * looking at the state and effects that come out. Small builders make messages, chats and agent
 * items whose text is also their id, so the expected lists can be read as ids. Most cases go
 * through `after`, which keeps the state only; where effects matter, `step` is called directly.
 */
import type { ChatMessageItem } from '@/api/entities/support/agent-chat';
import type { IssueInfoRes } from '@/api/entities/support/issues';
import { type Conversation, type ConversationEvent, freshConversation, step } from './conversation';

const AT = '2026-12-26T14:10:00.000Z';

/**
 * Folds the events over the state, all at the same time `AT`. The effects of each step are
 * dropped.
 */
const after = (before: Conversation, ...events: ConversationEvent[]) =>
  events.reduce((state, event) => step(state, event, AT)[0], before);

const message = (label: string, id = label) => ({ id, label, message: id, mediaFileUrls: [] });
const stepped = (...labels: string[]): ConversationEvent => ({
  type: 'stepped',
  answer: { messages: labels.map(label => message(label)), options: [] },
});

// The first row shows that case and spaces around a ticket label don't matter, the fourth that an
// automatic report needs the exact label: "end_flow" raises none.
test.each<[string[], Partial<Conversation>, string[]]>([
  [[' create_ticket '], { hasInput: true, ticketLabel: 'CREATE_TICKET' }, []],
  [['CREATE_TICKET', 'FEEDBACK_TICKET'], { hasInput: true, ticketLabel: 'FEEDBACK_TICKET' }, []],
  [['END_FLOW', 'AUTO_CREATE_TICKET'], { hasInput: false }, ['END_FLOW', 'AUTO_CREATE_TICKET']],
  [['end_flow'], { hasInput: false }, []],
  [['REOPEN_PROMPT'], { prompt: 'reopen' }, []],
])('a step labelled %j', (labels, expected, reports) => {
  const [state, effects] = step(freshConversation(), stepped(...labels), AT);
  expect(state).toMatchObject(expected);
  // Any other kind of effect becomes an empty string, so an unexpected one fails the comparison
  // too.
  expect(effects.map(effect => (effect.do === 'reportStep' ? effect.label : ''))).toEqual(reports);
});

const chat = (id: string, more: object = {}): IssueInfoRes['chats'][number] => ({
  id,
  chatType: 'Text',
  content: id,
  sender: 'BOT',
  timestamp: AT,
  ...more,
});
const info = (status: IssueInfoRes['status'], ...chats: IssueInfoRes['chats']): ConversationEvent => ({
  type: 'infoCame',
  readsTranscripts: true,
  info: {
    chats,
    status,
    createdAt: AT,
    description: '',
    issueReportId: 'i',
    mediaFiles: [],
    options: [],
  },
});

test('a prompt needs a resolved issue, and is answered once', () => {
  const last = chat('c', { label: 'REOPEN_PROMPT' });
  expect(after(freshConversation('i'), info('OPEN', last)).prompt).toBeUndefined();
  const asked = after(freshConversation('i'), info('RESOLVED', last));
  expect(asked.prompt).toBe('reopen');
  // The same info comes again after the answer. The id "c" is then among the answered prompts, so
  // it raises nothing.
  const answered = after(asked, { type: 'promptAnswered' }, info('RESOLVED', last));
  expect(answered.prompt).toBeUndefined();
});

test('what was reported here isn’t told twice, and what comes later is', () => {
  const reported = after(
    freshConversation(),
    stepped('CREATE_TICKET'),
    { type: 'reported', issueId: 'i', isFeedback: false, reply: message('', 'closing') },
    info('OPEN', chat('read'), chat('file', { chatType: 'Image', sender: 'USER' })),
    info('OPEN', chat('read'), chat('later')),
  );
  expect(reported.entries.map(({ id }) => id)).toEqual(['CREATE_TICKET', 'closing', 'later']);
});

test('a transcript in a user’s message is shown as the talk that it was', () => {
  const talk = chat('t', { sender: 'USER', content: 'Bot: Hello\n\nCustomer: Hi' });
  expect(after(freshConversation('i'), info('OPEN', talk)).entries).toMatchObject([
    { id: 't:0', type: 'IssueMessage', text: 'Hello' },
    { id: 't:1', type: 'IssueOption', text: 'Hi' },
  ]);
});

test('files that no message holds are shown with the report', () => {
  const event = info('OPEN', chat('own', { sender: 'USER' })) as ConversationEvent & { type: 'infoCame' };
  // The only chat has the content "own", which isn't this url, so the file gets an entry of its
  // own.
  event.info.mediaFiles = [{ _type: 'PDF', url: 'x?filePath=1' }];
  expect(after(freshConversation('i'), event).entries.at(-1)).toMatchObject({
    isFromRider: true,
    mediaFiles: [{ _type: 'PDF' }],
  });
});

const said = (id: string, second: number, senderType: ChatMessageItem['senderType']): ChatMessageItem => ({
  messageId: id,
  text: id,
  senderType,
  chatContentType: 'CHAT_TEXT',
  mediaFiles: [],
  createdAt: `2026-12-26T14:11:0${second}.000Z`,
});

test('the agent’s chat keeps its order, repeats nothing and marks what was read', () => {
  const mine = said('mine', 5, 'SENDER_RIDER');
  const theirs = said('theirs', 3, 'SENDER_OPERATOR');
  const first = after(freshConversation('i'), info('OPEN', chat('before')), {
    type: 'agentWrote',
    items: [mine],
  });
  // "theirs" was written at second 3 and "mine" at second 5, so the late arrival goes in between.
  // The repeated "mine" is skipped.
  const [second, effects] = step(first, { type: 'agentWrote', items: [theirs, mine] }, AT);
  expect(second.entries.map(({ id }) => id)).toEqual(['before', 'theirs', 'mine']);
  expect(effects).toEqual([{ do: 'markRead', upTo: theirs.createdAt }]);
  expect(step(second, { type: 'agentWrote', items: [mine] }, AT)).toEqual([second, []]);
  // Beyond equal content, the state has to be the very same object when nothing is new.
  expect(step(second, { type: 'agentWrote', items: [mine] }, AT)[0]).toBe(second);
});
