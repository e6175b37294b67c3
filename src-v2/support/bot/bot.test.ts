/*
 * Pins down the pure parts of the bot's support: reading its HTML, decoding and answering turns,
 * the state after a turn, and the transcript. Nothing here touches the network or the store; turns
 * are built through the real decoder, so its defaults take part in the cases.
 */
import type { IssueChatMessage } from '../chat/chat-entry';
import { splitBotHtml, withoutDrawings } from './bot-html';
import { botTurn, freshBot, WORKING_LIMIT } from './bot-step';
import { buildTovikTranscript, splitTovikTranscript } from './transcript';
import {
  decodeTovikTurn,
  tovikOptionReply,
  tovikScreenshotReply,
  tovikTextReply,
  tovikTurnToOptionList,
} from './turn';

const AT = '2026-12-26T14:10:00.000Z';
/**
 * The given fields are spread last, so a case can override the status. Whatever it leaves out gets
 * the decoder's default, such as an empty list of options or textAllowed false.
 */
const turnOf = (fields: object) =>
  decodeTovikTurn({ conversationId: 'c', turnId: 't', status: 'awaiting_reply', ...fields });
const entry = (type: 'IssueMessage' | 'IssueOption', text: string): IssueChatMessage => ({
  id: text,
  type,
  text,
  timestamp: AT,
});

test('a transcript is read back with all lines of a message', () => {
  // The second line of the toll message has no mark of its own and must return to the message
  // before it. The blank option must leave no line at all.
  const entries = [
    entry('IssueMessage', 'Toll: ₹45\nTime: ₹12'),
    entry('IssueOption', ' The toll '),
    entry('IssueOption', ' '),
  ];
  const transcript = buildTovikTranscript(entries, 'Please call');
  expect(transcript).toBe('Bot: Toll: ₹45\nTime: ₹12\n\nCustomer: The toll\n\nCustomer note: Please call');
  // The note comes back without its mark as an ordinary line of the customer. The empty lines
  // between messages are first added to the message before them and then trimmed away.
  expect(splitTovikTranscript(transcript)).toEqual([
    { isBot: true, text: 'Toll: ₹45\nTime: ₹12' },
    { isBot: false, text: 'The toll' },
    { isBot: false, text: 'Please call' },
  ]);
  // Without a line that begins with the bot's mark, the text does not count as a transcript.
  expect(splitTovikTranscript('Customer: alone')).toBeUndefined();
});

// Each row holds the HTML, the expected stretches by block, and the gap before each block. In
// "a<br/> <BR>b" the blank between the breaks makes no block, so two breaks add up and "b" gets a
// gap; the single break in the first row gives none. Leading breaks never do, as no block stands
// before them.
test.each<[string, [text: string, look?: string][][], boolean[]]>([
  ['<b>One<br>two</b>', [[['One', 'b']], [['two', 'b']]], [false, false]],
  ['a<br/> <BR>b', [[['a']], [['b']]], [false, true]],
  ['<br><br>a</i>', [[['a']]], [false]],
  ['<p>a</p><p>b</p>', [[['a']], [['b']]], [false, true]],
  ['<a href="javascript:alert(1)">x</a><script>steal()</script>', [[['x']]], [false]],
  ['5 &lt; <span style="font-weight:700">6</span>', [[['5 '], ['<'], [' '], ['6', 'b']]], [false]],
])('the bot’s HTML %j', (html, texts, gaps) => {
  const blocks = splitBotHtml(html);
  expect(blocks.map(block => block.texts.map(part => [part.text, ...(part.isBold ? ['b'] : [])]))).toEqual(
    texts,
  );
  expect(blocks.map(({ hasGap }) => hasGap)).toEqual(gaps);
  // The comparison above looks at text and boldness alone, so a link that was kept would go
  // unnoticed without this check.
  expect(JSON.stringify(blocks)).not.toContain('javascript');
});

test('only the first mark of a drawing goes', () => {
  expect(withoutDrawings('{#FARE_ARROW#}a{#FARE_ARROW#}')).toBe('a{#FARE_ARROW#}');
});

