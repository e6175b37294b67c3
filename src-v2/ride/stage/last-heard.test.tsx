/*
 * Cuts the app off from its backend during a ride and checks what the screen still claims as the
 * silence grows. `loseLineIn` brings a story to a drawn ride and then lets its requests fail; the
 * tests move the clock on and read the texts. Where the line is restored at the end, the signs of
 * old news have to go away.
 */
import { cleanupAsync } from '@testing-library/react-native/pure';
import { backend, noNetwork } from '@/testing/backend';
import { startStory, turn } from '@/testing/fresh-app';
import { renderApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { pass } from '@/testing/time';

jest.setTimeout(180_000);
afterEach(cleanupAsync);

const MINUTE_MS = 60_000;

async function loseLineIn(story: string) {
  await startStory(story);
  turn('setDriving', false);
  await renderApp();
  expect(await rider.sees('ride-title', 20_000)).toBe(true);
  await pass(5000);
  // Checked while the line still holds, so that a later 'as-of' comes from the silence.
  expect(await rider.sees('as-of')).toBe(false);
  backend.answer('*', noNetwork);
}

test.each([
  ['driver-on-the-way', ['start-code', 'number-plate']],
  ['driver-arrived', ['start-code', 'number-plate']],
  ['riding', ['number-plate']],
  ['ride-rental', ['number-plate']],
])(
  'without a line, %s says as of when it is, and the morning after runs up no minutes and no money',
  async (story, kept) => {
    await loseLineIn(story);
    // `silenceOf` leaves out the first minute, so one minute alone would not yet make old news.
    await pass(2 * MINUTE_MS);
    expect([await rider.sees('as-of'), await rider.sees(/\d k?m away$/)]).toEqual([true, false]);
    await rider.turn('advanceClock', 15 * MINUTE_MS);
    await pass(2000);
    expect(await rider.sees(/harges apply|leaving soon/)).toBe(false);

    // `isEndUnheard` grants one hour past the planned end, or four to a ride under way. Ten hours
    // on, the title gives the ride's date instead of counting on.
    await rider.turn('advanceClock', 10 * 60 * MINUTE_MS);
    await pass(5000);
    expect(await rider.sees(/^Your ride of 26 Dec, /)).toBe(true);
    expect(await rider.sees(/harges apply|leaving soon|\d extra|per minute|\d+:\d\d$|closer driver/)).toBe(
      false,
    );
    for (const sign of kept) expect(await rider.sees(sign)).toBe(true);

    backend.answer('*');
    await pass(10_000);
    expect(await rider.sees(/^Your ride of/)).toBe(false);
  },
);

test('a rental without a line counts down what is paid for, and no extra time', async () => {
  await loseLineIn('ride-rental');
  await rider.turn('advanceClock', 60 * MINUTE_MS);
  await pass(2000);
  expect(await rider.sees(/^(1 hr|5\d min) left$/)).toBe(true);
  // About an hour was left, so three more run some two hours past what is paid for. That is still
  // within the four hours that `isEndUnheard` grants, so the progress stays on screen.
  await rider.turn('advanceClock', 3 * 60 * MINUTE_MS);
  await pass(2000);
  expect([await rider.sees('rental-progress'), await rider.sees(/ extra$/)]).toEqual([true, false]);
});

test('whether a closer driver was found is said only once the backend has told', async () => {
  await startStory('driver-on-the-way');
  turn('setDriving', false);
  await renderApp();
  await rider.press('better-driver-search');
  await pass(3000);
  backend.answer('*', noNetwork);
  await pass(MINUTE_MS);
  expect(await rider.sees('better-driver-not-known')).toBe(true);
  backend.answer('*');
  await pass(10_000);
  expect(await rider.sees('better-driver-not-known')).toBe(false);
});
