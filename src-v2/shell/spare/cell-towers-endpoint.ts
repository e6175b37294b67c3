import { type APISuccess, decodeAPISuccess } from '@/api/entities/api-success';
import { answer } from '@/app/http/answer';
import { api } from '@/app/http/api';

/** The network cells that the phone sees from where the rider is. An unknown position is 0/0. */
export interface CellTowerReport {
  towerInfo: {
    networkType: string;
    cellType: string;
    cellId: string;
    areaCode: string | number;
    /** In dBm. */
    signalStrength: number;
    isRegistered: boolean;
  }[];
  userLat: number;
  userLng: number;
  latLngAccuracy: number;
  timeStamp: string;
}

export const cellTowersApi = api.injectEndpoints({
  endpoints: build => ({
    storeTowerInfoPost: build.mutation<APISuccess, { body: CellTowerReport }>({
      query: ({ body }) => ({ url: '/storeTowerInfo?', method: 'POST', body }),
      transformResponse: answer(decodeAPISuccess),
    }),
  }),
});
