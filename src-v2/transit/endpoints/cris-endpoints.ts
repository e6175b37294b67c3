import { api } from '@/app/http/api';

type Acknowledgement = { result?: string } | null;

export interface CrisSdkData {
  /** 0 on success. */
  respCode?: number;
  respMessage?: string;
  sdkData?: string;
}

/** The backend's proxy to the railway. Its answers are used without a decoder. */
export const crisApi = api.injectEndpoints({
  endpoints: build => ({
    crisGetSDKDataPost: build.mutation<CrisSdkData, { deviceID: string; mobileNo: string }>({
      query: body => ({ url: '/cris/getSDKData', method: 'POST', body }),
    }),
    /** A mutation, because each call sends a code. */
    crisTriggerOtpGeneration: build.mutation<Acknowledgement, void>({
      query: () => ({ url: '/cris/otp/generation', method: 'GET' }),
    }),
    crisChangeDevicePost: build.mutation<Acknowledgement, { otp: string }>({
      query: body => ({ url: '/cris/change/device', method: 'POST', body }),
    }),
  }),
});

export const { useCrisChangeDevicePostMutation } = crisApi;
