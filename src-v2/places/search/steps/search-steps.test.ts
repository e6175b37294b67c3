/*
 * Pins what follows a chosen or confirmed place, using plain objects with no store or rendering.
 * Rows of the first table change a default choice and state the stage and `src` that
 * stageAfterSearch must give; the second passes arguments straight to slotToFill. Both functions
 * return at the first condition that holds, so several rows fix which of two conditions wins.
 */
import type { LocationObject } from '@/app/session/places';
import { slotToFill } from './slot-to-fill';
import { hasOnlyDropGates, type SearchChoice, stageAfterSearch } from './stage-after-search';

const served: LocationObject = { title: 'served', serviceable: true };
const here: LocationObject = { title: 'here', lat: 1, lng: 1, serviceable: true };
const unserved: LocationObject = { title: 'unserved', serviceable: false };

/**
 * Closed and without a `gateInfo`, so isGateMissing holds for such a place as the pickup, whatever
 * its gate types. The cast lets it carry only the fields that the steps read.
 */
const zone = (...gateTypes: string[]) =>
  ({
    serviceable: true,
    specialLocation: { locationType: 'Closed', gatesInfo: gateTypes.map(gateType => ({ gateType })) },
  }) as unknown as LocationObject;
const [dropZone, station] = [zone('Drop'), zone('Pickup', 'Pickup')];

const choice = (change: Partial<SearchChoice>): SearchChoice => ({
  step: 'destination',
  source: served,
  stops: [served],
  ...change,
});

// The same stops can lead to different stages: [null, served] passes after a pickup, which skips
// empty stops once one is set, but fails after a drop, where all must be served. The station still
// needs a gate, which outweighs the drop-only destination. Only `stage` and `src` are compared,
// not the `slot` to go back to.
it.each<[string, Partial<SearchChoice>, string, string]>([
  ['a destination', {}, 'ConfirmPickup', 'lcmt_hdlcrdPress_destination'],
  [
    'a destination with the pickup settled',
    { isPickupSettled: true },
    'ChooseRide',
    'search_destination_selected',
  ],
  [
    'a destination with a settled pickup nobody serves',
    { isPickupSettled: true, source: unserved },
    'ConfirmPickup',
    'lcmt_hdlcrdPress_destination',
  ],
  [
    'a destination out of town',
    { isIntercity: true },
    'IntercitySearchDetails',
    'lcmt_hdlcrdPress_source_intercity',
  ],
  [
    'a pickup out of town',
    { step: 'source', isIntercity: true },
    'ConfirmPickup',
    'lcmt_hdlcrdPress_destination',
  ],
  ['all places at once', { step: 'continue' }, 'ConfirmPickup', 'continueSearch'],
  [
    'a settled trip out of town',
    { step: 'continue', isIntercity: true, isPickupSettled: true },
    'IntercitySearchDetails',
    'lcmt_hdlcrdPress_source_intercity',
  ],

  ['a confirmed pickup', { step: 'pickup' }, 'ChooseRide', 'cpf_else'],
  [
    'a confirmed pickup out of town',
    { step: 'pickup', isIntercity: true },
    'IntercitySearchDetails',
    'cpf_intercity',
  ],
  ['a pickup without stops', { step: 'pickup', stops: [null] }, 'Search', 'cpf_no_serviceable_stops'],
  ['a pickup with one stop missing', { step: 'pickup', stops: [null, served] }, 'ChooseRide', 'cpf_else'],
  [
    'a pickup with an unserved stop',
    { step: 'pickup', stops: [unserved] },
    'Search',
    'cpf_no_serviceable_stops',
  ],
  ['a rental without stops', { step: 'pickup', stops: [null], isRental: true }, 'ChooseRide', 'cpf_else'],
  ['an unserved pickup', { step: 'pickup', source: unserved }, 'Search', 'cpf_srcNotServiceable'],
  ['no pickup at all', { step: 'pickup', source: null }, 'Search', 'cpf_no_serviceable_stops'],

  ['a confirmed drop gate', { step: 'drop', stops: [dropZone] }, 'ChooseRide', 'cpf_else_dest'],
  [
    'a confirmed drop gate, from a station',
    { step: 'drop', source: station, stops: [dropZone] },
    'ConfirmPickup',
    'cpf_pickup_after_dest',
  ],
  ['a destination set on the map', { step: 'drop' }, 'ConfirmPickup', 'cpf_pickup_after_dest'],
  [
    'a destination set on the map with the pickup settled',
    { step: 'drop', isPickupSettled: true },
    'ChooseRide',
    'cpf_else_dest',
  ],
  [
    'a confirmed drop out of town',
    { step: 'drop', isIntercity: true },
    'IntercitySearchDetails',
    'cpf_intercity_dest',
  ],
  ['a drop with a stop missing', { step: 'drop', stops: [null, served] }, 'Search', 'cpf_else_dest2'],
  ['a drop without a pickup', { step: 'drop', source: null }, 'Search', 'cpf_srcNotServiceable'],
])('%s leads on', (_, change, stage, src) => {
  expect(stageAfterSearch(choice(change))).toMatchObject({ stage, src });
});

// With 1 filled and [null, served], stop 1 is fine, so the unserved pickup comes before the empty
// stop 0. With 1 filled and a single stop, 1 < 1 fails and the vanished index is passed over.
// `here` at both ends is 0 metres apart, under the 300 required, but a second stop makes that trip
// fine.
it.each([
  ['nothing when all is set', 0, served, [served], undefined],
  ['the place just chosen when nobody serves it', 0, null, [unserved], 0],
  ['a missing pickup', 0, null, [served], 'source'],
  ['an unserved pickup', 1, unserved, [null, served], 'source'],
  ['the first empty stop', 2, served, [served, null, served], 1],
  ['an unserved stop', 'source', served, [served, unserved], 1],
  ['another end of a ride to where it starts', 0, here, [here], 0],
  ['nothing on the way back from a stop', 1, here, [served, here], undefined],
  ['no stop that has just gone', 1, served, [served], undefined],
] as const)('asks next for %s', (_, filled, source, stops, next) => {
  expect(slotToFill(filled, source, stops)).toBe(next);
});

// One gate of another type is enough for false, and so is having no `specialLocation` at all.
it('knows places to which riders are only brought', () => {
  const answers = [zone('Drop', 'Drop'), zone('Drop', 'Pickup'), {}].map(hasOnlyDropGates);
  expect(answers).toEqual([true, false, false]);
});
