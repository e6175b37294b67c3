/*
 * Keeps the launcher icon in step with the config, the edition, the rider's tags and the city
 * while a screen is in use. The hook gathers these from the store and hands them to
 * `reconcileAppIcon`, then a toast tells the rider if the icon really changed.
 */
import { useIsFocused } from '@react-navigation/native';
import { useEffect } from 'react';
import { quietly } from '@/app/async/quietly';
import { selectUserProfile } from '@/app/rider/user-selectors';
import { sessionActions } from '@/app/session/session-slice';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import { selectAppConfig, selectAppIconConfig } from '../selectors';
import { buildCustomerTags } from './customer-tags';
import { getCurrentAppIcon, mergeDynamicAppLogoRule, reconcileAppIcon } from './launcher-icon';
import { restorePageIcon } from './page-launcher';

const SUCCESS_GREEN = '#14A255';

async function reconcileAndTell(circumstances: Parameters<typeof reconcileAppIcon>[0]) {
  // Must be read before reconciling, which may already replace the icon.
  const before = await getCurrentAppIcon();
  const decision = await reconcileAppIcon(circumstances);
  // The last check matters where changing the icon may close the app: there the change is only
  // noted for later, the decision is returned all the same, and the launcher still shows the old
  // icon. Without it the toast would announce a change that hasn't happened.
  if (!decision || decision.icon === before || (await getCurrentAppIcon()) === before) return;
  dispatch(
    sessionActions.setToastProps({
      visible: true,
      messageTextKey: 'AppIconUpdated',
      backgroundColor: SUCCESS_GREEN,
      autoDismissAfter: 3000,
    }),
  );
}

/**
 * Sets the right launcher icon whenever the screen that uses this gains focus, or what the icon depends on
 * changes.
 */
export function useAppIconReconcile() {
  const isFocused = useIsFocused();
  const iconConfig = useAppSelector(selectAppIconConfig);
  const editionIcon = useAppSelector(state => selectAppConfig(state).dynamicAppLogo);
  const tags = useAppSelector(state => selectUserProfile(state)?.customerTags);
  const appName = useAppSelector(state => state.session.appName);
  const city = useAppSelector(state => state.session.operatingCity);

  useEffect(() => {
    // Comes before the focus check, so the browser tab gets its icon back even when the screen
    // isn't in front, and again once a changed catalogue brings the picture.
    restorePageIcon();
    if (!isFocused) return;
    // Merged inside the effect, because the merge can build a new object each time; as a
    // dependency it would start the effect on every render.
    const config = mergeDynamicAppLogoRule(iconConfig, editionIcon);
    const customerTags = buildCustomerTags(tags ?? {}) ?? {};
    void quietly('The launcher icon stayed as it was:', () =>
      reconcileAndTell({ config, customerTags, appName, city }),
    );
  }, [isFocused, iconConfig, editionIcon, tags, appName, city]);
}
