/*
 * Plays the same scene for each row: a place is pressed, the rider does something else, and only
 * then do the lookups get their answers. The backend holds the requests until the test answers
 * them, which leaves room for that step in between.
 */
import { act, cleanupAsync } from '@testing-library/react-native/pure';
import type { LocationObject } from '@/app/session/places';
import { backend } from '@/testing/backend';
import { signedInRider } from '@/testing/fresh-app';
import { renderHookInApp } from '@/testing/render';
import { pass } from '@/testing/time';
import { useFoundPlace } from './use-found-place';

afterEach(cleanupAsync);

/**
 * There is no lat or lng, so choose has to look the place up first.
 */
const listed = (title: string): LocationObject => ({ title, placeId: title, addressComponents: {} });
const [park, market] = [listed('Park'), listed('Market')];

type Found = ReturnType<typeof renderHookInApp<ReturnType<typeof useFoundPlace>, unknown>>;

test.each<[string, (found: Found) => void, string[]]>([
  ['stays', () => {}, ['Park']],
  ['presses another', ({ result }) => result.current.choose(market), ['Market']],
  ['types on', ({ result }) => result.current.drop(), []],
  ['leaves the list', ({ unmount }) => unmount(), []],
])('the place that was pressed, when the rider %s before it is known', async (_, next, taken) => {
  await signedInRider();
  const lookUps = backend.hold('POST /maps/getPlaceName');
  const onFound = jest.fn();
  const onFailed = jest.fn();
  const found = renderHookInApp(() => useFoundPlace({ onFound, onFailed }));
  await act(async () => found.result.current.choose(park));
  await pass(100);
  await act(async () => next(found));
  await pass(100);
  const place = { addressComponents: [], formattedAddress: 'A street', location: { lat: 12.97, lon: 77.7 } };
  // Pressing another place leaves two lookups, and the one for Park is answered first. Both get
  // the same reply, so only the title tells which press was taken.
  for (const lookUp of lookUps) lookUp.answer([place]);
  await pass(500);
  expect(onFound.mock.calls.map(([{ title }]) => title)).toEqual(taken);
  expect(onFailed).not.toHaveBeenCalled();
});
