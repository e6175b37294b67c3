/*
 * Looks up by which modes a place is reached from the rider's position and how long that takes.
 * The hook waits until a row has stayed a while, then finds the place's point if needed and asks
 * for transit options. Answers are kept in the global cache by start and item, so a row that
 * returns needs no new calls.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { globalCache } from '@/app/cache/in-memory-cache';
import { answerOf } from '@/app/http/answer-of';
import { latLongOf } from '@/app/session/places';
import { dispatch, store } from '@/app/store/store';
import { formatTimeFromSeconds } from '@/i18n/formats/times';
import { placeApi } from '@/places/place-endpoints';
import { preferenceApi } from '../../endpoints/preference-endpoints';
import type { SearchResultItem } from '../../network/search/result-items';

/** Rows come and go with each letter; only those that stay are worth two calls. */
const STAYING_MS = 600;

type ItemData = Required<Pick<SearchResultItem, 'transitModes' | 'duration'>>;

async function lookUpPoint(placeId: string | undefined) {
  if (!placeId) return undefined;
  const body = { getBy: { tag: 'ByPlaceId', contents: placeId } } as const;
  // `unwrap` throws when the call fails, which the hook's `catch` turns into undefined. With
  // `track: false` RTK Query keeps no record of the mutation in the store.
  const [found] = await dispatch(
    placeApi.endpoints.mapsGetPlaceNamePost.initiate({ body }, { track: false }),
  ).unwrap();
  return found?.location;
}

async function fetchItemData(item: SearchResultItem, itemKey: string): Promise<ItemData | undefined> {
  const { searchedSource, currentLocation } = store.getState().session;
  const sourceLatLong = latLongOf(currentLocation ?? searchedSource);
  // Leaves without caching, so a later try can succeed once a start is known.
  if (!sourceLatLong) return undefined;
  const cacheKey = `searchItem:${sourceLatLong.lat},${sourceLatLong.lon}|${itemKey}`;
  // Asks `has` and doesn't test the value, because undefined is stored when the backend offers no
  // options.
  if (globalCache.has(cacheKey)) return globalCache.get<ItemData>(cacheKey);

  // The extra call is made only for items that came without a point.
  const destLatLong = latLongOf(item.location) ?? (await lookUpPoint(item.placeId));
  if (!destLatLong) return undefined;
  const { initiate } = preferenceApi.endpoints.multimodalTransitOptionsLiteGet;
  const [best] = (await answerOf(dispatch(initiate({ body: { sourceLatLong, destLatLong } })))).options;
  const itemData = best && {
    transitModes: best.travelModes,
    duration: best.duration ? formatTimeFromSeconds(best.duration, true) : item.duration,
  };
  // Reached only after an answer; a failed call throws earlier and is not cached.
  globalCache.set(cacheKey, itemData);
  return itemData;
}

/** By which modes a place is reached, and how long that takes. Undefined without an answer. */
export function useSearchItemData(item: SearchResultItem, itemKey: string) {
  // The key is stored with the answer so that a render can tell whose answer it is.
  const [loaded, setLoaded] = useState<{ itemKey: string; itemData?: ItemData }>();
  // An effect event reads the latest `item` without making it a dependency, which would restart
  // the timer with each new object.
  const load = useEffectEvent(() => fetchItemData(item, itemKey).catch(() => undefined));
  useEffect(() => {
    let isWanted = true;
    const timer = setTimeout(async () => {
      const itemData = await load();
      // `clearTimeout` can't stop a lookup that has already begun, so this flag drops answers for
      // an earlier key or an unmounted row.
      if (isWanted) setLoaded({ itemKey, itemData });
    }, STAYING_MS);
    return () => {
      isWanted = false;
      clearTimeout(timer);
    };
  }, [itemKey]);
  // When the key changes, the old answer is hidden in that same render, before the effect runs. A
  // failed lookup also ends the loading, with no data.
  const isLoading = loaded?.itemKey !== itemKey;
  return { itemData: isLoading ? undefined : loaded?.itemData, isLoading };
}
