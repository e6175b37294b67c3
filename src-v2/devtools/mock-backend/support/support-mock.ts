/*
 * Joins the support mocks into one feature with routes, demo settings, panel controls and stories.
 * The agent's buttons act on the issue at the front of the list and do nothing while the list is
 * empty. They change the store before they send the push, so the news is there when the rider is
 * told. Each story fills the store in prepare and navigates in open.
 */
import { navigate } from '@/app/routes/navigate';
import { everyCity } from '@/config/remote-defaults/cities';
import { mockClock } from '../mock-clock';
import type { MockFeature } from '../mock-feature';
import { button, readout } from '../panel-controls';
import { botRoutes, botSwitches } from './bot-script';
import { helpChannel } from './help-channel';
import { agentFiles } from './issue-files';
import { issueRoutes } from './issue-routes';
import { crmPage, crmRoutes } from './mock-crm';
import { mockIssues } from './mock-issues';

const latest = () => mockIssues.list()[0];

/**
 * The keys are also the labels stored with the chat entry, and the texts serve both as the entry
 * and as the push.
 */
const raised = {
  AUTO_MARKED_RESOLVED: 'We think that this is solved.',
  SATISFACTION_PROMPT: 'Your issue is resolved. How did we do?',
  REOPEN_PROMPT: 'Is there anything left to do?',
};

/** Support marks the latest issue as resolved, and asks something about it. */
function raisePrompt(label: keyof typeof raised) {
  const issue = latest();
  if (!issue) return;
  // Pressing the same button twice in a row adds one entry, because changeStatus recognises the
  // repeat, but the push goes out both times. Another label has another text, so it adds a new
  // entry.
  mockIssues.changeStatus(issue.id, 'RESOLVED', raised[label], label);
  mockIssues.tellRider(issue.id, raised[label]);
}

/**
 * Writes without the delay of agentAnswers, so the message can be read at once. The button calls
 * it through an arrow function without arguments, which keeps the default text.
 */
function agentWrites(text = 'Do you remember the time of day?') {
  const issue = latest();
  if (!issue) return;
  mockIssues.write(issue.id, 'SENDER_OPERATOR', text);
  mockIssues.tellRider(issue.id, text);
}

function agentSendsFiles() {
  const issue = latest();
  if (!issue) return;
  mockIssues.write(issue.id, 'SENDER_OPERATOR', 'Here is all that we have.', agentFiles());
  mockIssues.tellRider(issue.id, 'Here is all that we have.');
}

/** Two issues of earlier weeks. */
function reportedBefore() {
  // `as const` makes these arrays readonly, which a stored issue doesn't accept. That is why
  // mediaFiles and chats are given anew for each issue below.
  const issue = { status: 'CLOSED', description: '', mediaFiles: [], chats: [] } as const;
  // The older issue comes first, because add puts each one in front and the list should end with
  // the newest on top.
  for (const [category, createdAt, content] of [
    ['I lost something', '2026-11-02T09:12:00.000Z', 'My umbrella stayed in the car.'],
    ['Fare and payment', '2026-12-11T17:40:00.000Z', 'I was charged twice.'],
  ] as const) {
    // The chat type and the sender widen to plain strings in this object, hence the cast where it
    // is added.
    const own = { id: `own-${createdAt}`, chatType: 'Text', sender: 'USER', content, timestamp: createdAt };
    mockIssues.add({ ...issue, category, createdAt, mediaFiles: [], chats: [own] as never });
  }
}

/** An issue about which much was said. */
function talkForLong() {
  const { id } = mockIssues.add({
    category: 'The app',
    status: 'OPEN',
    description: '',
    mediaFiles: [],
    chats: [],
    createdAt: mockClock.iso(-3_600_000),
  });
  // The messages lie ten seconds apart, from 50 minutes ago to ten seconds ago: later than the
  // issue, which is an hour old, and all in the past, so none is hidden. The first of every three
  // is the rider's.
  const messages = Array.from({ length: 300 }, (_, index) => ({
    messageId: `${id}-m${index}`,
    text: `Message ${index + 1}`,
    mediaFiles: [],
    chatContentType: 'CHAT_TEXT',
    createdAt: mockClock.iso((index - 300) * 10_000),
    senderType: index % 3 ? 'SENDER_OPERATOR' : 'SENDER_RIDER',
  }));
  // Stores the whole list in one change instead of calling write 300 times. The moments and ids
  // are already distinct, and write would number the next message 301.
  mockIssues.update(id, { messages: messages as never });
}

const openHome = () => navigate('helpAndSupportScreen');
/**
 * The three help stories open the same screen with the same earlier issues. They differ in the
 * channel that prepare sets.
 */
const story = (id: string, title: string, channel: 'tree' | 'bot' | 'crm') => ({
  id,
  title,
  open: openHome,
  prepare() {
    helpChannel.set(channel);
    reportedBefore();
  },
});

export const supportMock: MockFeature = {
  routes: [...issueRoutes, ...botRoutes, ...crmRoutes],
  demoSettings: {
    editions: { velkaRombu: { uiConfig: { supportCallNumber: '08000001234' } } },
    remoteValues: {
      kapture_config: everyCity({
        kaptureUrl: {
          onClick: {
            actionName: 'kaptureUrl',
            actionData: { appRelated: { url: crmPage() }, rideRelated: { url: crmPage() } },
          },
        },
      }),
    },
  },
  panel: {
    subject: 'Help',
    sections: {
      Channel: [helpChannel, ...botSwitches],
      'The agent, in the latest issue': [
        button('Writes', () => agentWrites()),
        button('Sends pictures, a video and a document', agentSendsFiles),
        button('Takes it for solved', () => raisePrompt('AUTO_MARKED_RESOLVED')),
        button('Asks for a rating', () => raisePrompt('SATISFACTION_PROMPT')),
        button('Asks whether to reopen it', () => raisePrompt('REOPEN_PROMPT')),
      ],
      'Reported issues': [
        readout(() =>
          mockIssues
            .list()
            .map(({ category, status, rating }) => [category, status, rating].filter(Boolean).join(', ')),
        ),
      ],
    },
  },
  stories: [
    story('help', 'Get help: steps to an agent', 'tree'),
    story('help-bot', 'Get help from the bot', 'bot'),
    story('help-crm', 'Get help in the CRM', 'crm'),
    {
      id: 'long-support-chat',
      title: 'A long chat with support',
      prepare: talkForLong,
      // Looks up the latest issue when the story is opened, so it finds the one that prepare has
      // put in front.
      open: () => navigate('reportIssueChatScreen', { issueReportId: latest()?.id }),
    },
  ],
  controls: { issues: mockIssues.list, agentWrites, agentSendsFiles, raisePrompt },
};
