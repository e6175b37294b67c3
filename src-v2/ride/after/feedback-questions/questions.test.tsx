/*
 * Tests the pure rules for choosing, checking and building an answer with tables, then the mounted
 * host and slots against a fake backend and a clock moved by hand. The tests on a screen look at
 * what was posted as well as at what is drawn, because a question is reported as shown, answered
 * or expired over the same endpoint.
 */
import { screen } from '@testing-library/react-native';
import { backend, noNetwork, refusal } from '@/testing/backend';
import { signedInRider } from '@/testing/fresh-app';
import { renderInApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { eventually, pass } from '@/testing/time';
import { blankDraft, buildAnswer, canSubmit, scaleStops, toggleOption } from './answer-question';
import { FeedbackHost } from './FeedbackHost';
import { FeedbackSlot } from './FeedbackSlot';
import type { FeedbackQuestionItem } from './question-endpoints';

/**
 * `more` is spread last, so a test can override any default.
 */
const option = (key: string, more = {}) => ({
  key,
  label: key,
  isExclusive: false,
  requiresText: false,
  ...more,
});
/**
 * Id, key and title all equal the type, so the reports that `told` lists read as type names.
 */
const question = (questionType: string, more = {}) =>
  ({
    questionId: questionType,
    questionKey: questionType,
    title: questionType,
    isSkippable: true,
    showAt: '2030-01-01T00:00:00Z',
    questionType,
    ...more,
  }) as FeedbackQuestionItem;

// Each letter is one tap. In ACB the exclusive B clears A and C; in ACD the limit of two is
// reached, so D is ignored; in AA the second tap takes the first back.
test.each([
  ['AC', 'AC'],
  ['ACB', 'B'],
  ['BA', 'A'],
  ['AA', ''],
  ['ACD', 'AC'],
])('with B exclusive and two at most, tapping %s chooses %s', (taps, chosen) => {
  const asked = question('MULTI_SELECT', {
    inputConfig: { maxSelections: 2 },
    options: [...'ABCD'].map(key => option(key, { isExclusive: key === 'B' })),
  });
  expect(
    [...taps].reduce((draft, key) => toggleOption(draft, asked, key), blankDraft).selectedKeys.join(''),
  ).toBe(chosen);
});

// The stops must be exact decimals: in floating point 3 * 0.1 is 0.30000000000000004, which
// `toEqual` would not accept as 0.3. A step of 0 gets a usable step instead, here 2, which ends at
// 12 because 14 would pass the maximum. A minimum above the maximum falls back to 1 to 5.
test.each([
  [{ minValue: 1, maxValue: 10, step: 3 }, [1, 4, 7, 10]],
  [{ minValue: 0, maxValue: 0.3, step: 0.1 }, [0, 0.1, 0.2, 0.3]],
  [{ minValue: 0, maxValue: 13, step: 0 }, [0, 2, 4, 6, 8, 10, 12]],
  [{ minValue: 9, maxValue: 2 }, [1, 2, 3, 4, 5]],
])('the stops of %j', (config, stops) => expect(scaleStops(config)).toEqual(stops));

// An expected undefined means that the draft can't be submitted. Zero is a real value on a scale,
// and a text is sent along only with an option that requires it.
test.each([
  ['TEXT_INPUT', { text: '  ' }, undefined],
  ['TEXT_INPUT', { text: ' fine ' }, { text: 'fine' }],
  ['SCALE', { value: 0 }, { number: 0 }],
  ['STAR_RATING', { value: 6 }, undefined],
  ['STAR_RATING', { value: 5 }, { rating: 5 }],
  ['SINGLE_SELECT', { selectedKeys: ['A', 'B'] }, undefined],
  ['SINGLE_SELECT', { selectedKeys: ['A'], text: 'why' }, { selectedOptionKeys: ['A'] }],
  ['SINGLE_SELECT', { selectedKeys: ['B'], text: 'why' }, { selectedOptionKeys: ['B'], text: 'why' }],
])('the answer to %s with %j', (type, changes, answer) => {
  const [asked, draft] = [
    question(type, { options: [option('A'), option('B', { requiresText: true })] }),
    { ...blankDraft, ...changes },
  ];
  expect(canSubmit(asked, draft) ? buildAnswer(asked, draft) : undefined).toEqual(answer);
});

describe('on a screen', () => {
  const POST = 'POST /booking/:id/feedback';
  // Reads the first response of each posted body, such as "YES_NO SHOWN".
  const told = () =>
    backend.bodies(POST).map(({ responses: [{ questionId, status }] }) => `${questionId} ${status}`);
  beforeEach(() => signedInRider());

  function ask(...questions: object[]) {
    backend.answer('GET /booking/:id/feedback/questions', {
      questions,
      followUpQuestions: [],
      serverTime: '2030-01-01T00:00:00Z',
    });
    renderInApp(
      <FeedbackHost scope={{ bookingId: 'b', scopeKey: 'r', screen: 'ride', slots: ['IN_SHEET', 'POPUP'] }}>
        <FeedbackSlot slot="IN_SHEET" />
        <FeedbackSlot slot="POPUP" />
      </FeedbackHost>,
    );
  }

  // The first four can't be drawn here: two types without a card, a YES_NO without options, and a
  // SCALE meant for the home screen. The last one falls due 60 seconds after the backend's time.
  test('a question comes by the backend’s clock, past those that can’t be asked, and expires once typing rests', async () => {
    const elsewhere = question('SCALE', { uiConfig: { placement: { screen: 'home' } } });
    const timed = {
      showAt: '2030-01-01T00:01:00Z',
      autoDismissAfterSeconds: 10,
      uiConfig: { placement: { position: 'ON_MAP' } },
    };
    ask(
      question('HOLOGRAM'),
      question('AUDIO'),
      question('YES_NO'),
      elsewhere,
      question('TEXT_INPUT', timed),
    );
    await pass(59_000);
    expect(told()).toEqual([]);
    // Now at 68 seconds: the question has been up for about 8 of its 10 seconds.
    await pass(9000);
    await rider.type('ride_feedback_text', 'Well');
    // 17 seconds after it appeared but 9 after the typing, so it is still open only because the
    // edit restarted the countdown.
    await pass(9000);
    expect(told()).toEqual(['TEXT_INPUT SHOWN']);
    // Eleven seconds after the last edit, past the limit of ten.
    await pass(2000);
    expect(told()).toEqual(['TEXT_INPUT SHOWN', 'TEXT_INPUT EXPIRED']);
    expect(screen.queryByTestId('ride_feedback_text')).toBeNull();
  });

  test('questions that the backend has refused aren’t asked for again and again', async () => {
    const QUESTIONS = 'GET /booking/:id/feedback/questions';
    backend.answer(QUESTIONS, refusal(404));
    // No slot is mounted, so the single call has to come from the host.
    renderInApp(
      <FeedbackHost scope={{ bookingId: 'b', scopeKey: 'r', screen: 'ride', slots: [] }}>
        {null}
      </FeedbackHost>,
    );
    // Ten times the shortest gap between two reads, so a retry on that rhythm would show up in the
    // count.
    await pass(300_000);
    expect(backend.calls(QUESTIONS)).toHaveLength(1);
  });

  test('an answer that doesn’t get through is thanked for, and isn’t sent again', async () => {
    ask(question('YES_NO', { options: [option('yes')], acknowledgement: 'Thanks' }));
    await eventually(() => expect(told()).toEqual(['YES_NO SHOWN']));
    // Set only after the SHOWN report got through, so that the answer is what fails.
    backend.answer(POST, noNetwork);
    await rider.press('ride_feedback_pill_yes');
    expect(await rider.sees(/^Thanks$/)).toBe(true);
    // Just over the 4000 ms for which the thanks stay.
    await pass(4100);
    expect(await rider.sees(/^Thanks$/)).toBe(false);

    // The backend answers again and its record is emptied, so a late retry within the next two
    // minutes would be seen.
    backend.answer(POST);
    backend.forgetSent();
    await pass(120_000);
    expect(told()).toEqual([]);
  });
});
