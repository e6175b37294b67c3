/*
 * Loads the rider's emergency settings and contacts, sends changed settings, and spreads what was
 * loaded over the store. A settings read feeds three places: the rider's contacts, the saved
 * settings and the SOS state. Screens read the saved copy through the hook at the end, while the
 * query behind it only keeps that copy fresh. The update writes nothing to the store, so a change
 * shows up there only after another settings read.
 */
import { decodeAPISuccess } from '@/api/entities/api-success';
import {
  decodeEmergencySettingsRes,
  type EmergencySettingsRes,
  type PersonDefaultEmergencyNumberAPIEntity,
} from '@/api/entities/rider/safety';
import {
  decodeGetProfileDefaultEmergencyNumbersResp,
  type GetProfileDefaultEmergencyNumbersResp,
} from '@/api/entities/rider/sos';
import { quietly } from '@/app/async/quietly';
import { useRetryWhile } from '@/app/async/use-retry-while';
import { answer } from '@/app/http/answer';
import { api } from '@/app/http/api';
import { isNetworkError } from '@/app/http/api-error';
import { changeRider } from '@/app/rider/change-rider';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import { sosActions } from '../sos/sos-slice';
import { keepEmergencySettings, selectEmergencySettings } from './saved-settings-slice';
import type { SafetySettingsUpdateReq } from './settings-requests';

/**
 * Both reads hand their contacts over here, so whichever answers last decides the rider's contact
 * list.
 */
const keepContacts = (payload: PersonDefaultEmergencyNumberAPIEntity[]) =>
  changeRider.setEmergencyContacts(payload);

export const emergencySettingsApi = api.injectEndpoints({
  endpoints: build => ({
    profileGetEmergencySettingsGet: build.query<EmergencySettingsRes, object>({
      query: () => '/profile/getEmergencySettings?',
      transformResponse: answer(decodeEmergencySettingsRes),
      extraOptions: { isReadEverywhere: true },
      onQueryStarted: (_, { queryFulfilled }) =>
        quietly('profile/getEmergencySettings api failed', async () => {
          // A failed request rejects at this await, so none of the steps below run and the
          // settings from the last good read stay in place.
          const settings = (await queryFulfilled).data;
          const contacts = settings.defaultEmergencyNumbers;
          keepContacts(contacts);
          dispatch(keepEmergencySettings(settings));
          // The contact with priority 0 becomes the SOS default: with priorities 1, 0, 2 it is the
          // second one. If no contact has priority 0, undefined is dispatched, which replaces the
          // contact set by an earlier read.
          dispatch(sosActions.setDefaultContact(contacts.find(({ priority }) => priority === 0)));
          dispatch(sosActions.setAutoCallDefaultContact(settings.autoCallDefaultContact));
        }),
    }),
    profileDefaultEmergencyNumbersGet: build.query<GetProfileDefaultEmergencyNumbersResp, void>({
      query: () => '/profile/defaultEmergencyNumbers?',
      transformResponse: answer(decodeGetProfileDefaultEmergencyNumbersResp),
      onQueryStarted: (_, { queryFulfilled }) =>
        quietly('profile/defaultEmergencyNumbers api failed', async () => {
          // Passes on the contacts alone. The saved settings and the default SOS contact still
          // hold what the last settings read gave them.
          keepContacts((await queryFulfilled).data.defaultEmergencyNumbers);
        }),
    }),
    profileUpdateEmergencySettingsPut: build.mutation({
      query: ({ body }: { body: SafetySettingsUpdateReq }) => ({
        url: '/profile/updateEmergencySettings?',
        method: 'PUT',
        body,
      }),
      transformResponse: answer(decodeAPISuccess),
    }),
  }),
});

/** @public Each call also has its hook, for the next screen that needs one. */
export const {
  useProfileGetEmergencySettingsGetQuery,
  useProfileDefaultEmergencyNumbersGetQuery,
  useProfileUpdateEmergencySettingsPutMutation,
} = emergencySettingsApi;

/**
 * Asks the server even when an answer is cached, and leaves no subscription behind that would have
 * to be ended. The result reaches the store through onQueryStarted, so a caller needn't use the
 * returned value.
 */
export const refreshEmergencySettings = () =>
  dispatch(
    emergencySettingsApi.endpoints.profileGetEmergencySettingsGet.initiate(
      {},
      { forceRefetch: true, subscribe: false },
    ),
  );

/**
 * The last loaded settings at once, and fresh ones as soon as they come. Nothing until they have loaded once.
 */
export function useEmergencySettings() {
  const { error, refetch } = useProfileGetEmergencySettingsGetQuery({}, { refetchOnMountOrArgChange: true });
  // Taken from the slice and not from the query's data, so settings that were loaded earlier are
  // still returned while a read is running or after it fails. They also keep the retry below from
  // starting.
  const settings = useAppSelector(selectEmergencySettings);
  // Without settings the SOS gestures are off, and an SOS knows no contacts. What got lost comes by itself.
  useRetryWhile(!!error && !isNetworkError(error) && !settings, refetch);
  return settings;
}
