/*
 * Checks what a rider on board a metro reads on the sheet, with props that come from the real
 * journey rules and aren't written by hand. `rideIn` applies those rules to the given legs, throws
 * unless they lead to the in-transit view, and renders it for the tests to search by text.
 */
import { cleanupAsync, screen } from '@testing-library/react-native/pure';
import { MOCKDATA } from '@/devtools/journey-simulation/use-mock-journey';
import { freshApp } from '@/testing/fresh-app';
import { renderInApp } from '@/testing/render';
import { pass } from '@/testing/time';
import type { LiveJourneyLeg } from '../../journey/live-leg';
import { journeyRules } from '../../live/engine/rules/journey-rules';
import { applyRules } from '../../live/engine/rules/match-rule';
import { InTransitState } from './InTransitState';

/** Shows the sheet of a rider who sits in the first of the legs. */
async function rideIn(...allLegs: LiveJourneyLeg[]) {
  // `as never` gets this partial context past the type checker; a rule that reads a field not
  // given here finds undefined.
  const context = { journeyId: 'j', allLegs, currentLeg: allLegs[0], actions: {} } as never;
  const view = applyRules(journeyRules.LiveJourneyDetail, context);
  if (view?.viewMode !== 'intransit') throw new Error('The rider isn’t on board');
  renderInApp(<InTransitState {...view.inTransitProps} />);
  await pass(500);
}

const metro = MOCKDATA.find(leg => leg.transitMode === 'METRO') as LiveJourneyLeg;
const riding = { ...metro, userState: 'INVEHICLE', vehicleState: 'RIDESTARTED' } as const;

beforeEach(freshApp);
afterEach(cleanupAsync);

// The count is expected at 3 and 2 stops, and gives way to the advice to get off at 1 and 0. An
// undefined `count` means that the line must be absent, since the optional chain then yields
// undefined.
test.each([
  [3, /^Arrives at /, '3 stops away'],
  [2, /is after the next stop$/, '2 stops away'],
  [1, /^Get off at the next stop$/, undefined],
  [0, /^Get off at the next stop$/, undefined],
  [undefined, /^Arrives at /, undefined],
])('with %s stops to go, the rider is told when to get up', async (remainingStops, advice, count) => {
  await rideIn({ ...riding, realTimeInfo: { ...metro.realTimeInfo, remainingStops } });
  expect(screen.queryByText(advice)).not.toBeNull();
  expect(screen.queryByText(/ stops? away$/)?.props.children).toBe(count);
});

test.each([
  ['2', 'Platform 2, towards Challaghatta'],
  [undefined, 'Towards Challaghatta'],
])('who changes lines reads which train to take, on platform %s', async (platform, hint) => {
  const staticInfo = { ...metro.staticInfo, legOrder: '1-2', platform, towardsStation: 'Challaghatta' };
  await rideIn({ ...riding, vehicleState: 'RIDECLOSETODESTINATION' }, { ...metro, staticInfo });
  expect(screen.queryByText(hint)).not.toBeNull();
});
