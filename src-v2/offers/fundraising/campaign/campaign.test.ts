/*
 * Runs campaigns against a fake backend and a controlled clock, and checks which requests go out,
 * how often, and what the caller gets back. The set-up before each test signs a rider in and lets
 * the backend accept the tip, so a test gives just the answers it is about. Answers for the token
 * and the goals have to be in place before started(), which takes a campaign through its start;
 * those for a contribution can follow it. The last tests call the amount helpers and describeError
 * directly.
 */
import { replaceExchange } from '@/app/http/exchange';
import { backend, noNetwork, refusal } from '@/testing/backend';
import { signedInRider } from '@/testing/fresh-app';
import { pass, settled } from '@/testing/time';
import { goalFundedRupees, goalPresetAmounts, goalProgressPercent } from './amounts';
import { createCampaign, type FundraisingCampaignState } from './campaign';
import { describeError } from './describe-error';

// With an empty address for the health service, start would give up before its first request, so
// this one setting needs a value.
jest.mock('@/platform/settings/build-settings', () => ({
  buildSetting: (name: string) => (name === 'SUVELO_URL' ? 'https://health.test' : ''),
}));

const TOKEN = 'POST /suvelo/contributorToken';
const GOALS = 'GET /goals/contributable';
const INTENT = 'POST /goals/:goalId/contribution/tip/indirect';
const ADD_TIP = 'POST /payment/:rideId/addTip';
/**
 * Two retries mean up to three attempts for one request.
 */
const policy = { timeoutMs: 10_000, goalsRetries: 2, tipIntentRetries: 2 };

const paise = (value: number) => ({ value, currency: 'INR' });
/**
 * The target is ₹1000, of which 25,000 + 0 + 5000 paise, or ₹300, is saved. The changes are spread
 * last, so null or undefined there takes a field away.
 */
const goal = (id: string, changes: object = {}) => ({
  id,
  status: 'ACTIVE',
  currency: 'INR',
  purpose_details: { benefit_type: 'INSURANCE_POLICY' },
  target_amount: paise(100_000),
  self_accumulated: paise(25_000),
  sponsor_accumulated: paise(0),
  others_accumulated: paise(5000),
  ...changes,
});

async function started() {
  const seen: FundraisingCampaignState[] = [];
  const campaign = createCampaign('ride-1', policy, news => seen.push(news));
  await settled(campaign.start());
  return { campaign, latest: () => seen.at(-1) };
}

beforeEach(() => {
  signedInRider();
  backend.answer(ADD_TIP, { result: 'Success' });
});

test.each([
  ['an active insurance goal first', [goal('A', { status: 'PAUSED' }), goal('B')], 'B'],
  ['else the first one', [goal('A', { status: 'PAUSED' }), goal('B', { status: 'PAUSED' })], 'A'],
  ['no goal without its amounts', [goal('A', { self_accumulated: null }), goal('B')], 'B'],
  ['none for anything else', [goal('A', { purpose_details: undefined })], undefined],
])('of a driver’s goals counts %s', async (_, data, id) => {
  backend.answer(GOALS, { data });
  expect((await started()).latest()?.goal.id).toBe(id);
});

test.each([
  ['the token', TOKEN, refusal(400)],
  ['the right to give', TOKEN, { contributor_token: 'a.b.c', status: 'DISABLED' }],
  ['the goals', GOALS, refusal(401)],
  ['any network', GOALS, noNetwork],
])('without %s there is no campaign, and nothing breaks', async (_, call, answer) => {
  backend.answer(call, answer);
  const { campaign, latest } = await started();
  expect(latest()).toBeUndefined();
  // Without a campaign, contribute still resolves with a reason instead of throwing.
  expect(await settled(campaign.contribute(5))).toMatchObject({ ok: false, reason: 'no_campaign' });
});

