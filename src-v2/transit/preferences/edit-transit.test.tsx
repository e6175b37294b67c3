/*
 * Renders the preferences panel and the notice in the app against a fake backend and uses them as
 * a rider would. The tests set the backend's answers where they need particular ones, press by
 * test ID, then check the posted bodies and the callback. The last one also reads the store that
 * the panel has filled and feeds its choice to withChosenBuses.
 */
import type { JourneyData } from '@/api/entities/transit/transit-options';
import { store } from '@/app/store/store';
import { backend, refusal } from '@/testing/backend';
import { signedInRider } from '@/testing/fresh-app';
import { renderInApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { eventually, pass, settled } from '@/testing/time';
import { refreshTransportData } from '../network/load-transport-data';
import { selectBusTypes, withChosenBuses } from './bus-types';
import { EditTransit } from './EditTransit';
import { HiddenModesNotice } from './HiddenModesNotice';

const LOAD = 'GET /multimodal/user/preferences';
const SAVE = 'POST /multimodal/user/preferences';
/**
 * Serves as onClose for the panel and as onShowAll for the notice, so its calls must be cleared
 * before each test.
 */
const onClose = jest.fn();

beforeEach(async () => {
  onClose.mockClear();
  await signedInRider();
});

test('the last mode stays on, and what the panel doesn’t show is saved as it was', async () => {
  backend.answer(LOAD, {
    allowedTransitModes: ['Subway', 'Walk'],
    journeyOptionsSortingType: 'CHEAPEST',
    busTransitTypes: ['AC'],
  });
  renderInApp(<EditTransit onClose={onClose} />);
  // Subway is the only saved mode with a switch, as Walk has none, so this press is refused.
  await rider.press('transit-option-Subway');
  expect(await rider.sees(/^Keep at least one/)).toBe(true);
  // As long as WARNING_MS in the form; the two must change together.
  await pass(3000);
  expect(await rider.sees(/^Keep at least one/)).toBe(false);

  await rider.press('transit-option-Bus');
  await rider.press('edit-transit-confirm');
  await eventually(() => expect(onClose).toHaveBeenCalled());
  // Bus comes first although it was switched on last, because the form sends its own order. Walk
  // has no place in that order, and the subway list missing from the answer is sent as [].
  expect(backend.bodies(SAVE)).toEqual([
    {
      allowedTransitModes: ['Bus', 'Subway'],
      journeyOptionsSortingType: 'CHEAPEST',
      busTransitTypes: ['AC'],
      subwayTransitTypes: [],
    },
  ]);
});

test('nothing can be saved before the preferences have loaded, and a failed save keeps the panel open', async () => {
  backend.answer(LOAD, refusal(400));
  backend.answer(SAVE, refusal(400));
  renderInApp(<EditTransit onClose={onClose} />);
  expect(await rider.sees('state-failed', 5000)).toBe(true);
  expect(await rider.sees('edit-transit-confirm')).toBe(false);

  // From here the loading succeeds while saving is still refused.
  backend.answer(LOAD);
  await rider.press('state-failed-action');
  await rider.press('edit-transit-confirm');
  expect(await rider.sees(/couldn’t save your preferences/, 5000)).toBe(true);
  expect(onClose).not.toHaveBeenCalled();
});

test('journeys without the buses that were switched off say so, and lead back to all', async () => {
  // The notice names only vehicles that run, so the network data must be there before Bus can be
  // called hidden.
  await settled(refreshTransportData());
  backend.answer(LOAD, {
    allowedTransitModes: ['Metro', 'Subway', 'Walk'],
    journeyOptionsSortingType: 'FASTEST',
  });
  const byBus = [{ modes: ['Bus' as const] }];
  const { rerender } = renderInApp(<HiddenModesNotice journeys={byBus} onShowAll={onClose} />);
  // Buses are switched off, but the results hold a journey by bus, so there is nothing to remind
  // of.
  expect(await rider.sees('hidden-modes', 3000)).toBe(false);
  rerender(<HiddenModesNotice journeys={[]} onShowAll={onClose} />);
  expect(await rider.sees(/^Without buses\.$/, 5000)).toBe(true);
  await rider.press('show-all-modes');
  await eventually(() => expect(onClose).toHaveBeenCalled());
  expect(backend.bodies(SAVE)).toMatchObject([{ allowedTransitModes: ['Metro', 'Subway', 'Walk', 'Bus'] }]);
});

test('the last kind of bus stays chosen, and journeys by other kinds give way', async () => {
  renderInApp(<EditTransit onClose={onClose} />);
  // All four kinds are chosen at first. The presses take out the first three, and the fourth is
  // ignored, which leaves 'ac'.
  for (const index of [0, 1, 2, 3]) await rider.press(`bus-type-${index}`);
  await rider.press('edit-transit-confirm');
  await eventually(() => expect(onClose).toHaveBeenCalled());

  // The empty first leg has no mode, so it passes the filter and the second leg alone decides.
  const by = (journeyMode: string, ...serviceTypes: string[]) =>
    ({ journeyLegs: [{}, { journeyMode, serviceTypes }] }) as JourneyData;
  const ordinary = by('Bus', 'ORDINARY');
  const [either, metro] = [by('Bus', 'ORDINARY', 'AC'), by('Metro', 'ORDINARY')];
  // With only 'ac' chosen, ORDINARY is unwanted. The second journey stays because an AC bus also
  // serves its leg, and the third because only bus legs are judged.
  expect(withChosenBuses([ordinary, either, metro], selectBusTypes(store.getState()))).toEqual([
    either,
    metro,
  ]);
  // Nothing fits here, so the list comes back whole rather than empty.
  expect(withChosenBuses([ordinary], selectBusTypes(store.getState()))).toEqual([ordinary]);
});
