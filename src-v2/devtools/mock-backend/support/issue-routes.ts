/*
 * Answers the support endpoints of the mock backend, from choosing a topic to chatting with an
 * agent. Routes for a single issue go through withIssue, which finds it in mockIssues or answers
 * 404, so the handlers behind it start from an issue that exists. A new report turns the ids that
 * the app sends back into a readable chat, is stored, and brings an agent's answer if a ticket was
 * wanted. Later requests read and extend that same stored issue.
 */
import { fieldsOf, itemsOf } from '@/api/codec/decoder';
import type { ChatDetail, IssueStatus } from '@/api/entities/support/issues';
import { receiveUpload } from '../files/files-mock';
import { mockClock } from '../mock-clock';
import { createRoute, type MockRequest, refused } from '../mock-routes';
import { mockBookings } from '../ride/mock-bookings';
import { hasBot } from './bot-script';
import { mediaFileOf, readIssueFile } from './issue-files';
import { type MockIssue, mockIssues } from './mock-issues';
import { optionOf, optionStep, wordsOf } from './option-tree';
import { mockTopics } from './topics';

/**
 * Request bodies are untyped, so a missing field or one of another type becomes the empty string.
 * Callers add `|| undefined` where absence has to stay visible.
 */
const textOf = (value: unknown) => (typeof value === 'string' ? value : '');
const noIssue = () => refused(404, 'ISSUE_REPORT_DOES_NOT_EXIST', 'There is no such issue');

/**
 * The handler gets the issue as it was when the request came in. The store replaces issues instead
 * of editing them, so this object keeps its old values after an update.
 */
const withIssue = (answer: (issue: MockIssue, request: MockRequest) => unknown) => (request: MockRequest) => {
  const issue = mockIssues.find(request.params.issueId ?? '');
  return issue ? answer(issue, request) : noIssue();
};

/** What the rider has seen and chosen before, then their own words and files. */
function chatsOfReport(body: Record<string, unknown>): ChatDetail[] {
  const { description, mediaFiles } = body;
  // The app sends ids, and wordsOf supplies the text; an id without known words is dropped. A chat
  // with id "rude" and type "IssueOption" becomes "The driver was rude" from USER with id
  // "rude-read". Other types count as said by the bot.
  const chats = itemsOf(body.chats).flatMap((chat): ChatDetail[] => {
    const { chatId, chatType, timestamp } = fieldsOf(chat);
    const content = wordsOf(textOf(chatId));
    const sender = chatType === 'IssueOption' ? 'USER' : 'BOT';
    return content
      ? [{ id: `${chatId}-read`, chatType: 'Text', content, sender, timestamp: textOf(timestamp) }]
      : [];
  });
  // Only pictures and recordings become chat entries. Files of other types are left out here, but
  // report still keeps them in the issue's mediaFiles.
  const files = itemsOf(mediaFiles).flatMap((fileId): ChatDetail[] => {
    const file = mediaFileOf(textOf(fileId));
    if (file?._type !== 'Image' && file?._type !== 'Audio') return [];
    const { _type: chatType, id, url: content } = file;
    return [{ id, chatType, content, sender: 'USER', timestamp: mockClock.iso() }];
  });
  const own: ChatDetail[] = description
    ? [
        {
          id: `own-${mockClock.now()}`,
          chatType: 'Text',
          sender: 'USER',
          content: textOf(description),
          timestamp: mockClock.iso(),
        },
      ]
    : [];
  // The order comes from this line alone, as nothing here sorts by timestamp.
  return [...chats, ...own, ...files];
}

function report({ body }: MockRequest) {
  const categoryId = textOf(body.categoryId) || undefined;
  // Without a category id no topic matches, and the category falls back to the name that was sent,
  // then to "Support".
  const topic = mockTopics.find(({ issueCategoryId }) => issueCategoryId === categoryId);
  // Only a literal true opens the issue and brings an agent. Any other value stores it as closed.
  const needsAnswer = body.createTicket === true;
  const issue = mockIssues.add({
    categoryId,
    category: topic?.category || textOf(body.categoryName) || 'Support',
    rideId: textOf(body.rideId) || undefined,
    ticketBookingId: textOf(body.ticketBookingId) || undefined,
    description: textOf(body.description),
    status: needsAnswer ? 'OPEN' : 'CLOSED',
    chats: chatsOfReport(body),
    mediaFiles: itemsOf(body.mediaFiles).flatMap(id => {
      const file = mediaFileOf(textOf(id));
      return file ? [{ _type: file._type, url: file.url }] : [];
    }),
  });
  // This has to follow add, because the answer is written to the stored issue that has this id.
  if (needsAnswer)
    mockIssues.agentAnswers(issue.id, 'Hello, this is Meera from support. I am looking into it.');
  // The short id is the last four characters, so "mock-issue-1" becomes "ue-1" and "mock-issue-12"
  // becomes "e-12". The list shortens ids in the same way, which keeps the two equal.
  return { issueReportId: issue.id, issueReportShortId: issue.id.slice(-4), messages: [] };
}

