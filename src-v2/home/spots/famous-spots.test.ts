/*
 * Configures a city with one sound spot, one with fields of the wrong kind and two entries that
 * aren't objects, then reads the titles and descriptions that the hook returns.
 */
import { remoteConfig } from '@/platform/remote-config/remote-config';
import { signedInRider } from '@/testing/fresh-app';
import { renderHookInApp } from '@/testing/render';
import { useFamousSpots } from './use-famous-spots';

test('a spot with a wrong value keeps the rest of it, and all other spots', async () => {
  await signedInRider();
  const place = { lat: 12.97, lon: 77.59 };
  // Its name and coordinates are sound, so it still leads somewhere once the wrong fields are
  // gone.
  const wrong = {
    name: 'Fort',
    ...place,
    address: 560001,
    category: null,
    subTitle: {},
    description: 'Old walls',
  };
  remoteConfig.setText(
    'explore_section',
    JSON.stringify({ bangalore: [{ name: 'Park', ...place }, wrong, 7, null] }),
  );
  const { result } = renderHookInApp(useFamousSpots);
  expect(result.current.spots.map(({ title, description }) => [title, description])).toEqual([
    ['Park', undefined],
    ['Fort', 'Old walls'],
  ]);
});
