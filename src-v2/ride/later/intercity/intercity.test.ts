import { cleanupAsync } from '@testing-library/react-native/pure';
import { backend, refusal } from '@/testing/backend';
import { startStory } from '@/testing/fresh-app';
import { renderApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { eventually } from '@/testing/time';

jest.setTimeout(120_000);
afterEach(cleanupAsync);

test('a pickup time that is chosen before the driving time is known counts', async () => {
  await startStory('home');
  await renderApp();
  await eventually(() => expect(backend.calls()).toContain('POST /serviceability/origin'));
  backend.answer('POST /pickup/route', refusal(400));
  await rider.press('home_where_are_you_going');
  await rider.type('stop-input-0', 'Mysore Pal');
  await rider.press(/^Mysore Palace$/);
  expect(await rider.sees(/^Try again$/, 10_000)).toBe(true);
  await rider.press('intercity-pickup-time');
  await rider.press('search_intercity_date_picker_done');
  backend.answer('POST /pickup/route');
  await rider.press('intercity-view-fares');
  expect(await rider.sees(/^About .* one way$/, 10_000)).toBe(true);
  await rider.press('intercity-view-fares');
  await rider.sees(/^Slide to book Mini$/, 10_000);
  await rider.slide('slide-to-confirm');
  expect(await rider.sees(/^Pickup on /, 10_000)).toBe(true);
});
