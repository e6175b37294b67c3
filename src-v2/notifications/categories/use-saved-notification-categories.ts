import { useAppSelector } from '@/app/store/hooks';
import { selectPersistedNotificationCategories } from '../notification-preference-slice';
import { useGetRiderNotificationPreferenceQuery } from './notification-preference-api';

/**
 * The categories that the rider has on: as the backend tells them, or until it
 * answers as they were last known.
 */
export function useSavedNotificationCategories() {
  const query = useGetRiderNotificationPreferenceQuery();
  const persisted = useAppSelector(selectPersistedNotificationCategories);
  return { query, savedEnabledCategories: query.data ?? persisted ?? undefined };
}
