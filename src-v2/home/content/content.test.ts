/*
 * Checks which header button is picked for a given order and availability, and that the home
 * screen's scores add up and reset in the real store.
 */
import { dispatch, store } from '@/app/store/store';
import { pickHomeSuffixButton } from './pick-home-suffix-button';
import {
  increaseScoreBy,
  resetComponentScores,
  selectAllComponentScores,
  selectComponentScore,
} from './scoring-slice';

// The first row shows that an unknown name is skipped and that a named button beats referralCode,
// which leads the default order. The third falls through to the defaults because the named button
// is not available.
it.each([
  [['referAndEarn', 'unknown'], { referAndEarn: true, referralCode: true }, 'referAndEarn'],
  [undefined, { claimCashback: true, referAndEarn: true }, 'claimCashback'],
  [['claimCashback'], { referAndEarn: true }, 'referAndEarn'],
  [['claimCashback'], {}, undefined],
])('of the header’s buttons in the order %j, with %j available, shows %s', (order, available, shown) => {
  expect(pickHomeSuffixButton(order, available)).toBe(shown);
});

it('counts what the rider makes of the home screen', () => {
  dispatch(increaseScoreBy({ component: 'BANNERS', increment: 2 }));
  dispatch(increaseScoreBy({ component: 'BANNERS', increment: 2 }));
  const { scoring } = store.getState();
  expect([selectComponentScore(store.getState(), 'BANNERS'), scoring.lastUpdated.BANNERS > 0]).toEqual([
    4,
    true,
  ]);

  // Seven zeros: the six home modules and LIVE_STATS. A new module id lengthens this list.
  dispatch(resetComponentScores());
  expect(Object.values(selectAllComponentScores(store.getState()))).toEqual([0, 0, 0, 0, 0, 0, 0]);
});
