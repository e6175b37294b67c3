/*
 * Runs `missedUnderWay` against a phone that is no more than a list of screens, each a list of
 * test ids. Opening a tab drops the first screen, so the order of the lists is the order in which
 * the rider gets to them. What the function gives back names what couldn't be found.
 */
import { missedUnderWay, type Seeker } from './find-under-way';

/** A phone with these test ids on its screens. Each way to a tab leads from one to the next. */
function phoneWith(screens: string[][], underWay: object): Seeker {
  const shown = () => screens[0] ?? [];
  return {
    turn: async () => ({ rides: [], isAsking: false, isTravelling: false, ...underWay }),
    shown: async () => shown(),
    sees: async sign => shown().includes(String(sign)),
    press: async () => {},
    type: async () => {},
    slide: async () => {},
    // Which tab is asked for makes no difference. Past the last screen the phone shows nothing.
    openTab: async () => screens.shift(),
  };
}

const rating = ['reviewAndFeedback'];
const home = ['tab-HomeTab', 'active-ride-pill', 'pill-of-first'];

test('an open SOS lies over all else until the rider leaves it, and a rating may cover the rides', async () => {
  const underWay = { sos: 'active', rides: ['first'] };
  const ratingLater = ['at-hand-sos', ...rating];
  const homeLater = ['at-hand-sos', ...home];
  const missed = (...screens: string[][]) => missedUnderWay(phoneWith(screens, underWay));
  expect(await missed(['sos-active'], ratingLater, homeLater)).toEqual([]);
  // The SOS shows at first, but the screen after it lacks "at-hand-sos", so the search ends before
  // any ride is looked for.
  expect(await missed(['sos-active'], rating, home)).toEqual(['the way back to the SOS']);
  expect(await missed(rating, ['sos-active'], homeLater)).toEqual(['the active SOS']);
});

test('a ride isn’t made up for by another one on home or on the trips tab', async () => {
  const screen = [...home, 'schedule_ride_card_press_tomorrow', 'tab-LiveTab', 'ride-screen'];
  // The same screen is there twice because a miss makes the function look again, and each look
  // opens the home tab. With one copy the second look would find an empty phone and miss the first
  // ride too.
  const missed = await missedUnderWay(phoneWith([rating, screen, screen], { rides: ['first', 'second'] }));
  expect(missed).toEqual(['the ride second']);
});
