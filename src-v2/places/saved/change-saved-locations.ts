import type { SavedReqLocationAPIEntity } from '@/api/entities/places/saved-places';
import { handleApiCallWithOfflineFallback } from '@/app/http/connection/offline-fallback';
import {
  dropPendingRequests,
  settlePendingRequest,
  storePendingRequest,
} from '@/app/http/connection/pending-requests';
import { logger } from '@/app/log/logger';
import { selectSavedLocations } from '@/app/rider/user-selectors';
import { watchRider } from '@/app/rider/watch-rider';
import { dispatch, store } from '@/app/store/store';
import { savedLocationListApi } from './saved-place-endpoints';
import { refetchSavedLocations, storeSavedLocations } from './use-saved-locations';

type SavedPlace = SavedReqLocationAPIEntity;

const { savedLocationPost, savedLocationTagDelete } = savedLocationListApi.endpoints;

/** Saves a place. Without an answer the backend's list tells whether it is there. */
async function post(body: SavedPlace): Promise<{ isSaved: boolean; list?: SavedPlace[] }> {
  if ((await dispatch(savedLocationPost.initiate({ body }))).data) return { isSaved: true };
  const list = await refetchSavedLocations();
  const isThere = ({ tag, lat, lon }: SavedPlace) => tag === body.tag && lat === body.lat && lon === body.lon;
  return { isSaved: !!list?.some(isThere), list };
}
/** Deletes a place, and asks the list in the same way. */
async function remove(tag: string): Promise<boolean> {
  if ((await dispatch(savedLocationTagDelete.initiate({ tag }))).data) return true;
  const list = await refetchSavedLocations();
  return !!list && !list.some(place => place.tag === tag);
}

const known = () => selectSavedLocations(store.getState()) ?? [];

function failure(label: string, message: string) {
  const error = new Error(message);
  logger.error(label, error);
  return error;
}

/** An old record that still waits to be put back would undo a change. */
const dropWaiting = (...tags: (string | undefined)[]) =>
  dropPendingRequests('savedLocationPost', waiting =>
    tags.includes((waiting as { body: SavedPlace }).body.tag),
  );

/** Shows a change that the backend took, also when its list can't be fetched just now. */
async function showChange(isSameRider: () => boolean, tag: string, added?: SavedPlace) {
  const isChanged = (place: SavedPlace) => place.tag === tag || place.tag === added?.tag;
  dropWaiting(tag, added?.tag);
  if ((await refetchSavedLocations()) || !isSameRider()) return;
  storeSavedLocations([...known().filter(place => !isChanged(place)), ...(added ? [added] : [])]);
}

/** Posts a deleted place again. Without a connection the call waits, also over a restart. */
async function putBack(old: SavedPlace) {
  storeSavedLocations([...known().filter(({ tag }) => tag !== old.tag), old]);
  await handleApiCallWithOfflineFallback({
    endpoint: 'savedLocationPost',
    mutationConfig: { body: old },
    onSuccess: () => void refetchSavedLocations(),
    onFailure: () => void refetchSavedLocations(),
  });
}

export async function saveLocation(body: SavedPlace) {
  const isSameRider = watchRider();
  if (!(await post(body)).isSaved) throw failure('Error saving location:', 'Failed to save location');
  await showChange(isSameRider, body.tag, body);
}

export async function deleteLocation(tag: string) {
  const isSameRider = watchRider();
  if (!(await remove(tag))) throw failure('Error deleting location:', 'Failed to delete location');
  await showChange(isSameRider, tag);
}

/**
 * The backend has no call to change a place: it is deleted and posted. When the post
 * fails, the old one is put back.
 */
export async function updateLocation(tag: string, body: SavedPlace) {
  const isSameRider = watchRider();
  const old = known().find(place => place.tag === tag);
  // It would be sent as soon as the first of the two calls gets through. Should they
  // fail, the old place waits anew.
  dropWaiting(tag);
  // Should the app be closed between the two calls, the place is saved at the next start.
  const waiting = storePendingRequest({ endpoint: 'savedLocationPost', mutationConfig: { body } }, {});
  const isOldGone = await remove(tag);
  const { isSaved, list } = await post(body);
  settlePendingRequest(waiting, { answer: undefined });

  if (!isSaved) {
    if (old && isSameRider() && !list?.some(place => place.tag === tag)) await putBack(old);
    throw failure('Error updating location:', 'Failed to update location');
  }
  // Else a renamed place would be listed under both names.
  if (!isOldGone && tag !== body.tag) await remove(tag);
  await showChange(isSameRider, tag, body);
}
