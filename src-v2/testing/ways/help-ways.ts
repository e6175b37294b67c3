/*
 * Two ways to report a problem, one through fixed steps and one through a bot. Both attach a file,
 * describe the problem and then share `withAgent`, where an agent answers and the issue is closed
 * and rated. At the end `checkIssue` compares what the mock backend holds with what the rider has
 * typed and attached.
 */
import assert from 'node:assert/strict';
import type { Rider, Step, Way } from './way';

interface Issue {
  status: string;
  rating?: string;
  chats: { content?: string }[];
  mediaFiles: unknown[];
  messages: { senderType: string; text: string; mediaFiles: unknown[] }[];
}

/** Attaches a document, unless the one before is still there. */
async function attach(rider: Rider) {
  // A failed upload is tried again, and a file that is still attached is left alone, so the step
  // never adds a second one. Only with neither on the screen is a document picked.
  if (await rider.sees('attachment-failed')) await rider.press('retry-attachment');
  else if (!(await rider.sees('remove-attachment'))) {
    await rider.press('attach-file');
    await rider.press('attach-document');
  }
}

const typing = (text: string) => async (rider: Rider) => {
  await rider.type('issue-chat-input', text);
  await rider.press('issue-chat-send');
};

/** With an agent: a message with a file, then the issue is closed and rated. */
const withAgent: readonly Step[] = [
  {
    name: 'the agent',
    // The agent's words come with time, so the mock's clock goes on by four seconds before the
    // greeting is looked for.
    before: rider => rider.turn('advanceClock', 4000),
    seen: /^Hello, this is Meera/,
  },
  { name: 'a file for the agent', go: attach, seen: 'attachment-ready' },
  { name: 'a message', go: typing('It was at noon.'), seen: /^It was at noon\.$/ },
  {
    name: 'the agent’s answer',
    before: rider => rider.turn('advanceClock', 4000),
    seen: /^Thank you, that helps/,
  },
  {
    name: 'solved',
    // The button that confirms may show already. The text that leads to it is pressed only when it
    // doesn't.
    go: async rider => {
      if (!(await rider.sees('mark-resolve-btn'))) await rider.press(/^Mark as resolved$/);
      await rider.press('mark-resolve-btn');
    },
    seen: 'csat-good-button',
  },
  {
    name: 'rated',
    async go(rider) {
      await rider.press('csat-good-button');
      await rider.press('csat-submit-button');
    },
    seen: 'issue-closed',
  },
];

async function checkIssue(rider: Rider, ownWords: string) {
  const issues = (await rider.turn('issues')) as Issue[];
  // Two lie there from earlier weeks.
  assert.equal(issues.length, 3);
  // The new issue has to come first in the list, before the two old ones.
  const [issue] = issues;
  // The one file here is that of the report. The file for the agent is counted with its message
  // below.
  assert.deepEqual([issue?.status, issue?.rating, issue?.mediaFiles.length], ['CLOSED', 'THUMBS_UP', 1]);
  // The words may be part of a longer text, so what stands before or after them doesn't matter.
  assert.ok(issue?.chats.some(({ content }) => content?.includes(ownWords)));
  const own = (issue?.messages ?? []).filter(({ senderType }) => senderType === 'SENDER_RIDER');
  // The whole list is compared: a message that was sent twice, or without its file, fails.
  assert.deepEqual(
    own.map(({ text, mediaFiles }) => [text, mediaFiles.length]),
    [['It was at noon.', 1]],
  );
}

export const helpWay: Way = {
  name: 'help by steps',
  story: 'help',
  steps: [
    { name: 'topics', seen: 'issue-category-app' },
    { name: 'the first step', go: rider => rider.press('issue-category-app'), seen: 'issue-option-other' },
    { name: 'describing', go: rider => rider.press('issue-option-other'), seen: 'attach-file' },
    { name: 'a file', go: attach, seen: 'attachment-ready' },
    { name: 'reported', go: typing('The map is blank.'), seen: /^Thank you\. Your report is/ },
    ...withAgent,
  ],
  atEnd: rider => checkIssue(rider, 'The map is blank.'),
};

export const botWay: Way = {
  name: 'help by the bot',
  story: 'help-bot',
  steps: [
    { name: 'topics', seen: 'issue-category-app' },
    { name: 'the bot', go: rider => rider.press('chat-with-support'), seen: 'issue-option-picture' },
    {
      name: 'the bot’s question',
      go: rider => rider.press('issue-option-picture'),
      seen: /^Can you show me/,
    },
    { name: 'a screenshot', go: attach, seen: 'attachment-ready' },
    { name: 'reported', go: typing('The map is blank.'), seen: /^Thank you\. Your report is/ },
    ...withAgent,
  ],
  // In this way the description has to be on record with its speaker before it, unlike in the way
  // by steps.
  atEnd: rider => checkIssue(rider, 'Customer: The map is blank.'),
};
