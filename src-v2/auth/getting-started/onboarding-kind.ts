import type { AppState } from '@/app/store/store';
import { configManager } from '@/config/remote/config-manager';
import { defaultAppBasedOnboarding } from '@/config/remote-defaults/screens/onboarding';

/** How onboarding begins in the running edition: with single steps, with the transit video, or plain. */
export const selectOnboardingKind = ({ session: { appName } }: AppState) =>
  configManager.getAppBasedConfig('app_based_onboarding', appName) ?? defaultAppBasedOnboarding[appName];
