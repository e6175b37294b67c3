import { answerOf } from '@/app/http/answer-of';
import { watchRider } from '@/app/rider/watch-rider';
import { dispatch } from '@/app/store/store';
import { reportFailure } from '@/auth/save-failure';
import { type Categories, normalizeNotificationCategories } from './categories';
import { keepCategories, notificationPreferenceApi } from './notification-preference-api';

const { getRiderNotificationPreference, updateNotificationPreference } = notificationPreferenceApi.endpoints;

const readSaved = (forceRefetch: boolean) =>
  answerOf(dispatch(getRiderNotificationPreference.initiate(undefined, { forceRefetch })));

async function save(change: (saved: Categories) => Categories, isSameRider: () => boolean) {
  try {
    const wanted = change(await readSaved(false));
    if (!isSameRider()) return;
    await dispatch(updateNotificationPreference.initiate(wanted)).unwrap();
    const saved = normalizeNotificationCategories(wanted);
    dispatch(
      notificationPreferenceApi.util.updateQueryData(
        'getRiderNotificationPreference',
        undefined,
        () => saved,
      ),
    );
    keepCategories(saved);
  } catch (error) {
    if (!isSameRider()) return;
    reportFailure('Error saving notification preference: ', error);
    // Reads the categories again, since the backend may have saved them although its answer got lost.
    await readSaved(true).catch(() => undefined);
  }
}

let lastSave = Promise.resolve();

/**
 * Saves run one after the other: each sends the whole list, and starts from what the one before it has
 * saved.
 */
export function saveCategories(change: (saved: Categories) => Categories) {
  const isSameRider = watchRider();
  lastSave = lastSave.then(() => save(change, isSameRider));
  return lastSave;
}
