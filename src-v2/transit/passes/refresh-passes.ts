import { quietly } from '@/app/async/quietly';
import { answerOf } from '@/app/http/answer-of';
import { type AppState, dispatch, store } from '@/app/store/store';
import { selectLanguage } from '@/i18n/effective-language';
import { languageToCode } from '@/i18n/languages';
import { getUTSDeviceId } from '../endpoints/uts-device';
import { passApi } from './pass-endpoints';

export const selectLanguageCode = (state: AppState) => languageToCode(selectLanguage(state));

/** The request for the rider's passes. All callers use this one, so that they share its answer. */
export const heldPassesRequest = (imeiNumber: string | undefined, language: string) =>
  ({ limit: 10, status: 'Active', imeiNumber, language }) as const;

/** Fetches the rider's passes for all that show or sell them, and fails when they don't come. */
export async function fetchPasses(ifOlderThanS = 0) {
  const imeiNumber = await getUTSDeviceId();
  if (!imeiNumber) return undefined;
  const request = heldPassesRequest(imeiNumber, selectLanguageCode(store.getState()));
  const { multimodalPassListGet } = passApi.endpoints;
  return answerOf(dispatch(multimodalPassListGet.initiate(request, { forceRefetch: ifOlderThanS })));
}
const fetchQuietly = (ifOlderThanS: number) =>
  quietly('The passes were not loaded:', () => fetchPasses(ifOlderThanS));

/** The same, but gives nothing when they didn't come. */
export const refreshPasses = () => fetchQuietly(0);

/** Here passes that came within the last minute count. */
export const recentPasses = () => fetchQuietly(60);
