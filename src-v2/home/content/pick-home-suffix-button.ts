/** The buttons that can stand at the end of the home screen's header. */
const DEFAULT_HOME_SUFFIX_BUTTON_PRIORITY = [
  'referralCode',
  'claimCashback',
  'addTrustedContacts',
  'takeRideAndEarn',
  'collectReferralEarnings',
  'referAndEarn',
] as const;
export type HomeSuffixButton = (typeof DEFAULT_HOME_SUFFIX_BUTTON_PRIORITY)[number];

/** The first button that is available: those that the edition names in its order, then the others. */
export function pickHomeSuffixButton(
  order: readonly string[] | undefined,
  available: Partial<Record<HomeSuffixButton, boolean>>,
): HomeSuffixButton | undefined {
  const known = DEFAULT_HOME_SUFFIX_BUTTON_PRIORITY;
  const named = (order ?? []).flatMap(id => known.find(button => button === id) ?? []);
  return [...named, ...known].find(button => available[button]);
}
