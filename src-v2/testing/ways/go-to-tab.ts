interface Hand<Target extends { name: string }> {
  /** All that can be pressed now. May wait for something that is there. */
  look(isThere: (target: Target) => boolean): Promise<readonly Target[]>;
  press(target: Target): Promise<unknown>;
  back(): Promise<unknown>;
}

/** There are fewer, but a booking without an answer keeps its rider for half a minute. */
const MOST_SCREENS = 45;
/**
 * Who leaves an unpaid deposit pays later, and who leaves a payment that is being checked doesn't wait for
 * it. In tests, sheets don't hear "back", so who is asked about an earlier ride keeps it.
 */
const LEAVES = /^(deposit-later|payment-cancel-yes|keep-ride) /;

/**
 * Goes back until nothing covers the tab. Some questions can't be closed, only answered: where
 * "back" changes nothing and there is one thing to press besides a message, it is pressed. The search for a
 * driver lies in the home tab, and shows no tabs.
 */
export async function goToTab<Target extends { name: string }>(tab: string, hand: Hand<Target>) {
  const isTab = ({ name }: Target) => name.startsWith(`tab-${tab} `);
  const isSearch = ({ name }: Target) => tab === 'HomeTab' && name.startsWith('cancel-search ');
  let question: string | undefined;
  for (let screens = 0; screens < MOST_SCREENS; screens++) {
    const targets = await hand.look(target => isTab(target) || isSearch(target));
    const target = targets.find(isTab);
    if (target) return hand.press(target);
    if (targets.some(isSearch)) return;
    const leaving = targets.find(({ name }) => LEAVES.test(name));
    const [only, ...others] = targets.filter(({ name }) => !name.startsWith('toast-button '));
    const answer = leaving ?? (others.length === 0 && only?.name === question ? only : undefined);
    await (answer ? hand.press(answer) : hand.back());
    question = others.length === 0 ? only?.name : undefined;
  }
  throw new Error(`There is no way to the tab ${tab}`);
}
