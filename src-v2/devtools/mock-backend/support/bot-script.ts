/*
 * Plays the support bot as a small state machine whose states are the keys of the script. Each
 * request finds its talk or starts one, nextOf chooses the following state, and the answer joins
 * that state's script to the talk's id and turn id. The talks are kept in a stored record, so a
 * conversation survives a reload. Switches in the panel can make an answer fail, keep the bot
 * working or take it away.
 */
import { newId } from '@/platform/ids/new-id';
import { createRoute, type MockRequest, refused } from '../mock-routes';
import { mockSwitch } from '../panel-controls';
import { storedRecord } from '../stored-record';

const botFails = mockSwitch('botFails', 'The bot’s next answer is a failure');
const botNeverStops = mockSwitch('botNeverStops', 'The bot never stops working');
const botIsAway = mockSwitch('botIsAway', 'The bot serves nobody');
export const botSwitches = [botFails, botNeverStops, botIsAway];
export const hasBot = () => !botIsAway.get();

interface Talk {
  id: string;
  /** Where the conversation stands, and how many answers it has had. */
  at: string;
  turns: number;
}
/**
 * Holds one entry for each conversation, with the one used last in front.
 */
const talks = storedRecord<{ list: Talk[] }>('botTalks', { list: [] });

const bot = (text: string) => ({ role: 'assistant', text });
const BACK = { id: 'start', label: 'Back', kind: 'back' };

/** The bot's turns, by the choice that leads to each. */
const script: Readonly<Record<string, object>> = {
  start: {
    status: 'awaiting_reply',
    messages: [bot('Hello! I am your assistant.<br><br>What can I do for you?')],
    options: [
      { id: 'fare', label: 'I paid too much' },
      { id: 'picture', label: 'Something looks wrong in the app' },
      { id: 'thanks', label: 'I only wanted to say thank you' },
    ],
    textAllowed: true,
  },
  fare: {
    status: 'awaiting_reply',
    messages: [bot('Your fare holds a <b>toll of ₹45</b>. Which part is wrong?')],
    fields: [
      {
        type: 'select',
        name: 'part',
        options: [
          { id: 'toll', label: 'The toll' },
          { id: 'distance', label: 'The distance' },
        ],
      },
    ],
    options: [BACK],
    category: 'Fare and payment',
  },
  checking: { status: 'working', messages: [bot('One moment, I check that.')], retryAfterMs: 1000 },
  checked: {
    status: 'handed_off',
    messages: [bot('I have found your ride. My colleagues will look at the fare. What should they know?')],
    label: 'CREATE_TICKET',
    category: 'Fare and payment',
  },
  picture: {
    status: 'awaiting_reply',
    messages: [bot('Can you show me? Please attach a screenshot.')],
    fields: [
      { type: 'attachment', name: 'screenshot', label: 'SCREENSHOT' },
      { type: 'textarea', name: 'free_text' },
    ],
    options: [BACK],
    textAllowed: true,
  },
  seen: {
    status: 'handed_off',
    messages: [bot('Thank you. I pass that on to my colleagues.')],
    label: 'CREATE_TICKET',
    category: 'The app',
  },
  thanks: { status: 'finished', messages: [bot('That makes us happy. Have a good ride!')], label: 'CLOSED' },
};

/**
 * The order of the tests matters. A talk in checking moves on whatever the body holds, so a bare
 * poll is enough; after that a choice outranks the fields. A chosen part leads to checking, a
 * screenshot or a text to seen, and a body with none of these to fare.
 */
function nextOf({ at }: Talk, body: Record<string, unknown>): string {
  const values = (body.values ?? {}) as Record<string, string>;
  if (at === 'checking') return 'checked';
  // Taken as it comes, without a look at the script. For a key that the script lacks, converse
  // answers with the start turn.
  if (typeof body.choice === 'string') return body.choice;
  if (values.part) return 'checking';
  return values.screenshot || values.free_text ? 'seen' : 'fare';
}

/**
 * Changes with each turn that is taken: talk abc gives abc-1 for the greeting and abc-2 after the
 * first reply.
 */
const turnIdOf = ({ id, turns }: Talk) => `${id}-${turns}`;

/** Gives the bot's next turn. An answer to an earlier turn is a repetition and gets the current one again. */
function converse({ body }: MockRequest) {
  const known = talks.get().list.find(({ id }) => id === body.conversationId);
  // Only an id that isn't known is refused. A request without an id begins a new talk.
  if (body.conversationId && !known) return refused(404, 'CONVERSATION_NOT_FOUND', 'It has ended');
  // A request without a turnId isn't seen as a repetition and moves the talk on.
  const isRepeated = !!known && !!body.turnId && body.turnId !== turnIdOf(known);
  // A repeated answer leaves the talk as it is, and so does botNeverStops, so the conversation can
  // go on from the same place once that switch is off.
  const talk: Talk = !known
    ? { id: newId(), at: 'start', turns: 1 }
    : isRepeated || botNeverStops.get()
      ? known
      : { ...known, at: nextOf(known, body), turns: known.turns + 1 };
  // Takes out the older copy while putting the talk in front, so that an id is in the list once.
  talks.set({ list: [talk, ...talks.get().list.filter(({ id }) => id !== talk.id)] });
  const frame = { conversationId: talk.id, turnId: turnIdOf(talk) };
  // The fields "status" and "error" alone would pass for a refusal of the mock backend's own.
  if (botFails.take()) {
    // The talk was stored before this point, so a failed answer still uses up its turn. If the
    // reply to abc-1 fails, the talk stands at abc-2, and sending it again with abc-1 gets that
    // turn instead of moving on twice.
    const data = { ...frame, status: 'failed', error: 'The assistant is out of order.' };
    return { data, status: 200, error: false };
  }
  // A new talk still gets its greeting; the endless working begins with the second request.
  if (known && botNeverStops.get()) return { ...frame, status: 'working', retryAfterMs: 300 };
  return { ...frame, ...(script[talk.at] ?? script.start) };
}

export const botRoutes = [
  createRoute('POST', '/support/bot/conversation', converse),
  createRoute('POST', '/support/bot/conversation/:conversationId/end', { result: 'Success' }),
];
