/*
 * Runs the whole app to check that a rider on the metro screen can leave it for the search for
 * places. Navigation is real here, so the tests read the current route and the store after
 * pressing. Both ways out are covered: the button in the header, and the one shown in a city
 * without stations.
 */
import { cleanupAsync } from '@testing-library/react-native';
import { act } from 'react';
import { navigate } from '@/app/routes/navigate';
import { navigationRef } from '@/app/routes/navigation-ref';
import { store } from '@/app/store/store';
import { freshApp, turn } from '@/testing/fresh-app';
import { renderApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { eventually, settled } from '@/testing/time';

afterEach(cleanupAsync);

// The same button ends on a different screen in each edition, so the expected route name is part
// of the case.
test.each([
  ['home', 'homeTab_homeScreen'],
  ['transit', 'homeScreen'],
])(
  'in the edition of the story "%s", who looks for a place in place of a station finds the search',
  async (story, shown) => {
    freshApp();
    await renderApp();
    await settled(Promise.resolve(turn('openStory', story)));
    await act(async () => navigate('metroSubwayBooking', { vehicleType: 'METRO' }));
    await rider.press('metro-subway-to-search');
    // The screen changes some time after the press, so the route is polled for up to 20 seconds
    // before the sheet's stage is read.
    await eventually(() => expect(navigationRef.getCurrentRoute()?.name).toBe(shown), 20_000);
    expect(store.getState().session.bottomSheetStage).toBe('Search');
  },
);

test('in a city without a metro, the rider reads so and is led on to the search for places', async () => {
  freshApp();
  await renderApp();
  await settled(Promise.resolve(turn('openStory', 'home')));
  const mysore = { lat: 12.2958, lng: 76.6394, formattedAddress: 'Mysore' };
  await act(async () => turn('setMockCity', 'bangalore', mysore) as Promise<void>);
  await act(async () => navigate('metroSubwayBooking', { vehicleType: 'METRO' }));
  expect(await rider.sees(/^No stations in this city$/, 20_000)).toBe(true);
  // That would be the picker's message for a source with no stops ahead, which would mislead where
  // there are no stations at all.
  expect(await rider.sees(/route ends here/)).toBe(false);
  await rider.press(/^Search for a place$/);
  await eventually(() => expect(store.getState().session.bottomSheetStage).toBe('Search'), 20_000);
});
