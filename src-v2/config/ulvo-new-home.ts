import { defaultAppConfigs } from './editions/app-config';
import { ulvoConfig } from './editions/ulvo';

/**
 * Whether the home tab shows the home for public transport, so that rides are put together on screens above
 * it. Only the built-in record decides, because a remote value could not add those screens.
 */
export function shouldUseUlvoNewHome(appName?: string | null): boolean {
  if (appName?.toLowerCase() !== 'ulvo') return false;
  const { enableNewHomeScreenForUlvo } = ulvoConfig.default.flowConfig ?? {};
  return enableNewHomeScreenForUlvo ?? defaultAppConfigs.flowConfig.enableNewHomeScreenForUlvo;
}
