/*
 * Tests where `openHelp` leads a rider, with `navigate` and `popTo` replaced by spies so that no
 * screen really opens. The app's own chat is reached through `navigate` and the CRM's page through
 * `popTo`, so the spy that was called tells the two apart. Each test picks a channel with the
 * `helpChannel` switch, then delays or replaces backend answers. The last test checks by itself
 * how the address of the CRM's page is put together.
 */
import { appMonitor } from '@/app/log/app-monitor';
import * as routes from '@/app/routes/navigate';
import { store } from '@/app/store/store';
import { helpChannel } from '@/devtools/mock-backend/support/help-channel';
import { backend, refusal } from '@/testing/backend';
import { signedInRider, turn } from '@/testing/fresh-app';
import { pass, settled } from '@/testing/time';
import { toasts } from '@/testing/toasts';
import { buildKaptureUrl } from './crm/open-crm-chat';
import { type HelpRequest, openHelp } from './open-help';

const LOGIN = 'POST /kaptureCustomerLogin';
const navigate = jest.spyOn(routes, 'navigate').mockReturnValue();
const popTo = jest.spyOn(routes, 'popTo').mockReturnValue();

const topic = { issueCategoryId: 'lost', label: 'LOST', category: 'Lost' };
/**
 * Gathers the first argument of the calls to both spies. Comparing the result with a list of one
 * screen also proves that no second one was opened.
 */
const openedBy = async (request: HelpRequest) => {
  await settled(openHelp(request));
  return [...navigate.mock.calls, ...popTo.mock.calls].map(([screen]) => screen);
};

// The mocks are cleared after the sign-in, so that calls made during it don't count. Clearing
// drops the recorded calls but keeps the empty return values set above.
beforeEach(async () => {
  await signedInRider();
  jest.clearAllMocks();
});
// The channel is put back, so that a test which doesn't set one isn't steered by the test before
// it.
afterEach(() => helpChannel.set('tree'));

const CRM = 'kaptureWebViewScreen';
const CHAT = 'reportIssueChatScreen';
// With the CRM on, `rideChat` and `ticket` still get the app's chat, as their `crm` is 'never',
// and so does a topic whose `enableKapture` is false.
test.each<[string, HelpRequest, string]>([
  ['tree', { from: 'ride', category: topic }, CHAT],
  ['crm', { from: 'ride', category: topic }, CRM],
  ['crm', { from: 'rideChat' }, CHAT],
  ['crm', { from: 'ticket', category: topic, ticketId: 't' }, CHAT],
  ['crm', { from: 'safety' }, CRM],
  ['crm', { from: 'app', category: { ...topic, enableKapture: false } }, CHAT],
  ['bot', { from: 'chat' }, CHAT],
])('with the channel %s, %j opens %s', async (channel, request, screen) => {
  turn('setSwitch', 'helpChannel', channel);
  expect(await openedBy(request)).toEqual([screen]);
});

test('the bot needs no topic, which the app’s own chat gets', async () => {
  const request = { from: 'safety', categoryWithoutBot: topic, sosClicked: true } as const;
  await settled(openHelp(request));
  turn('setSwitch', 'helpChannel', 'bot');
  await settled(openHelp(request));
  expect(navigate.mock.calls).toEqual([
    [CHAT, { category: topic, sosClicked: true }],
    [CHAT, { category: undefined, sosClicked: true }],
  ]);
});

// The topics take 25 s, but `openHelp` stops waiting for them after 4 s and goes on as if there
// were no bot. At 5 s the chat is therefore open with `categoryWithoutBot` as its topic.
test('a slow connection doesn’t keep a rider from support', async () => {
  turn('setSwitch', 'helpChannel', 'bot');
  backend.delay('GET /issue/category', 25_000);
  void openHelp({ from: 'safety', categoryWithoutBot: topic });
  await pass(5000);
  expect(navigate.mock.calls).toEqual([[CHAT, { category: topic }]]);
});

// `shortRideId` is given because the CRM's chat looks for a ride's open ticket by it. The page has
// to open within 5 s although that list takes 25 s.
test('neither does a CRM that is slow to list the open tickets', async () => {
  turn('setSwitch', 'helpChannel', 'crm');
  backend.delay('GET /getAllActiveTickets', 25_000);
  void openHelp({ from: 'safety', rideId: 'r', shortRideId: 'S1' });
  await pass(5000);
  expect(popTo.mock.calls).toEqual([[CRM, expect.anything()]]);
});

test('a CRM that doesn’t answer keeps the buttons for help shut only for a while', async () => {
  turn('setSwitch', 'helpChannel', 'crm');
  backend.delay(LOGIN, 25_000);
  void openHelp({ from: 'safety' });
  await pass(9000);
  expect(toasts()).toEqual(['Somethingwentwrong']);
  // A press while `lead` is still set would return early and open nothing. The chat that opens now
  // shows that the first call has ended and cleared `lead`. A ticket asks neither the CRM nor the
  // bot, so the delayed login can't hold it up.
  void openHelp({ from: 'ticket', ticketId: 't' });
  await pass(1000);
  expect(navigate.mock.calls).toEqual([[CHAT, expect.objectContaining({ ticketId: 't' })]]);
});

// The ticket is found by the short id 'S1', while the address carries the app's own ride id 'r'.
// The space in 'T 1' has to arrive encoded, as `T%201`.
test('a ride’s open ticket goes on, and its page is signed in', async () => {
  turn('setSwitch', 'helpChannel', 'crm');
  backend.answer('GET /getAllActiveTickets', { activeTickets: [{ rideId: 'S1', ticketId: 'T 1' }] });
  await settled(openHelp({ from: 'ride', rideId: 'r', shortRideId: 'S1' }));
  expect(backend.sent(LOGIN)[0]?.query).toEqual({ ticketType: 'RIDE_RELATED' });
  const [, params] = popTo.mock.calls[0] ?? [];
  expect(params).toMatchObject({ ticketId: 'T 1', url: expect.stringContaining('&rideId=r&ticketId=T%201') });
});

test.each([
  ['a refusal', () => refusal(500)],
  ['an empty secret', () => ({ encryptedCc: '', encryptedIv: 'very-secret' })],
  ['a garbled answer', () => new Response('{"encryptedIv":"very-secret"')],
])('%s is told, and no log holds a secret', async (_, answer) => {
  turn('setSwitch', 'helpChannel', 'crm');
  backend.answer(LOGIN, answer);
  expect(await openedBy({ from: 'app' })).toEqual([]);
  expect(toasts()).toEqual(['Somethingwentwrong']);
  // Both the log's history and the API state in the store are searched, since an answer could be
  // kept in either.
  expect(JSON.stringify([appMonitor.history(), store.getState().api])).not.toContain('very-secret');
});

// The first page has a query already, so the new parameters follow with `&`. The second has none,
// so they start with `?` and go before `#top`, as whatever follows `#` isn't sent to the server.
// In both, 'a+/' becomes `a%2B%2F`, because a bare `+` in a query can be read as a space.
test.each([
  [
    'https://crm.test/chat.html?&key=1',
    'https://crm.test/chat.html?&key=1&encryptedIv=a%2B%2F&encryptedCc=b&mobilityMid=M&operatingCity=c&personId=p',
  ],
  [
    'https://crm.test/chat#top',
    'https://crm.test/chat?encryptedIv=a%2B%2F&encryptedCc=b&mobilityMid=M&operatingCity=c&personId=p#top',
  ],
])('%s keeps its own parameters', (page, address) => {
  expect(buildKaptureUrl(page, 'a+/', 'b', 'M', 'c', 'p')).toBe(address);
});
