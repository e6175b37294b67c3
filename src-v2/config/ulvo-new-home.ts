import { defaultAppConfigs } from './editions/app-config';
import { builtInRecordOf } from './editions/trait-of';

/**
 * Whether the home tab shows the home for public transport, so that rides are put together on screens above
 * it. Only the built-in record decides, because a remote value could not add those screens.
 */
export const shouldUseUlvoNewHome = (appName: string) =>
  builtInRecordOf(appName).flowConfig?.enableNewHomeScreenForUlvo ??
  defaultAppConfigs.flowConfig.enableNewHomeScreenForUlvo;
