import type { AppState } from '../store/store';

/**
 * What calls take from the configuration and the languages. Both live on higher floors, so they put their readers
 * in here when they load.
 */
export const requestConfiguration = {
  version: (_state: AppState): string => '',
  timeoutMs: (_state: AppState): unknown => undefined,
  /** The rider's language as a short code ("kn"), for answers that the backend translates. */
  languageCode: (_state: AppState): string | undefined => undefined,
};
