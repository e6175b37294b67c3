/*
 * Plays a whole journey in the full app, from the live screen through completion and rating to the
 * home screen. Unlike the tests of single screens, it uses real navigation.
 */
import { navigationRef } from '@/app/routes/navigation-ref';
import { backend } from '@/testing/backend';
import { freshApp, turn } from '@/testing/fresh-app';
import { renderApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { pass, settled } from '@/testing/time';

test('completing a journey with a taxi leg leads to its rating, and that home for good', async () => {
  freshApp();
  await renderApp();
  await settled(turn('openStory', 'live-auto') as Promise<void>);
  // The story needs time to get going, so the popup may take up to 20 seconds to appear.
  expect(await rider.sees('popup-StartJourney', 20_000)).toBe(true);
  for (const id of ['journey-options-button', 'journey-option-complete', 'journey-confirm-button'])
    await rider.press(id);

  expect(await rider.sees('journey-total', 20_000)).toBe(true);
  await rider.press('rating-star-3');
  await rider.press('submit-journey-feedback');
  // A late redirect away from home would show within this half minute.
  await pass(30_000);
  // Three stars alone rate each of the three legs, in travel order.
  expect(backend.bodies('POST /multimodal/:id/journeyFeedback')).toMatchObject([
    { rating: 3, rateTravelMode: [{ travelMode: 'Taxi' }, { travelMode: 'Metro' }, { travelMode: 'Taxi' }] },
  ]);
  expect(navigationRef.getCurrentRoute()?.name).toBe('homeTab_homeScreen');
}, 240_000);
