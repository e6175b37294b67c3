/*
 * Serves lists of passes to screens from two sources, the stored copy and the backend's answer.
 * Both exported hooks run a query and hand its state, with functions to read, judge and write the
 * stored copy, to one shared hook that picks what to show. Successful answers flow back into
 * storage, so the next start or a failed request can fall back on them. Changes made on the device
 * sit on top until another answer arrives.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import type { PurchasedPassAPIEntity } from '@/api/entities/transit/passes';
import { quietly } from '@/app/async/quietly';
import { selectUserLanguage } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import type { AppState } from '@/app/store/store';
import { selectNewFeatureFlags } from '@/config/selectors';
import { languageToCode } from '@/i18n/languages';
import { getUTSDeviceId } from '../../booking/railway/uts-device';
import {
  type CacheEntry,
  getCachedAvailablePasses,
  getCachedPurchasedPasses,
  isAvailablePassesCacheValid,
  isCachedPassesValid,
  saveAvailablePassesToCache,
  savePurchasedPassesToCache,
} from './pass-cache';
import { useMultimodalPassAvailablePassesGetQuery, useMultimodalPassListGetQuery } from './pass-endpoints';
import { isTouristPass } from './pass-rules';

interface ListQuery<Item> {
  currentData?: Item[];
  isFetching: boolean;
  isError: boolean;
  fulfilledTimeStamp?: number;
}

interface ListCache<Item> {
  /** Names the stored list. A list is never shown under another's name. */
  name: string;
  read(): CacheEntry<Item> | undefined;
  /**
   * Asked only while the backend hasn't failed; after a failure the entry is used without this
   * check.
   */
  isValid(entry: CacheEntry<Item> | undefined): boolean;
  save(items: Item[]): void;
}

/** The stored list at once, then the backend's. When that fails, the stored one of any age. */
function useCachedThenFresh<Item>(
  { currentData, isFetching, isError, fulfilledTimeStamp }: ListQuery<Item>,
  cache: ListCache<Item>,
) {
  // A change made on the device stands until the next answer.
  const [changed, setChanged] = useState<{ data?: Item[]; name: string; over?: number }>();
  // An effect event runs the newest `save`, although the caller builds a new one at each render,
  // so it needn't be a dependency.
  const save = useEffectEvent(cache.save);
  useEffect(() => {
    // During a refetch `currentData` still holds the earlier answer. Saving it then would give an
    // old list a new `savedAt`.
    if (currentData && !isFetching && !isError) save(currentData);
  }, [currentData, isFetching, isError]);

  // With a change made over the answer of time 1000, an answer of time 2000 no longer matches
  // `over`, and the change drops out.
  const own = changed?.name === cache.name && changed.over === fulfilledTimeStamp ? changed.data : undefined;
  const fresh = isError ? undefined : currentData;
  const entry = fresh ? undefined : cache.read();
  // With a limit of 7 days, an 8-day-old list stays hidden while the query loads, but appears once
  // it fails.
  const stored = isError || cache.isValid(entry) ? entry?.data : undefined;
  // After an error `fresh` is empty, so the stored list comes before the last answer still held in
  // memory.
  const data = own ?? fresh ?? stored ?? currentData;
  const setData = (items: Item[] | undefined) =>
    setChanged({ data: items, name: cache.name, over: fulfilledTimeStamp });
  return {
    data,
    isFetching,
    isLoading: !data && !isError,
    isError: isError && !data,
    isCachedData: !!data && data !== fresh,
    setData,
    refreshFromCache: () => setData(cache.read()?.data),
  };
}

const selectLanguageCode = (state: AppState) => languageToCode(selectUserLanguage(state));

/** The passes on sale, in the rider's language. */
export function useCachedAvailablePasses() {
  const language = useAppSelector(selectLanguageCode);
  const { availablePassesCacheExpiryDays } = useAppSelector(selectNewFeatureFlags);
  const query = useMultimodalPassAvailablePassesGetQuery({ language });
  const passes = useCachedThenFresh(query, {
    name: language,
    read: () => getCachedAvailablePasses(language),
    isValid: entry => isAvailablePassesCacheValid(entry, availablePassesCacheExpiryDays),
    save: items => saveAvailablePassesToCache(items, language),
  });
  return { ...passes, refetch: query.refetch };
}

/** The id to which passes are bound. Nothing until it is read, and empty where the device has none. */
function useDeviceId() {
  // `undefined` and the empty text mean different things below: the first still waits, the second
  // counts as a failure.
  const [deviceId, setDeviceId] = useState<string>();
  useEffect(() => void getUTSDeviceId().then(setDeviceId), []);
  return deviceId;
}

const withoutSpentTouristPasses = (passes: PurchasedPassAPIEntity[]) =>
  passes.filter(pass => !(isTouristPass(pass) && pass.status === 'Expired'));

/** The rider's passes. */
export function useCachedPurchasedPasses(enabled = true) {
  const language = useAppSelector(selectLanguageCode);
  const imeiNumber = useDeviceId();
  const skip = !enabled || !imeiNumber;
  // The same arguments as in `heldPassesRequest`, so both use one entry of the query cache. A
  // differing field would split them.
  const query = useMultimodalPassListGetQuery(
    { limit: 10, status: 'Active', imeiNumber, language },
    { skip, refetchOnMountOrArgChange: true },
  );
  // Without a device id the query is skipped and would never fail by itself. Reporting an error
  // ends the loading state and lets the stored list show.
  const passes = useCachedThenFresh(
    { ...query, isError: query.isError || imeiNumber === '' },
    {
      name: 'purchased',
      read: getCachedPurchasedPasses,
      isValid: isCachedPassesValid,
      save: items => savePurchasedPassesToCache(withoutSpentTouristPasses(items)),
    },
  );
  // Filtered here too, since a fresh answer reaches the screen without passing through `save`. A
  // skipped query can't be refetched, hence the check in `refetch`.
  return {
    ...passes,
    data: passes.data && withoutSpentTouristPasses(passes.data),
    /** Gives the fresh list, or nothing when it didn't come. It never rejects. */
    refetch: async () =>
      skip ? undefined : quietly('The passes were not loaded:', () => query.refetch().unwrap()),
  };
}

export type PurchasedPasses = ReturnType<typeof useCachedPurchasedPasses>;
