import { cleanupAsync } from '@testing-library/react-native/pure';
import { startStory } from '@/testing/fresh-app';
import { renderApp } from '@/testing/render';
import { rider } from '@/testing/rider';

afterEach(cleanupAsync);

test.each([
  ['driver-on-the-way', 'classic_cancel_trip_btn', true],
  ['ride-zone', 'pickup_zone_cancel_trip_btn', false],
  ['ride-rental', 'classic_cancel_trip_btn', false],
])(
  'in the story %s, the cancel sheet speaks of a driver only if one is awaited',
  async (story, cancel, isAwaited) => {
    await startStory(story);
    await renderApp();
    await rider.press(cancel);
    expect(await rider.sees('cancellation-reason-cancel-ride', 10_000)).toBe(true);
    const speaksOfDriver = [
      await rider.sees(/^Your driver is on the way/),
      await rider.sees('find-another-driver'),
    ];
    expect(speaksOfDriver).toEqual([isAwaited, isAwaited]);
  },
  120_000,
);
