/*
 * Checks how a rider's pass changes the sale of a journey: covered legs need no ticket, cost
 * nothing and are confirmed as skipped. The tests render `useJourneyPayment` with legs that the
 * backend marks by `hasApplicablePasses`, and read what is on sale, what the pass covers and what
 * is left to a station. Each starts from a fresh app.
 */
import { act } from '@testing-library/react-native';
import { legBy, sampleJourney, stopNamed } from '@/devtools/journey-simulation/sample-legs';
import { backend } from '@/testing/backend';
import { freshApp, turn } from '@/testing/fresh-app';
import { renderHookInApp } from '@/testing/render';
import { pass } from '@/testing/time';
import { legsFareText } from '../../planning/journey-fares';
import { withPassengerFares } from './passenger-fares';
import { useJourneyPayment } from './use-journey-payment';

test('a ride that the rider’s pass covers is not paid again', async () => {
  freshApp();
  backend.answer('POST /multimodal/:id/confirm', { result: 'Success' });
  const price = { amount: 20, currency: 'INR' } as const;
  const onSale = { bookingAllowed: true, estimatedMinFare: price, estimatedMaxFare: price };
  const [originStop, destinationStop] = [stopNamed('Home'), stopNamed('Metro')];
  // Names no service tier, so the hook doesn't look for a matching pass on this phone, and the
  // backend's mark is enough.
  const bus = legBy('Bus', 0, { originStop, destinationStop }, { ...onSale, hasApplicablePasses: true });
  const legs = [bus, legBy('Metro', 1, { routeInfo: [] }, onSale)];
  const { result } = renderHookInApp(() =>
    useJourneyPayment({ journey: { journeyId: 'j', legs }, onRefreshed() {} }),
  );
  expect(result.current.legCategorySelections.map(leg => leg.travelMode)).toEqual(['Metro']);
  const shown = withPassengerFares(
    { ...sampleJourney, legs },
    result.current.legCategorySelections,
    result.current.legsOnPass,
  );
  // The bus counts as 0 and the metro as 20. Without the pass the sum would be 40.
  expect(legsFareText(shown.legs)).toBe('₹20');
  act(result.current.confirmJourney);
  // Confirming returns nothing to wait for, so time has to pass before the request can be read.
  await pass(1000);
  expect(backend.bodies('POST /multimodal/:id/confirm')[0].journeyConfirmReqElements).toMatchObject([
    { journeyLegOrder: 0, skipBooking: true },
    { journeyLegOrder: 1, skipBooking: false },
  ]);

  // The pass is the rider's alone: who buys for two reads that the other one still needs a bus ticket.
  expect(result.current.hasCompanions).toBe(false);
  // One adult becomes two, and any number above one means companions.
  act(() => result.current.handleCategoryQuantityChange(1, 'ADULT', true));
  expect(result.current.hasCompanions).toBe(true);

  // Without the pass, as for a companion, the bus ticket is on sale too.
  act(() => result.current.togglePass?.());
  expect(result.current.legCategorySelections.map(leg => leg.travelMode)).toEqual(['Bus', 'Metro']);
  // The second switch returns to the pass, which leaves the metro alone on sale.
  act(() => result.current.togglePass?.());
  expect(result.current.legCategorySelections).toHaveLength(1);
});

test('a pass that isn’t good for each bus of a journey names the one on which no ticket is needed', () => {
  freshApp();
  const bus = (order: number, routeName: string, hasApplicablePasses: boolean) =>
    legBy('Bus', order, { routeName }, { bookingAllowed: true, hasApplicablePasses });
  const coveredOf = (...legs: ReturnType<typeof bus>[]) =>
    renderHookInApp(() => useJourneyPayment({ journey: { journeyId: 'j', legs }, onRefreshed() {} })).result
      .current.vehicleOnPass;
  // One bus is covered and another isn't, so the vehicle's kind wouldn't tell them apart and the
  // line is named.
  expect(coveredOf(bus(0, 'V-201', false), bus(1, '335X', true))).toEqual({
    travelMode: 'Bus',
    lines: '335X',
  });
  // With both buses covered, the kind says enough and `lines` stays empty.
  expect(coveredOf(bus(0, '201', true), bus(1, '335X', true))).toEqual({ travelMode: 'Bus', lines: '' });
  // Nothing is covered, so there is no vehicle to name.
  expect(coveredOf(bus(0, 'V-201', false))).toBeUndefined();
});

test.each([
  ['a rider with a pass is sent to no counter', true, []],
  ['a rider without one is', false, ['METRO']],
])('where the app sells no metro tickets, %s', async (_, hasApplicablePasses, soldAtStation) => {
  freshApp();
  const config = { velkaRombu: { default: { flowConfig: { metroBookingEnable: false } } } };
  // Switches the app's metro sale off, which leaves the station as the place to buy.
  act(() => void turn('setRemoteValue', 'app_system_config', JSON.stringify(config)));
  const legs = [legBy('Metro', 0, { routeInfo: [] }, { bookingAllowed: true, hasApplicablePasses })];
  const { result } = renderHookInApp(() =>
    useJourneyPayment({ journey: { journeyId: 'j', legs }, onRefreshed() {} }),
  );
  await pass(1000);
  // A leg on a pass is dropped before the vehicles are gathered, so only the rider without one is
  // sent to the metro station.
  expect(result.current.soldAtStation).toEqual(soldAtStation);
});
