/*
 * Fills the two remote configurations, one keyed by ids and one by names, and checks which of them
 * answers a question.
 */
import { remoteConfig } from '@/platform/remote-config/remote-config';
import { buildSpecialZoneGateInfo, getPickupInstructions } from './pickup-instructions';

const step = (title: string) => [{ image: 'gate', title }];
const gateInfo = buildSpecialZoneGateInfo({ id: 'airport' }, { id: 'g1' });

test('a gate is explained in the rider’s language, else in English, by its id before its name', () => {
  remoteConfig.setText(
    'pickup_instructions_v3',
    JSON.stringify({ kn: { airport: { g1: step('kn id') } }, en: { airport: { g1: step('en id') } } }),
  );
  remoteConfig.setText(
    'pickup_instructions_v2',
    JSON.stringify({
      hi: { Airport: { 'Gate 1': step('hi name') } },
      en: { Airport: { 'Gate 1': step('en name') } },
    }),
  );
  const named = { locationName: 'Airport', gateName: 'Gate 1' };
  // Language goes before the kind of key. Hindi is missing among the ids, so its entry by name
  // wins over English by id. Tamil is in neither, so English by id is found first.
  for (const [question, title] of [
    [{ ...named, language: 'KANNADA', gateInfo }, 'kn id'],
    [{ ...named, language: 'HINDI', gateInfo }, 'hi name'],
    [{ ...named, language: 'TAMIL', gateInfo }, 'en id'],
    [
      { ...named, language: 'ENGLISH', gateInfo: buildSpecialZoneGateInfo({ id: 'airport' }, null) },
      'en name',
    ],
  ] as const) {
    expect(getPickupInstructions(question)).toEqual(step(title));
  }
  expect(getPickupInstructions({ language: 'ENGLISH' })).toEqual([]);
  // A damaged text counts as empty configuration. The question has no names either, so the older
  // one finds nothing.
  remoteConfig.setText('pickup_instructions_v3', '{ damaged');
  expect(getPickupInstructions({ gateInfo })).toEqual([]);
});
