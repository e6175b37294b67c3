import { quietly } from '@/app/async/quietly';
import { answerOf } from '@/app/http/answer-of';
import { selectUserLanguage } from '@/app/session/session-selectors';
import { type AppState, dispatch, store } from '@/app/store/store';
import { languageToCode } from '@/i18n/languages';
import { getUTSDeviceId } from '../../booking/railway/uts-device';
import { passApi } from './pass-endpoints';

export const selectLanguageCode = (state: AppState) => languageToCode(selectUserLanguage(state));

/** Whoever asks for the rider's passes asks like this, so that all share one answer. */
export const heldPassesRequest = (imeiNumber: string | undefined, language: string) =>
  ({ limit: 10, status: 'Active', imeiNumber, language }) as const;

/** Fetches the rider's passes for all that show or sell them. Gives nothing when they didn't come. */
export const refreshPasses = () =>
  quietly('The passes were not loaded:', async () => {
    const imeiNumber = await getUTSDeviceId();
    if (!imeiNumber) return undefined;
    const request = heldPassesRequest(imeiNumber, selectLanguageCode(store.getState()));
    const { multimodalPassListGet } = passApi.endpoints;
    return answerOf(dispatch(multimodalPassListGet.initiate(request, { forceRefetch: true })));
  });
