import { api } from '@/app/http/api';

export const assetManifestApi = api.injectEndpoints({
  endpoints: build => ({
    /**
     * Which assets the backend knows, by kind. The answer is not decoded: whoever reads it has to check it.
     */
    assetManifestGet: build.query<unknown, { assetTypes: readonly string[] }>({
      query: ({ assetTypes }) => ({
        url: `/assetManifest?assetTypes=${encodeURIComponent(JSON.stringify(assetTypes))}`,
        method: 'GET',
      }),
      providesTags: ['AssetManifest'],
      keepUnusedDataFor: 0,
    }),
  }),
});

export const { useAssetManifestGetQuery, useLazyAssetManifestGetQuery } = assetManifestApi;
