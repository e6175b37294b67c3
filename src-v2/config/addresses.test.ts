/*
 * Checks how addresses are put together: those of remote pictures and those of map directions. The
 * expected values show which slashes, schemes and separators the builders must settle themselves.
 */
import { getDefaultRemoteImageSource, getRemoteImageUrl } from './asset-host';
import { getGoogleMapsURL } from './shared-constants';

test('addresses of remote pictures', () => {
  expect(getRemoteImageUrl('https://cdn.example', '/a/b//', 'c.png')).toBe('https://cdn.example/a/b/c.png');
  // Without a file name there is no address at all, not one that ends at the folder.
  expect(getRemoteImageUrl('cdn.example', 'a', '')).toBe('');
  // The host depends on the build and the edition, so only the scheme and the path are pinned.
  expect(getDefaultRemoteImageSource('a', 'c.png').uri).toMatch(/^https:\/\/[^/]+\/a\/c\.png$/);
});

test.each([
  [[{ lat: 12.5, lng: 77.5 }], { destination: '12.5,77.5' }],
  [[{ area: 'MG Road', address: '1 & 2, Bengaluru' }], { destination: 'MG Road, 1 & 2, Bengaluru' }],
  [
    [
      { lat: 1, lng: 2 },
      [
        { lat: 3, lng: 4 },
        { lat: 5, lng: 6 },
      ],
      'driving',
    ],
    { destination: '1,2', waypoints: '3,4|5,6', travelmode: 'driving' },
  ],
] as [Parameters<typeof getGoogleMapsURL>, object][])('directions for %j', (route, expected) => {
  // Reading the parameters back through `URL` decodes them, so the "&" in "1 & 2, Bengaluru" must
  // have been escaped to survive, and the order of parameters doesn't matter.
  const query = Object.fromEntries(new URL(getGoogleMapsURL(...route)).searchParams);
  expect(query).toEqual({ api: '1', ...expected });
});
