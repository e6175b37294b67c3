// Runs whole support chats against a mock backend and checks what reaches it, what the chat's
// state holds and which toasts the rider gets. Each test starts a story, opens a chat through
// `open`, and acts as the rider would: choosing, typing, attaching, sending, leaving. Time moves
// through `pass` and `settled`, so a test can place an event while a request is still under way.
// The file part of an upload is replaced by a small blob, so no real file is read.
jest.mock('@/platform/files/form-part', () => ({ formPartOf: async () => new Blob(['%PDF-']) }));

import { recordServerClock } from '@/app/time/server-clock';
import { callFaults } from '@/devtools/mock-backend/call-faults';
import { startMockRide } from '@/devtools/mock-backend/ride/ride-stories';
import { scenarioEngine } from '@/devtools/mock-backend/scenario-engine';
import { openStory } from '@/devtools/stories/open-story';
import { backend, refusal } from '@/testing/backend';
import { freshApp, startStory, turn } from '@/testing/fresh-app';
import { pass, settled } from '@/testing/time';
import { toasts } from '@/testing/toasts';
import type { IssueChatParams } from '../open-help';
import { createIssueChat } from './issue-chat';
import { optionActions } from './option-actions';

const REPORT = 'POST /issue';
const category = { issueCategoryId: 'app', label: 'APP_RELATED', category: 'The app' };

/**
 * Opens a chat and lets a second pass, so that what opening sets off can run. `shown` reads the
 * state anew at each call, as the state is replaced and not changed.
 */
async function open(params: IssueChatParams) {
  const chat = createIssueChat(params);
  chat.open();
  await pass(1000);
  return { chat, shown: () => chat.core.get().conversation };
}

test('a recording from the safety centre is reported once, without the rider’s doing', async () => {
  await startStory('help');
  const autoSubmit = { message: 'Recorded', audioFileId: 'f-1', audioFilePath: 'file:///a.mp3' };
  const { chat, shown } = await open({ category, rideId: 'r', autoSubmit });
  // Opening the same chat again must not send the recording a second time; the list expected below
  // has exactly one report.
  chat.open();
  await pass(1000);
  expect(backend.bodies(REPORT)).toMatchObject([
    { description: 'Recorded', mediaFiles: ['f-1'], rideId: 'r', categoryId: 'app', createTicket: true },
  ]);
  expect(shown()).toMatchObject({ issueId: expect.any(String), status: 'OPEN' });
});

test('a report whose answer got lost is one issue, also when the rider comes back later to send it again', async () => {
  await startStory('help');
  // The story may hold issues already, so the end is compared with this count.
  const before = (turn('issues') as unknown[]).length;
  // Each answer gets lost, also when the app asks again.
  backend.delay(REPORT, 200);
  // Two rounds in which the answer is lost, then one that gets through. Each round makes a new
  // chat, as if the rider had come back.
  for (const isSent of [false, false, true]) {
    const { chat, shown } = await open({ category });
    chat.choose({ issueOptionId: 'other', label: 'OTHER', option: 'Something else' } as never);
    await settled(chat.readStep('other'));
    chat.draft.setText('Blank map');
    // Repeats every 100 ms, while an answer takes 200 ms, so that repeated requests lose theirs
    // too.
    const losing = isSent ? undefined : setInterval(() => callFaults.loseAnswerTo(REPORT), 100);
    await pass(100);
    await settled(chat.send());
    clearInterval(losing);
    // The rider's side knows of no issue until an answer arrives, though the backend may have made
    // it in the first round.
    expect(!!shown().issueId).toBe(isSent);
    chat.close();
    await pass(60_000);
  }
  // Three rounds of sending add one issue in all.
  expect(turn('issues')).toHaveLength(before + 1);
});

test('a recording that didn’t get through after the rider had left is told', async () => {
  await startStory('help');
  // Longer than the second that `open` waits, so the report is still under way when the chat is
  // closed.
  backend.delay(REPORT, 3000);
  backend.answer(REPORT, refusal(500));
  const autoSubmit = { message: 'Recorded', audioFileId: 'f-1', audioFilePath: 'file:///a.mp3' };
  const { chat } = await open({ category, rideId: 'r', autoSubmit });
  chat.close();
  await pass(5000);
  expect(toasts()).toEqual(['FailedToSubmitIssue']);
});

