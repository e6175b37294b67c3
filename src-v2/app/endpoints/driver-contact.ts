import { url } from '@/app/http/address';
import { api } from '@/app/http/api';
import { jsonOrText } from '@/app/http/json-or-text';

function callToken(answer: unknown): string {
  if (typeof answer === 'string' || typeof answer === 'number') return String(answer);
  throw new Error('The answer holds no call token');
}

export const driverContactApi = api.injectEndpoints({
  endpoints: build => ({
    /** The access token of the calling service, with which the app can call the driver. */
    callTwillioAccessTokenGet: build.query<string, { bapRideId: string }>({
      query: ({ bapRideId }) => ({
        url: url`/call/twillio/accessToken?bapRideId=${bapRideId}&user=CUSTOMER&deviceType=ANDROID&`,
        method: 'GET',
        responseHandler: jsonOrText,
      }),
      transformResponse: callToken,
    }),

    /** The driver's picture, a JPEG in base64. */
    rideDriverPhotoMediaGet: build.query<string, { filePath: string }>({
      query: ({ filePath }) => ({
        url: url`/ride/driver/photo/media?filePath=${filePath}&`,
        method: 'GET',
        responseHandler: jsonOrText,
      }),
    }),
  }),
});

export const { useRideDriverPhotoMediaGetQuery } = driverContactApi;
