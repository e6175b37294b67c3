/*
 * Plays `goToTab` through on a pile of screens and counts those left. A press takes the top screen
 * away, and so does "back", unless a name on it ends in "?".
 */
import { goToTab } from './go-to-tab';

/** A phone with these names on its screens, one behind the other. "Back" closes none that has a question. */
async function screensLeft(tab: string, screens: string[][]) {
  await goToTab(tab, {
    look: async () => (screens[0] ?? []).map(name => ({ name })),
    press: async () => screens.shift(),
    back: async () => screens[0]?.some(name => name.endsWith('?')) || screens.shift(),
  });
  return screens.length;
}

const home = ['tab-HomeTab "Home"', 'tab-LiveTab "Trips"'];
const search = ['stage-back "Back"', 'cancel-search "Cancel ride"'];

test('goes back to a tab, answers what can’t be closed, and stays at a search in the home tab', async () => {
  expect(await screensLeft('LiveTab', [['pay'], ['cancel?'], search, home])).toBe(0);
  // The question is pressed away, then the search ends the way: the search and home are left,
  // which makes 2.
  expect(await screensLeft('HomeTab', [['cancel?'], search, home])).toBe(2);
  expect(await screensLeft('HomeTab', [['understood?', 'toast-button "Call"'], home])).toBe(0);
  // With two things to press neither is taken for the answer, so "back" is tried in vain until the
  // limit.
  await expect(screensLeft('HomeTab', [['cancel?', 'retry'], home])).rejects.toThrow('no way');
});
