import { decodeAPISuccess } from '@/api/entities/api-success';
import { answer } from '@/app/http/answer';
import { api } from '@/app/http/api';

interface ChatPush {
  title: string;
  body: string;
  channelId: string;
  /** Who gets it. */
  chatPersonId: string;
  showNotification: boolean;
  source: 'USER' | 'TRUSTED_CONTACT';
}

export const chatApi = api.injectEndpoints({
  endpoints: build => ({
    triggerFCMMessagePost: build.mutation<unknown, ChatPush>({
      query: body => ({ url: '/triggerFCM/message', method: 'POST', body }),
      // Without it nobody learns of a message, which may ask for help.
      extraOptions: { retryTransient: true, maxRetries: 2 },
      transformResponse: answer(decodeAPISuccess),
    }),
    /** Lets contacts follow the ride that is running. */
    shareRidePost: build.mutation<unknown, { emergencyContactNumbers: string[] }>({
      query: body => ({ url: '/share/ride?', method: 'POST', body }),
      transformResponse: answer(decodeAPISuccess),
    }),
  }),
});
