import { createAction } from '@reduxjs/toolkit';
import { createKeyedSlice, type Id, type Records, storing } from '@/app/store/keyed-slice';
import { type AppState, addSlice } from '@/app/store/store';
import { forgetBooking } from '@/booking/store/booking-slice';
import { type ChatKind, CUSTOMER } from '../chat-kinds';
import type { ChatMessageRecord, Messages } from './chat-message';

const SAVED_SESSIONS = 10;

/** Who writes to whom, and where. */
interface ChatAddress {
  kind: ChatKind;
  /** Empty until the chat is started. */
  channelId: string;
  /** The sender tag that this device writes. */
  currentUser: string;
  /** The other rider's person id. A driver has none. */
  partnerId?: string;
  /** The ride of the driver. */
  rideId?: string;
  hasRideStarted?: boolean;
  /** By the backend's clock. What is older was written to or by the driver before, in the same channel. */
  since?: number;
}

export interface ChatSession extends ChatAddress {
  /** What the server holds. */
  messages: Messages;
  /** What the rider has sent and the server hasn't accepted yet. */
  unsent: Messages;
  draft: string;
  /** The listener has failed too often. */
  hasGivenUp: boolean;
}

const blank = (): ChatSession => ({
  kind: 'driver',
  channelId: '',
  currentUser: CUSTOMER,
  messages: {},
  unsent: {},
  draft: '',
  hasGivenUp: false,
});

const put = storing<ChatSession>();

/** The next driver of the same booking has come. They get what is still to be sent. */
export const driverReplaced = createAction<string>('chatSession/driverReplaced');

const chatSessionSlice = createKeyedSlice({
  name: 'chatSession',
  blank,
  changes: {
    addSession(session: ChatSession, address: ChatAddress) {
      if (address.channelId !== session.channelId) session.messages = {};
      Object.assign(session, address);
    },
    addMessages(session, messages: Messages) {
      for (const [id, message] of Object.entries(messages)) {
        if (message.timestamp >= (session.since ?? 0)) session.messages[id] ??= message;
        delete session.unsent[id];
      }
    },
    addUnsent(session, { id, record }: { id: string; record: ChatMessageRecord }) {
      session.unsent[id] = record;
    },
    dropUnsent(session, id: string) {
      delete session.unsent[id];
    },
    /** Returns an unsent message to the text field, before what the rider has typed since. */
    putBack(session, text: string) {
      session.draft = session.draft ? `${text} ${session.draft}` : text;
    },
    setDraft: put('draft'),
    setHasGivenUp: put('hasGivenUp'),
  },
  extraReducers: builder =>
    // The next driver has a channel of their own, and is told nothing that was
    // meant for the one who has left.
    builder
      .addCase(forgetBooking, (sessions, { payload: { id } }) => {
        delete sessions[id ?? ''];
      })
      .addCase(driverReplaced, (sessions, { payload: id }) => {
        const { draft, unsent } = sessions[id] ?? blank();
        sessions[id] = { ...blank(), draft, unsent };
      }),
});

declare module '@/app/store/store' {
  interface AppState {
    chatSession: Records<ChatSession>;
  }
}
// The conversation comes from the server again; what it hasn't got must outlive a restart.
addSlice(chatSessionSlice, {
  saved: {
    version: 1,
    newest: SAVED_SESSIONS,
    fields: ['kind', 'channelId', 'currentUser', 'partnerId', 'rideId', 'since', 'unsent', 'draft'],
    atOnce: ['channelId', 'rideId', 'unsent'],
  },
});

export const chatActions = chatSessionSlice.actions;

const noSession = blank();

export const selectChatSessionWithId = (state: AppState, sessionId: Id): ChatSession =>
  state.chatSession[sessionId ?? ''] ?? noSession;
