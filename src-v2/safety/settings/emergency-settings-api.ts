import { decodeAPISuccess } from '@/api/entities/api-success';
import { decodeEmergencySettingsRes, type EmergencySettingsRes } from '@/api/entities/rider/safety';
import { answer } from '@/app/http/answer';
import { api } from '@/app/http/api';
import { selectToken } from '@/app/rider/auth-slice';
import { userActions } from '@/app/rider/user-slice';
import { store } from '@/app/store/store';

export const emergencySettingsApi = api.injectEndpoints({
  endpoints: build => ({
    profileGetEmergencySettingsGet: build.query({
      query: (_: object) => '/profile/getEmergencySettings?',
      transformResponse: answer(decodeEmergencySettingsRes),
      async onQueryStarted(_, { dispatch, queryFulfilled }) {
        const id = selectToken(store.getState());
        const settings = (await queryFulfilled.catch(() => undefined))?.data;
        if (settings)
          dispatch(userActions.setEmergencyContacts({ id, payload: settings.defaultEmergencyNumbers }));
      },
    }),
    profileUpdateEmergencySettingsPut: build.mutation({
      query: ({ body }: { body: Partial<EmergencySettingsRes> }) => ({
        url: '/profile/updateEmergencySettings?',
        method: 'PUT',
        body,
      }),
      transformResponse: answer(decodeAPISuccess),
    }),
  }),
});

export const { useProfileGetEmergencySettingsGetQuery, useProfileUpdateEmergencySettingsPutMutation } =
  emergencySettingsApi;
