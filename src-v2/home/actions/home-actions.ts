/*
 * Maps action names that arrive as plain data onto the functions that carry them out. A caller
 * gives a name with its data and source to triggerHomeAction, which looks the name up in the
 * table, hands both values on and logs what the handler throws. The data isn't checked on the way,
 * so a handler relies on the shape that its name implies.
 */
import { logEvent } from '@/app/analytics/log-event';
import { logger } from '@/app/log/logger';
import { selectUserProfile } from '@/app/rider/user-selectors';
import { popTo } from '@/app/routes/navigate';
import { openByName } from '@/app/routes/open-by-name';
import { store } from '@/app/store/store';
import { selectAppConfig } from '@/config/selectors';
import { beginLead } from '@/design/toast/begin-lead';
import { handleInAppDeepLink } from '@/links/in-app-links';
import { shareApp } from '@/links/sharing/share-invite';
import { openOutside } from '@/platform/links/incoming-links';
import { openPartner } from '../partner/open-partner';
import { navigateTo, navigateToScreen } from './open-screen';
import { destination, navigateToStage, showVelkaTransitPopup } from './open-stage';

interface HomeActionPayload {
  actionData?: unknown;
  /** Where the press came from. */
  source?: string;
}
/**
 * The parameter is never so that handlers with different data types fit into one table; the call
 * then needs a cast.
 */
type HomeAction = (data: never, source?: string) => void | Promise<void>;

function shareThisApp() {
  const state = store.getState();
  const { textConfig, flowConfig } = selectAppConfig(state);
  const code = selectUserProfile(state)?.customerReferralCode ?? '';
  void shareApp(state.session.operatingCity, code, textConfig.appReadableName, flowConfig.shareReferralLink);
}

/**
 * What banners, cards and links can make the app do, by the names that configuration and links use. A feature
 * adds the actions of its own here.
 */
const ACTION_HANDLERS: Record<string, HomeAction> = {
  navigateToScreen,
  navigateToStage,
  showVelkaTransitPopup,
  showPremiumShuttlePopup() {
    logEvent('RP_USER_CLICKED_SHUTTLE');
    openByName({
      screen: 'singleModeBookingNavigator',
      params: { screen: 'shuttleDestinationSearch' },
    });
  },
  redbus: openPartner,
  // The lead begins at the press, before the wait for the import, and is handed on to the code
  // that was loaded.
  async openBoating() {
    const lead = beginLead();
    (await import('@/events/screens')).openBoating(lead);
  },
  shareApp: shareThisApp,
  // A link that fails to open is dropped here, so triggerHomeAction neither waits for it nor logs
  // it.
  openLink: (address: string) => void openOutside(address).catch(() => undefined),
  destination,
  navigateTo,
  navigateToHybridFlow: ({ viewParam }: { viewParam: string }) => popTo('baseHybridFlow', { viewParam }),
  openDeepLink: handleInAppDeepLink,
};

/** Runs an action by its name. A name that nobody knows does nothing. */
export async function triggerHomeAction(name: string, { actionData, source }: HomeActionPayload) {
  // Own keys alone count: a name such as toString would otherwise find a function inherited from
  // Object.prototype.
  const action = Object.hasOwn(ACTION_HANDLERS, name) ? ACTION_HANDLERS[name] : undefined;
  try {
    // Without the await, a rejection from an async handler such as openBoating would slip past the
    // catch.
    await action?.(actionData as never, source);
  } catch (error) {
    logger.error(`[useHomeActions] Error executing action ${name}:`, error);
  }
}
