/*
 * Fetches the rider's favourite drivers and removes one by its id. Both endpoints are injected
 * into the shared `api`, and their answers pass through decoders before a component sees them.
 * `useDriverFavourite` joins the two: a successful removal has the list fetched again, while a
 * failed one is logged and thrown to the caller, with the list left alone.
 */
import type { Value } from '@/api/codec/decoder';
import { answerList } from '@/api/codec/lists';
import { record } from '@/api/codec/record';
import { int, number, text } from '@/api/codec/scalars';
import { decodeAPISuccess } from '@/api/entities/api-success';
import { url } from '@/app/http/address';
import { answer } from '@/app/http/answer';
import { api } from '@/app/http/api';
import { logger } from '@/app/log/logger';
import { dispatch } from '@/app/store/store';

const decodeFavouriteDriverResp = record({
  driverName: text,
  driverPhone: text,
  driverRating: number,
  /** How many riders have marked the driver. */
  favCount: int,
  id: text,
});
/**
 * Derived from the decoder, so a field added to or dropped from the record changes the type along
 * with it.
 */
export type FavouriteDriverResp = Value<typeof decodeFavouriteDriverResp>;
const decodeFavouriteDriverRespArray = answerList('favouriteDriverResp', decodeFavouriteDriverResp);

const favouriteDriverApi = api.injectEndpoints({
  endpoints: builder => ({
    driverFavoritesGet: builder.query({
      // There is no argument, so the hook and the prefetch below both pass `undefined`. They have
      // to agree, as the cache entry is found by the argument.
      query: (_: void) => '/driver/favorites?',
      transformResponse: answer(decodeFavouriteDriverRespArray),
    }),
    favoritesDriverIdRemovePost: builder.mutation({
      query: ({ driverId }: { driverId: string }) => ({
        url: url`/favorites/${driverId}/remove?`,
        method: 'POST',
      }),
      transformResponse: answer(decodeAPISuccess),
    }),
  }),
});

export const { useDriverFavoritesGetQuery } = favouriteDriverApi;
const { useFavoritesDriverIdRemovePostMutation } = favouriteDriverApi;

/**
 * The drivers that the rider marked at a rating. They are fetched each time the tab shows,
 * since a rating may have added one.
 */
export function useDriverFavourite() {
  const {
    data: favoriteDrivers,
    error,
    isLoading,
    isFetching,
    refetch,
  } = useDriverFavoritesGetQuery(undefined, { refetchOnMountOrArgChange: true });
  // `isDeleting` covers the removal request alone; the fetch that follows it shows up as
  // `isFetching`.
  const [remove, { isLoading: isDeleting }] = useFavoritesDriverIdRemovePostMutation();

  const deleteDriver = async (driverId: string) => {
    // The trigger resolves with either data or an error and doesn't reject by itself, so the error
    // has to be looked for.
    const removal = await remove({ driverId });
    if (removal.error) {
      logger.error('Failed to delete the driver:', removal.error);
      throw removal.error;
    }
    // Not the hook's own `refetch`, which throws once the tab is gone.
    dispatch(favouriteDriverApi.util.prefetch('driverFavoritesGet', undefined, { force: true }));
  };
  return { favoriteDrivers, error, isLoading, isFetching, isDeleting, deleteDriver, refetch };
}
