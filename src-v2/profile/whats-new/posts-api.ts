/*
 * Adds a query for the package's media items to the app's shared `api`.
 */
import { getMediaItems, type MediaItem } from '@glimra';
import { api } from '@/app/http/api';

export const { useGetPostsQuery } = api.injectEndpoints({
  endpoints: build => ({
    getPosts: build.query<MediaItem[], void>({
      // A `queryFn` must resolve to `data` or `error`, so a rejection is turned into an error
      // object with a plain string.
      queryFn: () =>
        getMediaItems().then(
          data => ({ data }),
          failure => ({ error: { status: 'CUSTOM_ERROR' as const, error: String(failure) } }),
        ),
    }),
  }),
});
