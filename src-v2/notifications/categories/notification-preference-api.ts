/*
 * Reads and writes the list of enabled categories at the backend. Each successful read ends in the
 * query cache and is then passed on to the store and the messaging services. A write sends the
 * whole list but passes nothing on by itself: whoever starts it has to update the cache and keep
 * the categories afterwards.
 */
import { decodeAPISuccess } from '@/api/entities/api-success';
import { decodeNotificationPreferenceOnlyResp } from '@/api/entities/rider/notification-preference';
import { ALL_NOTIFICATION_CATEGORIES } from '@/app/analytics/services/category-opt-ins';
import { cleverTapAnalytics } from '@/app/analytics/services/clever-tap';
import { moEngageAnalytics } from '@/app/analytics/services/mo-engage';
import { setCategoryOptIns } from '@/app/content/glimra-person';
import { answer } from '@/app/http/answer';
import { api } from '@/app/http/api';
import { dispatch, store } from '@/app/store/store';
import {
  selectPersistedNotificationCategories,
  setPersistedNotificationCategories,
} from '../notification-preference-slice';
import {
  type Categories,
  dropUnknownNotificationCategories,
  normalizeNotificationCategories,
} from './categories';

/**
 * Stores the categories that the backend holds, and passes them on to the other services that send push
 * messages.
 */
export function keepCategories(enabled: Categories) {
  // The store gets a copy, because the list handed in may be the same array that the query cache
  // holds.
  dispatch(setPersistedNotificationCategories([...enabled]));
  cleverTapAnalytics.setCategoryOptIns(enabled);
  // Not awaited, so this service can't hold up the others.
  void moEngageAnalytics.setCategoryOptIns(enabled);
  setCategoryOptIns(enabled);
}

const decodePreference = answer(decodeNotificationPreferenceOnlyResp);

export const notificationPreferenceApi = api.injectEndpoints({
  endpoints: build => ({
    /**
     * The enabled categories. Where the answer has none that can be read, those that the device knows count,
     * and without these, as for a rider who never chose, all.
     */
    getRiderNotificationPreference: build.query<Categories, void>({
      query: () => '/riderPreference?',
      transformResponse(raw) {
        // Unknown names are taken out before decoding, so that the decoder meets only categories
        // the app knows.
        const { notificationPreference } = decodePreference(dropUnknownNotificationCategories(raw));
        // An empty list from the backend is a choice too and stays empty, as the fallbacks apply
        // only to null and undefined. Normalizing then removes duplicates and sets the display
        // order.
        return normalizeNotificationCategories(
          notificationPreference?.enabledCategories ??
            selectPersistedNotificationCategories(store.getState()) ??
            ALL_NOTIFICATION_CATEGORIES,
        );
      },
      async onQueryStarted(_, { queryFulfilled }) {
        // A failed read ends as undefined and leaves the store and the services as they were. An
        // empty list passes the check below, so switching everything off is passed on as well.
        const enabled = (await queryFulfilled.catch(() => undefined))?.data;
        if (enabled) keepCategories(enabled);
      },
    }),
    updateNotificationPreference: build.mutation({
      // The permission is always sent as granted, so a save should start only once the rider has
      // allowed notifications.
      query: (enabledCategories: Categories) => ({
        url: '/riderPreference?',
        method: 'POST',
        body: {
          preferenceType: 'NOTIFICATION_PREFERENCE',
          notificationPreferenceData: { osPermissionGranted: true, enabledCategories },
        },
      }),
      transformResponse: answer(decodeAPISuccess),
    }),
  }),
});

export const { useGetRiderNotificationPreferenceQuery } = notificationPreferenceApi;