function rideInfoOf(rideId: string | undefined) {
  if (!rideId) return undefined;
  const { pickup, drop } = mockBookings.ofRide(rideId).trip;
  return { pickupAddress: pickup.title, dropAddress: drop?.title };
}

const listed = ({ id, category, categoryId, createdAt, status, rideId, ticketBookingId }: MockIssue) => ({
  issueReportId: id,
  issueReportShortId: id.slice(-4),
  category,
  categoryId,
  createdAt,
  status,
  rideId,
  ticketBookingId,
  rideInfo: rideInfoOf(rideId),
});

function info({ id, categoryId, chats, createdAt, description, mediaFiles, status }: MockIssue) {
  // An issue that is over can be reopened, and one in any other status can be marked as resolved,
  // so exactly one option is offered.
  const isOver = status === 'CLOSED' || status === 'RESOLVED';
  return {
    issueReportId: id,
    categoryId,
    chats,
    createdAt,
    description,
    mediaFiles,
    status,
    options: [optionOf(isOver ? 'reopen' : 'resolved')],
  };
}

function updateStatus(issue: MockIssue, { body }: MockRequest) {
  const status = body.status as IssueStatus;
  // The rating is saved on its own before the status. changeStatus reads the issue again and
  // changes other fields, so the rating stays.
  if (body.customerRating) mockIssues.update(issue.id, { rating: textOf(body.customerRating) });
  const isClosed = status === 'CLOSED';
  const text = isClosed ? 'Thank you. We have closed the issue.' : 'We have opened the issue again.';
  // Compares with the status before this request, so asking twice to reopen doesn't bring the
  // agent's greeting a second time.
  const wasReopened = issue.status === 'REOPENED';
  const messages = mockIssues.changeStatus(issue.id, status, text);
  if (!isClosed && !wasReopened) mockIssues.agentAnswers(issue.id, 'I am back. What can I do for you?');
  return { messages };
}

function writeMessage({ id }: MockIssue, { body }: MockRequest) {
  // Ids of unknown files vanish here, since `?? []` gives flatMap nothing to add. If none is left,
  // the message is stored as plain text.
  const files = itemsOf(body.mediaFileIds).flatMap(fileId => mediaFileOf(textOf(fileId)) ?? []);
  // The rider's message is written before the agent's, and it is the one returned. The agent's
  // answer shows up later, through the route that lists messages.
  const message = mockIssues.write(id, 'SENDER_RIDER', textOf(body.text), files);
  mockIssues.agentAnswers(id, 'Thank you, that helps. I will be back in a moment.');
  return message;
}

export const issueRoutes = [
  createRoute('GET', '/issue/category', ({ query }) => ({
    categories: mockTopics,
    tovikEnabled: query.get('enableTovik') === 'true' ? hasBot() : undefined,
  })),
  createRoute('GET', '/issue/option', ({ query }) =>
    optionStep(query.get('categoryId') ?? '', query.get('optionId')),
  ),
  createRoute('GET', '/issue/list', () => ({ issues: mockIssues.list().map(listed) })),
  createRoute('POST', '/issue', report),
  createRoute('GET', '/issue/:issueId/info', withIssue(info)),
  createRoute('PUT', '/issue/:issueId/updateStatus', withIssue(updateStatus)),
  createRoute(
    'GET',
    '/issue/:issueId/chat/messages',
    withIssue((issue, { query }) => {
      // ISO times in UTC sort as text in the order of time, so strings can be compared. The
      // comparison is strict: passing the time of the last known message returns only those after
      // it. Without `since`, all visible messages pass.
      const since = query.get('since') ?? '';
      return mockIssues.messagesOf(issue).filter(({ createdAt }) => createdAt > since);
    }),
  ),
  createRoute('POST', '/issue/:issueId/chat/message', withIssue(writeMessage)),
  createRoute(
    'POST',
    '/issue/:issueId/chat/read',
    withIssue(() => ({ result: 'Success' })),
  ),
  createRoute('POST', '/issue/upload', async ({ body }) => {
    // A failed upload is passed on as it is. Otherwise the file's path serves as its id.
    const upload = await receiveUpload(body.file);
    return 'error' in upload ? upload : { fileId: upload.filePath };
  }),
  createRoute(
    'GET',
    '/issue/media',
    async ({ query }) =>
      (await readIssueFile(query.get('filePath') ?? '')) ??
      refused(404, 'FILE_DOES_NOT_EXIST', 'No such file'),
  ),
  createRoute('GET', '/issue/media/downloadLink', {}),
];
