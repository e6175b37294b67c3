/*
 * Covers how `getParsedLocation` falls back to a place's own point when it has no id or the
 * backend refuses the id.
 */
import { servedPoint, stationPoint } from '@/api/samples/places';
import { snapPlace } from '@/places/confirm-pickup/snap-place';
import { backend, refusal } from '@/testing/backend';
import { freshApp } from '@/testing/fresh-app';
import { settled } from '@/testing/time';
import { getParsedLocation } from './parsed-location';

/**
 * With `addressComponents` present, a look-up by point asks only for serviceability and keeps the
 * title.
 */
const place = { title: 'Mall', lat: 5, lng: 5, serviceable: true, addressComponents: {} };

beforeEach(() => {
  freshApp();
  backend.answer('*', servedPoint);
  // A refusal makes the look-up by id give nothing, where other errors are thrown on.
  backend.answer('POST /maps/getPlaceName', refusal(400));
});

test('a point that was set freely in an open zone has no id, so it can be gone to again', async () => {
  const { specialLocation: zone } = stationPoint;
  const specialLocation = { ...zone, locationType: 'Open', gatesInfo: [] };
  const free = snapPlace({ ...place, placeId: 'an address nearby', specialLocation } as never, false);
  expect(free).toMatchObject({ title: 'Mall', placeId: undefined });
  expect(await settled(getParsedLocation(free, 0))).toMatchObject(place);
  expect(backend.calls('POST /maps/getPlaceName')).toEqual([]);
});

test('a place whose id the backend no longer knows is gone to by its point', async () => {
  expect(await settled(getParsedLocation({ ...place, placeId: 'gone' }, 0))).toMatchObject(place);
  // Without `lat` and `lng` there is no point to fall back to, so the refused id ends in an error.
  const nowhere = getParsedLocation({ title: 'Mall', placeId: 'gone' }, 0);
  await expect(settled(nowhere)).rejects.toThrow('unknown');
});
