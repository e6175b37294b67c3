/*
 * Connects the icon's menu with the app: one effect hands over translated titles, the other runs
 * the chosen entry by its key in the actions table.
 */
import { useEffect } from 'react';
import { quietly } from '@/app/async/quietly';
import { clearFront } from '@/app/routes/hold-front';
import { openByName } from '@/app/routes/open-by-name';
import { declarationOf } from '@/app/routes/screen-registry';
import { useTranslate } from '@/i18n/translate';
import { hostEvents } from '@/platform/host/host-events';
import { shortcuts } from '@/platform/shortcuts/shortcuts';
import { openHome } from './open-home';
import { shortcutTexts } from './shortcut-texts';
import { handleSearchShortcutAction } from './shortcuts';

const HELP = 'helpAndSupportNavigator';

const actions: Readonly<Record<string, () => void>> = {
  // The search waits for the home screen, whose loading would otherwise clear it.
  bookRide: () => void openHome().then(() => handleSearchShortcutAction('quickAction_bookRide')),
  reportBugs() {
    clearFront();
    openByName({ screen: HELP, params: { screen: 'helpAndSupportScreen' } });
  },
};
const run = ({ type = '' }: { type?: string }) => {
  // Looks at own keys only, so an empty type or an inherited name such as toString does nothing.
  if (Object.hasOwn(actions, type)) actions[type]?.();
};

/** Fills the menu of the app's icon, and does what the rider chooses there. */
export function useQuickActions() {
  const t = useTranslate();
  const [bookRide, reportBugs] = [t(shortcutTexts.ShortcutBookRide), t(shortcutTexts.ShortcutReportBugs)];
  useEffect(() => {
    // Reporting a problem is offered only where its screen is declared.
    const titles = { bookRide, ...(declarationOf(HELP) && { reportBugs }) };
    void quietly('[useQuickActions] The shortcuts were not set:', () => shortcuts.offer(titles));
  }, [bookRide, reportBugs]);

  useEffect(() => {
    // Catches up on an entry chosen before this was mounted.
    run({ type: shortcuts.takePending() });
    return hostEvents.listen('QuickActionTriggered', event => {
      // Drops the waiting copy of the same choice, or the next mount would run it again.
      shortcuts.takePending();
      run(event);
    });
  }, []);
}