test('an answer that is no turn fails the call', () => {
  expect(() => decodeTovikTurn({ turnId: 't' })).toThrow('Support bot returned a body that is not a turn');
});

test('replies go into the fields that the turn names', () => {
  // The colon in the id is deliberate: "part:a:b" must be cut at its first colon, into the field
  // "part" and the value "a:b".
  const part = { type: 'select', name: 'part', options: [{ id: 'a:b', label: 'A' }] };
  const shot = { type: 'attachment', name: 'shot', label: ' screenshot ' };
  const free = { type: 'textarea', name: 'free_text' };
  const turn = turnOf({ fields: [part, shot, free], options: [{ id: 'no', label: 'No' }] });
  // Options of select fields come before the plain ones, which is why the field's option is taken
  // first.
  const [inField, plain] = tovikTurnToOptionList(turn).options.map(({ issueOptionId }) => issueOptionId);
  const to = { conversationId: 'c', turnId: 't' };
  expect(tovikOptionReply(turn, inField ?? '', ' why ')).toEqual({
    ...to,
    values: { part: 'a:b', free_text: 'why' },
  });
  // A plain option is sent as a choice alone; the typed text does not go with it.
  expect(tovikOptionReply(turn, plain ?? '', 'why')).toEqual({ ...to, choice: 'no' });
  expect(tovikScreenshotReply(turn, ' ', [])).toEqual({ ...to, values: {} });
  expect(tovikScreenshotReply(turn, '', ['1', '2'])).toEqual({ ...to, values: { shot: '1,2' } });
  expect(tovikTextReply(turnOf({}), 'hi')).toEqual({ ...to, text: 'hi' });
  // The name in textFills is used even when no such field is listed in the turn.
  expect(tovikTextReply(turnOf({ textFills: 'x' }), 'hi')).toEqual({ ...to, values: { x: 'hi' } });
});

describe('after a turn', () => {
  const doings = (fields: object, before = freshBot) => {
    const { effects, hasInput, bot } = botTurn(before, turnOf(fields), AT);
    // Effects are joined by commas in their order, so an empty string means that there are none.
    return [effects.map(effect => effect.do).join(), hasInput, bot.phase, bot.hasStopped];
  };
  // A screenshot sent earlier stands in for the description, so a hand-off leads straight to the
  // report.
  const sent = { ...freshBot, screenshotIds: ['1'] };
  test.each<[string, object, typeof freshBot, unknown[]]>([
    ['text is awaited', { textAllowed: true }, freshBot, ['', true, 'bot', false]],
    ['it works', { status: 'working' }, freshBot, ['askBotAgain', false, 'bot', false]],
    [
      'it works too long',
      { status: 'working' },
      { ...freshBot, workingCount: WORKING_LIMIT },
      ['endBot', false, 'bot', true],
    ],
    ['it fails', { status: 'failed' }, freshBot, ['tellBotFailure', false, 'bot', true]],
    ['it hands over', { status: 'handed_off' }, freshBot, ['endBot', true, 'handoff', false]],
    ['it has a screenshot', { status: 'handed_off' }, sent, ['endBot,reportBot', false, 'handoff', false]],
    [
      'it was feedback',
      { status: 'handed_off', label: 'feedback_ticket' },
      freshBot,
      ['endBot,reportBot', false, 'handoff', false],
    ],
    ['it is done', { status: 'finished' }, freshBot, ['endBot,reportBot', false, 'finished', false]],
  ])('%s', (_, fields, before, expected) => {
    expect(doings(fields, before)).toEqual(expected);
  });

  test('an unknown label never replaces a known one', () => {
    // The first label is taken whether known or not; after that, one that parseTovikBotLabel does
    // not know leaves the old one in place.
    const first = botTurn(freshBot, turnOf({ label: 'CREATE_TICKET' }), AT).bot;
    expect(botTurn(first, turnOf({ label: 'SMALL_TALK' }), AT).bot.label).toBe('CREATE_TICKET');
  });
});
