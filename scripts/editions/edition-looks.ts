/*
 * Gathers for each app name the facts, logo and two colours that a build needs, once, as the
 * module loads: texts and logo from the system config, colours from the resolved theme.
 */
import { appNames } from '@/app/session/app-names';
import { configManager } from '@/config/remote/config-manager';
import { defaultAppConfig } from '@/config/ui-config/raw-config';
import { resolveConfig } from '@/config/ui-config/resolve-config';
import { rolesOf } from '@/design/theme/roles';

/** What a build has to know of each edition, out of the app's own records. */
export const editionLooks = appNames.map(appName => {
  const { textConfig, constants, assets } = configManager.getAppSystemConfig(appName, 'default');
  // Resolved for light mode, so a dark variant has no say here.
  const theme = rolesOf(resolveConfig(defaultAppConfig, 'default', 'light', appName).themeColors);
  return {
    appName,
    facts: { name: textConfig.appReadableName, packageId: textConfig.appId, website: constants.websiteLink },
    logo: assets.appLogoB64,
    colors: { ground: theme.primary, ink: theme.onPrimary },
  };
});
