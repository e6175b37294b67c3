import { isAtTabs } from '@/app/routes/navigate';
import { navigationRef } from '@/app/routes/navigation-ref';
import { BottomSheetStage } from '@/app/session/session-enums';
import { type AppState, store } from '@/app/store/store';

/** No ride is being put together or looked for. */
export const isBetweenSearches = ({ session }: AppState) =>
  session.bottomSheetStage === BottomSheetStage.Home;

function isHome() {
  const state = store.getState();
  return isBetweenSearches(state) && !state.session.paymentSdkActive && isAtTabs();
}

/** Leads the rider elsewhere as soon as that interrupts nothing, such as a purchase. */
export function whenHome(lead: () => void) {
  if (isHome()) return lead();
  const stops: (() => void)[] = [];
  const look = () => {
    if (!isHome()) return;
    for (const stop of stops) stop();
    lead();
  };
  stops.push(store.subscribe(look), navigationRef.addListener('state', look));
}