test('an automatic ticket that fails can be sent again, and stays one', async () => {
  await startStory('help');
  const { chat, shown } = await open({ category: { ...category, issueCategoryId: 'fare' } });
  backend.answer(REPORT, refusal(500), {});
  // Nothing is typed or sent by hand here: reading this step is enough to set off the report.
  await settled(chat.readStep('still-wrong'));
  await pass(1000);
  // The failed report is kept for another try, and the chat has no issue yet.
  expect([chat.core.get().failed.length, shown().issueId]).toEqual([1, undefined]);
  backend.answer(REPORT);
  chat.core.retryFailed();
  await pass(1000);
  expect(shown().issueId).toBeDefined();
  expect(turn('issues')).toHaveLength(3);
});

test('a report isn’t sent without the file that the chosen option asks for', async () => {
  await startStory('help');
  const { chat } = await open({ category });
  const option = { issueOptionId: 'dirty', label: '', option: 'It was dirty' };
  // The uploads of the chosen option become the files that the report needs, here one picture at
  // least. The limit of 3 is the most that may be attached.
  chat.choose({ ...option, mandatoryUploads: [{ fileType: 'Image', limit: 3 }] });
  await settled(chat.readStep(option.issueOptionId));
  chat.draft.setText('Mud on the seat');
  await settled(chat.send());
  // The missing file is told by a toast, and no request goes out.
  expect([toasts(), backend.bodies(REPORT)]).toEqual([['PleaseAttach'], []]);

  const picture = { uri: 'data:image/png;base64,iVBORw==', fileName: 'a.png', contentType: 'image/png' };
  await settled(chat.draft.add([picture]));
  // The text isn't typed again: the refused send has left it in the draft.
  await settled(chat.send());
  expect(backend.bodies(REPORT)).toMatchObject([{ mediaFiles: [expect.any(String)] }]);
});

test('a file that one option asks for isn’t asked for after another one', async () => {
  await startStory('help');
  const { chat } = await open({ category });
  const option = { issueOptionId: 'dirty', label: '', option: 'It was dirty' };
  chat.choose({ ...option, mandatoryUploads: [{ fileType: 'Image', limit: 3 }] });
  // This option has no `mandatoryUploads`, so the needed files become an empty list and the
  // picture is no longer asked for.
  chat.choose({ ...option, issueOptionId: 'other' });
  chat.draft.setText('No seat belt');
  await settled(chat.send());
  expect([toasts(), backend.bodies(REPORT)]).toMatchObject([[], [{ description: 'No seat belt' }]]);
});

test('what is said keeps its order when the server’s clock is corrected in between', async () => {
  await startStory('help');
  const { chat, shown } = await open({ category });
  // Sets the server's clock five seconds back between the opening entry and the choice. Taken as
  // it is, the corrected time would date the second entry before the first.
  recordServerClock(new Date(Date.now() - 5000).toUTCString());
  chat.choose({ issueOptionId: 'other', label: 'OTHER', option: 'Something else' } as never);
  const times = shown().entries.map(({ timestamp }) => timestamp);
  expect(times).toHaveLength(2);
  // ISO times in UTC sort as text in the order of time. The copy is needed because `sort` works in
  // place.
  expect(times).toEqual([...times].sort());
});

test('the bot gives way to an issue that the ride has already', async () => {
  await startStory('help-bot');
  startMockRide('RIDE_IN_PROGRESS');
  const rideId = scenarioEngine.getState().rideId ?? undefined;
  // The first chat leaves an open issue for the ride; the second is opened with the ride alone and
  // has to find it.
  const first = await open({ category, rideId });
  await settled(first.chat.readStep('other'));
  first.chat.draft.setText('Blank map');
  await settled(first.chat.send());
  first.chat.close();
  const { shown } = await open({ rideId });
  expect(backend.calls('POST /support/bot/conversation')).toEqual([]);
  // The notice is dated a second before the issue's first chat, which puts it on top.
  expect(shown().entries[0]).toMatchObject({ id: 'tovik:existing-open-issue' });
  expect(shown().entries.some(({ text }) => text === 'Blank map')).toBe(true);
});