test('a contribution is announced and then put on the ride; taking it back needs no announcement', async () => {
  const { campaign } = await started();
  expect(await settled(campaign.contribute(10))).toEqual({ ok: true });
  expect(backend.bodies(INTENT)).toEqual([{ external_reference_id: 'ride-1', amount: paise(1000) }]);
  expect(backend.sent(INTENT)[0]?.headers.get('api-version')).toBe('2026-08-15');
  expect(await settled(campaign.removeContribution())).toEqual({ ok: true });
  expect(backend.bodies(ADD_TIP)).toEqual([
    { amount: { amount: 10, currency: 'INR' }, purpose: 'INSURANCE_CONTRIBUTION' },
    { amount: { amount: 0, currency: 'INR' }, purpose: 'INSURANCE_CONTRIBUTION' },
  ]);
  // One token serves both the goals and the announcement, and the removal adds no call to either
  // count.
  expect([backend.calls(TOKEN).length, backend.calls(INTENT).length]).toEqual([1, 1]);
});

// The last column counts announcements. A 404 is final after one, a 503 uses up both retries and
// makes three, and a 401 is tried once with each of two tokens. The maximum of 800 paise is ₹8,
// which is below the ₹10 asked for.
test.each([
  ['a lower maximum', [{ max_amount: paise(800) }], 'over_max', 1],
  ['a refusal', [refusal(404)], 'intent_failed', 1],
  ['trouble in between', [refusal(503)], 'intent_failed', 3],
  ['a token that is refused twice', [refusal(401)], 'intent_failed', 2],
])('with %s nothing is put on the ride', async (_, answers, reason, attempts) => {
  const { campaign, latest } = await started();
  backend.answer(INTENT, ...answers);
  expect(await settled(campaign.contribute(10))).toMatchObject({ ok: false, reason });
  expect(backend.calls(INTENT)).toHaveLength(attempts);
  expect(backend.calls(ADD_TIP)).toEqual([]);
  if (reason === 'over_max') expect(latest()?.maxTipRupees).toBe(8);
});

test('a refused token is renewed once, and an old one before it is used', async () => {
  const { campaign } = await started();
  backend.answer(INTENT, refusal(401), {});
  expect(await settled(campaign.contribute(5))).toEqual({ ok: true });
  expect(backend.calls(TOKEN)).toHaveLength(2);
  // A life of 900 s less the margin of 60 s makes a token stale at 840 s. At 839 s the second
  // token still serves; 2 s later a third is fetched.
  await pass(839_000);
  await settled(campaign.contribute(10));
  expect(backend.calls(TOKEN)).toHaveLength(2);
  await pass(2000);
  await settled(campaign.contribute(15));
  expect(backend.calls(TOKEN)).toHaveLength(3);
});

test('an answer whose body never ends runs out of time', async () => {
  const { campaign } = await started();
  const endless = () => ({ ok: true, json: () => new Promise(() => undefined) }) as never;
  // Replaced after the start, as the goals have to arrive first.
  replaceExchange(async () => endless());
  const outcome = campaign.contribute(5);
  // Three attempts of 10 s, with no pause before the first retry and 1 s before the second, end at
  // 31 s, so 40 s is enough.
  await pass(40_000);
  expect(await settled(outcome)).toMatchObject({ reason: 'intent_timeout' });
});

test('amounts follow the goal’s own currency and limits', () => {
  // In whole rupees these are 10, 10, 5 and 0. The repeat and the zero drop out, as do the other
  // currency and the null, and the rest is sorted.
  const presets = [...[1000, 1000, 550, 50].map(paise), { value: 2000, currency: 'EUR' }, null];
  expect(goalPresetAmounts({ currency: 'INR', contribution_presets: presets })).toEqual([5, 10]);
  expect(goalPresetAmounts({ currency: 'INR', contribution_presets: 'none' })).toEqual([5, 10, 15]);
  // 30,000 paise saved and 1000 given make 31,000 of 100,000, so 31 percent and ₹310.
  expect([goalProgressPercent(goal('A'), 10), goalFundedRupees(goal('A'), 10)]).toEqual([31, 310]);
  expect(goalProgressPercent({ ...goal('A'), target_amount: paise(0) }, 10)).toBe(0);
});

test('a failure is told in few words', () => {
  expect(describeError({ status: 500, data: { errorCode: 'INVALID_REQUEST' } })).toBe('500 INVALID_REQUEST');
  expect(describeError(new Error('x'.repeat(200)))).toHaveLength(100);
  // With no known field to tell, an object is written as JSON, and null as its own name.
  expect([describeError({}), describeError(null)]).toEqual(['{}', 'null']);
});
