/*
 * Makes the network calls of a bot conversation and carries out the effects of its turns. An
 * answer goes to the core as a botAnswered event, and an askBotAgain effect passed to run leads to
 * the next request after a wait. All of this shares one timer, which both a new request and close
 * clear.
 */
import { quietly } from '@/app/async/quietly';
import { dispatch, store } from '@/app/store/store';
import { showToast } from '@/design/toast/show-toast';
import { tellFailure } from '@/design/toast/tell-failure';
import type { ChatCore } from '../chat/chat-core';
import { selectSupportLanguage } from '../issues/issue-language';
import type { IssueChatParams } from '../open-help';
import { botApi, type TovikRequest } from './bot-endpoints';
import type { BotEffect } from './bot-step';

const { endpoints } = botApi;

/** The calls of a conversation with the support bot. */
export function createBotTalk(core: ChatCore, { rideId, sosClicked }: IssueChatParams) {
  let timer: ReturnType<typeof setTimeout> | undefined;

  const ask = (body: TovikRequest) =>
    core.attempt(async () => {
      // A new request takes the place of a waiting poll. Without this, a reply sent during the
      // wait would be followed by that poll as well.
      clearTimeout(timer);
      // A failed call rejects at unwrap, so no botAnswered is sent for it.
      const turn = await dispatch(endpoints.supportBotConversationPost.initiate(body)).unwrap();
      core.send({ type: 'botAnswered', turn });
    });

  const end = (conversationId: string) =>
    void quietly('The bot was not told that the conversation is over:', () =>
      dispatch(endpoints.supportBotConversationConversationIdEndPost.initiate({ conversationId })).unwrap(),
    );

  return {
    ask,
    start: () =>
      ask({
        context: {
          ride_id: rideId,
          language: selectSupportLanguage(store.getState()),
          sos_clicked: sosClicked === true,
        },
      }),
    // The type leaves out reportBot, so the caller has to handle that effect itself.
    run(effect: Exclude<BotEffect, { do: 'reportBot' }>) {
      if (effect.do === 'endBot') end(effect.conversationId);
      else if (effect.do === 'askBotAgain')
        timer = setTimeout(() => void ask({ conversationId: effect.conversationId }), effect.afterMs);
      else if (effect.message) showToast({ text: effect.message }, { tone: 'danger' });
      else tellFailure('Somethingwentwrong');
    },
    /** Ends the conversation with the bot when the rider leaves the chat. */
    close() {
      clearTimeout(timer);
      // Read on leaving, not on creation. botTurn clears the id once a conversation is over, so
      // one that has already ended is not ended again here.
      const { openConversationId } = core.get().conversation.bot;
      if (openConversationId) end(openConversationId);
    },
  };
}
