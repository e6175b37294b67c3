import { missedUnderWay, type Seeker } from './find-under-way';

/** A phone with these test ids on its screens. Each way to a tab leads from one to the next. */
function phoneWith(screens: string[][]): Seeker {
  const shown = () => screens[0] ?? [];
  return {
    turn: async () => ({ sos: 'active', rides: 1, isAsking: false, isTravelling: false }),
    shown: async () => shown(),
    sees: async sign => shown().includes(String(sign)),
    press: async () => {},
    type: async () => {},
    slide: async () => {},
    openTab: async () => screens.shift(),
  };
}

const rating = ['reviewAndFeedback'];
const home = ['tab-HomeTab', 'active-ride-pill'];

test('an open SOS lies over all else until the rider leaves it, and a rating may cover the rides', async () => {
  expect(await missedUnderWay(phoneWith([['sos-active'], rating, home]))).toEqual([]);
  expect(await missedUnderWay(phoneWith([rating, ['sos-active'], home]))).toEqual(['the active SOS']);
});