// Each row gives the bot's answers and the part of the report that depends on them. If the bot
// never spoke, the rider's text is sent as it is; if it broke off after "Hello", the talk so far
// goes in front and the text follows as a customer note.
test.each<[string, Parameters<typeof backend.answer>[1][], object]>([
  ['doesn’t answer', [refusal(500)], { categoryName: 'Support Issue', description: 'He followed me' }],
  [
    'breaks off',
    [
      {
        conversationId: 'c',
        turnId: 't',
        status: 'failed',
        label: 'CLOSED',
        messages: [{ role: 'bot', text: 'Hello' }],
      },
    ],
    { description: 'Bot: Hello\n\nCustomer note: He followed me' },
  ],
])(
  'when the bot %s, the rider can write to support, with the ticket it is about',
  async (_, answers, report) => {
    await startStory('help-bot');
    backend.answer('POST /support/bot/conversation', ...answers);
    const { chat, shown } = await open({ ticketId: 'metro-1' });
    chat.draft.setText('He followed me');
    await settled(chat.send());
    await pass(1000);
    // The fields common to both rows come first, then those of the row.
    expect(backend.bodies(REPORT)).toMatchObject([
      { ticketBookingId: 'metro-1', createTicket: true, botLabel: 'CREATE_TICKET', ...report },
    ]);
    // After the report the issue is open, nothing waits for another try and the draft is empty.
    expect([shown().status, chat.core.get().failed, chat.core.get().draft.text]).toEqual(['OPEN', [], '']);
  },
);

test('a refused upload is told, and leaves its file to be tried again', async () => {
  await startStory('help');
  const { chat } = await open({});
  turn('setSwitch', 'uploadIsRefused', true);
  const file = {
    uri: 'data:application/pdf;base64,JVBERi0=',
    fileName: 'a.pdf',
    contentType: 'application/pdf',
  };
  // `add` doesn't throw on a refusal: the upload catches it, shows the toast and keeps the
  // attachment.
  await settled(chat.draft.add([file]));
  expect(toasts()).toEqual(['FailedToUploadAttachment']);
  const [attachment] = chat.core.get().draft.attachments;
  // A missing `fileId` is what marks a file as not uploaded, so the next send tries it again.
  expect(attachment?.fileId).toBeUndefined();
  expect(attachment).toMatchObject({ kind: 'PDF', isUploading: false });
});

test('“Call support” never does nothing: where there is no phone line, the rider is told', async () => {
  freshApp();
  await settled(openStory('help', 'corvane'));
  // If the action were missing, `?.` would skip the call silently, and the toast expected below
  // would fail the test.
  optionActions.CALL_SUPPORT?.({});
  expect(toasts()).toEqual(['SupportHasNoPhone']);
});

test('a rider who was led away in mid-sentence finds it again, with its own issue, until it is sent', async () => {
  await startStory('help');
  // Makes a chat without opening it: the draft takes its unsent text from the store as soon as it
  // is created.
  const typed = (params: IssueChatParams) => createIssueChat(params).core.get().draft.text;
  const { chat, shown } = await open({ category });
  chat.draft.setText('My umbrella is');
  chat.close();
  // Unsent text is kept by subject, so a chat about another ride starts empty.
  expect([typed({ category }), typed({ rideId: 'other' })]).toEqual(['My umbrella is', '']);

  const { chat: next, shown: issue } = await open({ category });
  await settled(next.send());
  // Sending has cleared the text kept for the category. The first chat has a state of its own and
  // knows nothing of the issue that the second one made.
  expect([typed({ category }), shown().issueId]).toEqual(['', undefined]);
  next.draft.setText('It is blue');
  next.close();
  // After the report, the draft belongs to the issue: what is typed then is found under its id and
  // no longer under the category.
  expect([typed({ category }), typed({ issueReportId: issue().issueId })]).toEqual(['', 'It is blue']);
});
