import { useEffect, useState } from 'react';
import { quietly } from '@/app/async/quietly';
import { useAppSelector } from '@/app/store/hooks';
import { selectNewFeatureFlags } from '@/config/selectors';
import { getUTSDeviceId } from '../endpoints/uts-device';
import {
  getCachedAvailablePasses,
  isAvailablePassesCacheValid,
  isCachedPassesValid,
  saveAvailablePassesToCache,
  useStoredPasses,
} from './pass-cache';
import { useMultimodalPassAvailablePassesGetQuery, useMultimodalPassListGetQuery } from './pass-endpoints';
import { heldPassesRequest, selectLanguageCode } from './refresh-passes';

/** The passes on sale, in the rider's language: the stored list at once, then the backend's. */
export function useCachedAvailablePasses() {
  const language = useAppSelector(selectLanguageCode);
  const { availablePassesCacheExpiryDays } = useAppSelector(selectNewFeatureFlags);
  const { currentData, isFetching, isError, refetch } = useMultimodalPassAvailablePassesGetQuery({
    language,
  });
  useEffect(() => {
    if (currentData && !isFetching && !isError) saveAvailablePassesToCache(currentData, language);
  }, [currentData, isFetching, isError, language]);

  const fresh = isError ? undefined : currentData;
  const entry = fresh ? undefined : getCachedAvailablePasses(language);
  const isUsable = isError || isAvailablePassesCacheValid(entry, availablePassesCacheExpiryDays);
  const data = fresh ?? (isUsable ? entry?.data : undefined) ?? currentData;
  return {
    data,
    isFetching,
    refetch,
    isLoading: !data && !isError,
    isError: isError && !data,
    isCachedData: !!data && data !== fresh,
  };
}

/** The id to which passes are bound. Nothing until it is read, and empty where the device has none. */
function useDeviceId() {
  const [deviceId, setDeviceId] = useState<string>();
  useEffect(() => void getUTSDeviceId().then(setDeviceId), []);
  return deviceId;
}

/**
 * The rider's passes as the device has them. Each answer of the backend is
 * stored first, so all screens agree.
 */
export function useCachedPurchasedPasses(enabled = true) {
  const language = useAppSelector(selectLanguageCode);
  const imeiNumber = useDeviceId();
  const skip = !enabled || !imeiNumber;
  const query = useMultimodalPassListGetQuery(heldPassesRequest(imeiNumber, language), {
    skip,
    refetchOnMountOrArgChange: true,
  });
  const entry = useStoredPasses();

  const isError = query.isError || imeiNumber === '';
  const isFresh = !!query.currentData && !isError;
  const data = isFresh || isError || isCachedPassesValid(entry) ? entry?.data : undefined;
  return {
    data,
    isFetching: query.isFetching,
    isLoading: !data && !isError,
    isError: isError && !data,
    isCachedData: !!data && !isFresh,
    /** Gives the fresh list, or nothing when it didn't come. It never rejects. */
    refetch: async () =>
      skip ? undefined : quietly('The passes were not loaded:', () => query.refetch().unwrap()),
  };
}

export type PurchasedPasses = ReturnType<typeof useCachedPurchasedPasses>;
