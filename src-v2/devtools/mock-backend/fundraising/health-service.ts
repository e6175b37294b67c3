/*
 * Plays a separate health service that lists goals to give to and takes the announcement of a tip.
 * A caller first gets a token from `contributorToken`, then sends it as a bearer to the other two
 * routes, which `served` guards. The panel's switches are read at each request, so a change shows
 * in the next answer.
 */
import { mockClock } from '../mock-clock';
import { createRoute, type MockRequest, refused } from '../mock-routes';
import { mockSwitch } from '../panel-controls';

/**
 * In seconds, like `iat` and `exp`: a token lasts 15 minutes of the mock clock.
 */
const TOKEN_LIFETIME_S = 900;
const GOAL_ID = 'goal-insurance-1';
/**
 * In hundredths of a rupee, like the goals' amounts: 1200 is the 12 on the switch's label.
 */
const MAXIMUM = { usual: 5000, lower: 1200 };

export const hasNoGoal = mockSwitch('driverHasNoGoal', 'The driver has no insurance goal');
export const refusesToken = mockSwitch(
  'healthTokenIsRefused',
  'The next contributor token is refused with 401',
);
export const hasLowerMaximum = mockSwitch('contributionsAreSmall', 'Riders may give 12 at most');
export const isDown = mockSwitch('healthServiceIsDown', 'The health service is down');

const rupees = (value: number) => ({ value, currency: 'INR' });
const goal = (id: string, benefitType: string, status: string) => ({
  id,
  status,
  currency: 'INR',
  purpose_details: { benefit_type: benefitType },
  target_amount: rupees(360_000),
  self_accumulated: rupees(121_500),
  sponsor_accumulated: rupees(60_000),
  others_accumulated: rupees(32_000),
  max_contribution_amount: rupees(MAXIMUM.usual),
  contribution_presets: [500, 1000, 2000].map(rupees),
});

/**
 * Parts of a token carry no `=` padding, so it is cut off. `btoa` takes only Latin-1 characters,
 * which limits what claims may hold.
 */
const inBase64 = (claims: object) => btoa(JSON.stringify(claims)).replace(/=+$/, '');

/**
 * Joins header, claims and a fixed third part with dots. This route isn't wrapped in `served`, so
 * it answers even while the service is down.
 */
function contributorToken() {
  const iat = Math.floor(mockClock.now() / 1000);
  const token = [{ alg: 'none' }, { iat, exp: iat + TOKEN_LIFETIME_S }].map(inBase64).join('.');
  return { contributor_token: `${token}.demo`, status: 'ENABLED' };
}

/** The health service answers only those who show its token. */
const served =
  (answer: (request: MockRequest) => unknown) =>
  (request: MockRequest): unknown => {
    // Being down comes first, so a request without a token also gets 503 then, not 401.
    if (isDown.get()) return refused(503, 'UNAVAILABLE', 'The health service is down');
    const hasToken = request.headers.get('Authorization')?.startsWith('Bearer ');
    return hasToken ? answer(request) : refused(401, 'UNAUTHORIZED', 'No contributor token');
  };

/**
 * With the switch on, the insurance entry is `false` and the filter drops it; the school goal
 * stays listed.
 */
const listGoals = () => ({
  data: [
    goal('goal-school-1', 'EDUCATION', 'ACTIVE'),
    !hasNoGoal.get() && goal(GOAL_ID, 'INSURANCE_POLICY', 'ACTIVE'),
  ].filter(Boolean),
});

/**
 * The lower maximum is told only here: the listed goal still says 5000 when this answer says 1200.
 */
function announceTip() {
  if (refusesToken.take()) return refused(401, 'UNAUTHORIZED', 'The contributor token has ended');
  return { id: 'intent-1', max_amount: rupees(hasLowerMaximum.get() ? MAXIMUM.lower : MAXIMUM.usual) };
}

export const healthServiceRoutes = [
  createRoute('POST', '/suvelo/contributorToken', contributorToken),
  createRoute('GET', '/goals/contributable', served(listGoals)),
  createRoute('POST', '/goals/:goalId/contribution/tip/indirect', served(announceTip)),
];
