import { logEvent } from '@/app/analytics/log-event';
import { changeRider } from '@/app/rider/change-rider';
import { gotoStage } from '@/app/session/goto-stage';
import { BottomSheetStage } from '@/app/session/session-enums';
import { store } from '@/app/store/store';
import { selectAppConfig } from '@/config/selectors';

const eventOf = (tab: string) => {
  const { passTabEnabled } = selectAppConfig(store.getState()).uiConfig;
  const events = {
    HomeTab: 'USER_CLICKED_HOME_TAB',
    LiveTab: 'USER_CLICKED_LIVE_TAB',
    TicketsTab: 'USER_CLICKED_TICKET_TAB',
    ServicesTab: passTabEnabled ? 'USER_CLICKED_PASSES_TAB' : 'USER_CLICKED_SERVICES_TAB',
    PassesTab: 'USER_CLICKED_PASSES_TAB',
    SafetyTab: 'USER_CLICKED_SAFETY_TAB',
  } as const;
  return tab in events ? events[tab as keyof typeof events] : undefined;
};

/** What every press of a tab does, before the tab opens. */
export function onTabPress(tab: string) {
  const event = eventOf(tab);
  if (event) logEvent(event);
  const state = store.getState();
  const isHome = tab === 'HomeTab';
  // The home tab may still show the fares of that search when the rider comes back to it.
  if (!isHome && state.session.bottomSheetStage === BottomSheetStage.ChooseRide) return;
  changeRider.setSearchId(null);
  if (isHome) gotoStage(BottomSheetStage.Home, 'tab_home');
}
