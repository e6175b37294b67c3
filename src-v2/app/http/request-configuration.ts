import type { AppState } from '../store/store';

/** What calls need of the configuration. `config` sets it on loading, since `app` can't import `config`. */
export const requestConfiguration = {
  version: (_state: AppState): string => '',
  packageId: (_state: AppState): string => '',
  timeoutMs: (_state: AppState): unknown => undefined,
};
