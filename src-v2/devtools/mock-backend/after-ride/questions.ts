/*
 * Serves the questions asked during a ride and stores what the rider answers. The option and
 * question helpers fill in defaults that each entry can override, and the lists are rebuilt for
 * each request because every question carries the current mock time. The GET route sends the lists
 * only while asksQuestions is on; the POST route adds responses to questionResponses whatever the
 * switch says. Neither route looks at the booking in its path.
 */
import { fieldsOf, itemsOf } from '@/api/codec/decoder';
import { mockClock } from '../mock-clock';
import { createRoute, type MockRequest } from '../mock-routes';
import { mockSwitch } from '../panel-controls';
import { storedRecord } from '../stored-record';

export const asksQuestions = mockSwitch('asksQuestions', 'Questions come during a ride', {
  hint: 'From the ride’s next stage on',
});
export const questionResponses = storedRecord<{ list: Record<string, unknown>[] }>('question_responses', {
  list: [],
});

const option = (label: string, more = {}) => ({
  key: label.toLowerCase().replaceAll(' ', '_'),
  label,
  isExclusive: false,
  requiresText: false,
  ...more,
});

/**
 * The id is the key with a prefix: ac gives question-ac. Follow-ups are linked by the key, while
 * responses are matched by the id.
 */
const question = (key: string, questionType: string, position: string, title: string, more = {}) => ({
  questionId: `question-${key}`,
  questionKey: key,
  questionType,
  title,
  isSkippable: true,
  showAt: mockClock.iso(),
  uiConfig: { placement: { position, screen: 'rideConfirmedScreen' } },
  ...more,
});

const acknowledgement = 'Thanks for telling us';

/**
 * The set runs through the question types and the three positions, with one type the app does not
 * know to show that it skips it. The No option of the first question names ac_reason, which must
 * stay equal to a key in followUps.
 */
const questions = () => [
  question('ac', 'YES_NO', 'POPUP', 'Is the AC on?', {
    iconUrl: 'sedan',
    options: [option('Yes'), option('No', { nextQuestionKey: 'ac_reason' })],
  }),
  question('unknown', 'HOLOGRAM', 'POPUP', 'The app knows no such type, and leaves this one out'),
  question('clean', 'STAR_RATING', 'POPUP', 'How clean is the vehicle?', {
    acknowledgement,
    iconUrl: 'sedan',
  }),
  question('mood', 'EMOJI_SCALE', 'POPUP', 'How is the driving?', {
    options: ['Scary', 'Rough', 'Okay', 'Smooth', 'Perfect'].map(label => option(label)),
  }),
  question('recommend', 'SCALE', 'POPUP', 'How likely are you to recommend us?', {
    iconUrl: 'sedan',
    inputConfig: { minValue: 0, maxValue: 10, minLabel: 'Not at all', maxLabel: 'For sure' },
  }),
  question('music', 'THUMBS', 'POPUP', 'Do you like the music?', {
    description: 'This one goes by itself',
    autoDismissAfterSeconds: 8,
    options: [option('Love it'), option('Too loud')],
  }),
  question('liked', 'MULTI_SELECT', 'IN_SHEET', 'What do you like so far?', {
    description: 'Choose up to two',
    inputConfig: { maxSelections: 2 },
    options: [
      option('The route'),
      option('The car'),
      option('The driver'),
      option('Nothing', { isExclusive: true }),
    ],
  }),
  question('riders', 'NUMBER_INPUT', 'ON_MAP', 'How many are riding?', {
    inputConfig: { minValue: 1, maxValue: 6 },
  }),
  question('more', 'TEXT_INPUT', 'IN_SHEET', 'Anything else?', {
    acknowledgement,
    inputConfig: { maxLength: 200, placeholder: 'Tell us' },
  }),
];

/**
 * Kept apart from the main list, so that a follow-up is sent as something an option leads to and
 * not as a question of its own.
 */
const followUps = () => [
  question('ac_reason', 'SINGLE_SELECT', 'POPUP', 'Why is it off?', {
    acknowledgement: 'Thanks. We’ll take it up with the driver.',
    options: [option('I asked for it'), option('It is broken'), option('Other', { requiresText: true })],
  }),
];

/**
 * The server time is read from the same mock clock as showAt, so the questions are due as soon as
 * they arrive.
 */
const demoQuestions = () => ({
  questions: questions(),
  followUpQuestions: followUps(),
  serverTime: mockClock.iso(),
});

function takeResponses({ body }: MockRequest) {
  // An entry without a string questionId is dropped: it is neither stored nor named in the
  // results. Three responses with one bad id give two results.
  const responses = itemsOf(body.responses)
    .map(fieldsOf)
    .filter(({ questionId }) => typeof questionId === 'string');
  // Responses are appended, so answering the same question twice keeps both answers.
  questionResponses.set({ list: [...questionResponses.get().list, ...responses] });
  return { results: responses.map(({ questionId }) => ({ questionId, accepted: true })) };
}

/**
 * The switch is read at each request, so a change shows at the next fetch. When it is off the
 * answer keeps its shape, with empty lists.
 */
export const questionRoutes = [
  createRoute('GET', 'booking/:bookingId/feedback/questions', () =>
    asksQuestions.get()
      ? demoQuestions()
      : { questions: [], followUpQuestions: [], serverTime: mockClock.iso() },
  ),
  createRoute('POST', 'booking/:bookingId/feedback', takeResponses),
];
