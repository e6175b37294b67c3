import type { AppState } from '../store/store';

/** What calls take from the configuration. It lives on a higher floor, so it puts its readers in here when it loads. */
export const requestConfiguration = {
  version: (_state: AppState): string => '',
  timeoutMs: (_state: AppState): unknown => undefined,
};
