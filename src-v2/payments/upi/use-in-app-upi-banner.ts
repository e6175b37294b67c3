/*
 * Supplies the in-app UPI banner with its visibility, its button handlers and its side effects.
 * Visibility combines the caller's permission, the remote configuration, the link status and the
 * cooldown. The effects hook triggers the status lookup that visibility waits for, since the
 * banner cannot show while the status is "unknown".
 */
import { useEffect, useRef, useState } from 'react';
import { logEvent } from '@/app/analytics/log-event';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import type { AppConfig } from '@/config/editions/app-config';
import { selectAppConfig } from '@/config/selectors';
import { isInAppUpiBannerSnoozed } from './banner-cooldown';
import { useResolveUpiLinkStatus, useUpiOnboardingDeepLink } from './upi-link';
import {
  dismissInAppUpiBanner,
  selectInAppUpiBannerDismissedAt,
  selectUpiLinkStatus,
} from './upi-link-slice';

/**
 * LINKED, FAILURE and "unknown" are left out, so the banner stays hidden when the rider is
 * registered and when the status could not be learnt. The wide string type lets includes accept
 * "unknown".
 */
const UNREGISTERED_UPI_STATUSES: readonly string[] = ['FRESH', 'BOUND', 'NOPERMISSION'];

export interface InAppUpiBannerProps {
  /** The screen allows the banner now. */
  isEligible: boolean;
  screen: AppConfig['uiConfig']['inAppUpiBannerScreens'][number];
}

/**
 * The clock is read whenever the selector runs and no timer is set, so a banner whose cooldown
 * runs out returns with the next store change or render.
 */
const useIsInAppUpiBannerVisible = (isEligible: boolean, screen: InAppUpiBannerProps['screen']) =>
  useAppSelector(state => {
    const { enableInAppUpiBanner, inAppUpiBannerScreens, inAppUpiBannerCooldownDays } =
      selectAppConfig(state).uiConfig;
    return (
      isEligible &&
      enableInAppUpiBanner &&
      inAppUpiBannerScreens.includes(screen) &&
      UNREGISTERED_UPI_STATUSES.includes(selectUpiLinkStatus(state)) &&
      !isInAppUpiBannerSnoozed(selectInAppUpiBannerDismissedAt(state), Date.now(), inAppUpiBannerCooldownDays)
    );
  });

/** Has the link status learnt, and reports the first time that the banner is seen. */
export function useInAppUpiBannerEffects({ isEligible, screen }: InAppUpiBannerProps) {
  const isOn = useAppSelector(state => selectAppConfig(state).uiConfig.enableInAppUpiBanner);
  const upiStatus = useAppSelector(selectUpiLinkStatus);
  const resolve = useResolveUpiLinkStatus();
  useEffect(() => {
    // Eligibility plays no part here. After a failed lookup the status is still "unknown" and no
    // dependency has changed, so this effect does not retry in a loop; a fresh mount asks again.
    if (isOn && upiStatus === 'unknown') void resolve();
  }, [isOn, upiStatus, resolve]);

  const isVisible = useIsInAppUpiBannerVisible(isEligible, screen);
  const wasShown = useRef(false);
  useEffect(() => {
    if (!isVisible || wasShown.current) return;
    // Kept in a ref for the life of the mount. Without it, a change from FRESH to BOUND while the
    // banner is visible would report it a second time.
    wasShown.current = true;
    logEvent('ZV_INAPP_UPI_BANNER_SHOWN', { upiStatus, screen });
  }, [isVisible, upiStatus, screen]);
}

export function useInAppUpiBanner({ isEligible, screen }: InAppUpiBannerProps) {
  const register = useUpiOnboardingDeepLink();
  const [isRegistering, setIsRegistering] = useState(false);
  return {
    isVisible: useIsInAppUpiBannerVisible(isEligible, screen),
    isRegistering,
    async onRegisterPress() {
      setIsRegistering(true);
      // Needs no try block, because startUpiOnboarding handles its own errors and the line below
      // is reached either way.
      await register();
      setIsRegistering(false);
    },
    onClosePress: () => void dispatch(dismissInAppUpiBanner(Date.now())),
  };
}
