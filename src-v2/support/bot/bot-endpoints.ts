import { url } from '@/app/http/address';
import { api } from '@/app/http/api';
import { decodeTovikTurn, type TovikReply, type TovikTurn } from './turn';

interface TovikStart {
  context: { ride_id?: string; language: string; sos_clicked: boolean };
}

/**
 * The beginning of a conversation, an answer to a turn, or, with the id alone, the
 * wish to know how far the bot is.
 */
export type TovikRequest = TovikStart | TovikReply | { conversationId: string };

export const botApi = api.injectEndpoints({
  endpoints: build => ({
    supportBotConversationPost: build.mutation<TovikTurn, TovikRequest>({
      query: body => ({ url: '/support/bot/conversation', method: 'POST', body }),
      transformResponse: decodeTovikTurn,
    }),
    supportBotConversationConversationIdEndPost: build.mutation<unknown, { conversationId: string }>({
      query: ({ conversationId }) => ({
        url: url`/support/bot/conversation/${conversationId}/end`,
        method: 'POST',
      }),
    }),
  }),
});
