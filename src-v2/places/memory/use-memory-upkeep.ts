/*
 * Three independent effects look after the memory of the signed-in rider, each guarded by a marker
 * kept in that memory: the last reset key and the times of the two imports. A change of marker,
 * token or setting runs the matching effect again, and it returns early if there is nothing left
 * to do.
 */
import { useEffect } from 'react';
import { selectToken } from '@/app/rider/auth-slice';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import { selectAppConfig } from '@/config/selectors';
import { fetchRecents } from './legacy-recents';
import { selectLocationMemory } from './memory-selectors';
import { locationMemoryActions } from './memory-slice';
import { importPastRides } from './past-rides';
import { locationToPlaceInput } from './place-record';

/** Empties the memory when the edition asks for it, and fills a new one from what was known before. */
export function useMemoryUpkeep() {
  const id = useAppSelector(selectToken);
  const { enabled, resetLocationMemoryCacheKey: key } =
    useAppSelector(selectAppConfig).flowConfig.locationMemoryConfig;
  const { lastResetKey, recentsImportedAt, ridesImportedAt } = useAppSelector(selectLocationMemory);

  useEffect(() => {
    if (id && key && key !== lastResetKey) {
      dispatch(locationMemoryActions.resetLocationMemory({ id, payload: { key } }));
    }
  }, [id, key, lastResetKey]);

  useEffect(() => {
    if (!id || recentsImportedAt) return;
    // A missing list counts as an empty one, and places that cannot be converted are left out.
    const places = (fetchRecents() ?? []).flatMap(place => locationToPlaceInput(place) ?? []);
    const payload = { places, now: new Date().toISOString() };
    dispatch(locationMemoryActions.importLegacyRecents({ id, payload }));
  }, [id, recentsImportedAt]);

  useEffect(() => {
    // Only this effect asks whether the memory is enabled; the reset and the import of recents go
    // ahead without it. Nothing waits for the promise.
    if (enabled && id && !ridesImportedAt) void importPastRides();
  }, [enabled, id, ridesImportedAt]);
}
