/*
 * Checks how a gate is found from a fare's area, and which badges a taxi queue gets from the
 * walking time and the configured entries.
 */
import type { SpecialLocation } from '@/app/session/places';
import { getTranslationString } from '@/i18n/translate';
import { destinationPoint } from '@/maps/geometry/spherical-geometry';
import { getWalkTimeMinutes, resolveGate } from '../search/request/pickup-gates';
import { buildQueueBadges, selectGateBadgeEntry } from './trip-mode-badges';

const gate = { id: 'G7', name: 'Gate 7', point: { lat: 13, lon: 77 }, canQueueUpOnGate: true };
/**
 * The zone's id contains '_Gate_' itself, so an area can't simply be cut at the first such mark.
 * The area must also name this zone, or no gate is found.
 */
const zone = { id: 'A_Gate_B', gatesInfo: [gate] } as SpecialLocation;

test.each([
  ['Pickup_A_Gate_B_Gate_G7', gate],
  ['Pickup_Other_Gate_G7', undefined],
  ['Gate_G7', undefined],
])('the gate of the area %s', (area, found) => expect(resolveGate(area, zone)).toBe(found));

// The walk's badge is gone somewhere between 410 and 420 metres, while 'No waiting' stays at any
// of these distances.
test.each([
  [0, ['Nearby', 'No waiting']],
  [90, ['~2 min walk', 'No waiting']],
  [410, ['~5 min walk', 'No waiting']],
  [420, ['No waiting']],
])('the badges of a queue %i metres away', (metres, texts) => {
  const { lat, lon: lng } = destinationPoint(gate.point, 0, metres);
  const badges = buildQueueBadges(getWalkTimeMinutes({ lat, lng }, gate.point));
  expect(badges.map(({ label }) => label.textKey && getTranslationString(label.textKey, label.args))).toEqual(
    texts,
  );
});

test('a gate’s own entry goes before the zone’s, and can hide the usual badges', () => {
  const own = {
    gateId: 'G7',
    showWalkTimeBadge: false,
    showZeroWaitBadge: false,
    queueItem: [{ text: 'Prepaid' }],
  };
  const entries = [{ showZeroWaitBadge: true }, own];
  expect(buildQueueBadges(1, selectGateBadgeEntry(entries, 'G7'))).toEqual([
    { label: { textWithoutTranslation: 'Prepaid' } },
  ]);
  // Gate G8 has no entry of its own and takes the one without a gateId. Where only G7's entry
  // exists, it gets none.
  expect(selectGateBadgeEntry(entries, 'G8')).toBe(entries[0]);
  expect(selectGateBadgeEntry([own], 'G8')).toBeUndefined();
});
