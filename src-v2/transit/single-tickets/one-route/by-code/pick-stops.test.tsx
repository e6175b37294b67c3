/*
 * Drives the stop picker in the rendered app against a mock backend, and checks the store, the
 * toasts, the requests and what the rider sees. Before each test a fresh story starts and one bus
 * is looked up, so its routes and boarding stop are in the store before the screen opens. Tests
 * that need another starting point dispatch slice actions or look up another bus before they call
 * `open`. The steps depend on their order, since `view` and `route` read the store as it is at the
 * moment of the call.
 */
import { cleanupAsync, screen } from '@testing-library/react-native';
import type { ComponentProps } from 'react';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { busCodes } from '@/devtools/mock-backend/bus-boarding/bus-codes';
import { givePass } from '@/devtools/mock-backend/passes/passes-mock';
import { seedLiveTickets } from '@/devtools/mock-backend/tickets/seeded-tickets';
import { backend, noNetwork } from '@/testing/backend';
import { startStory } from '@/testing/fresh-app';
import { renderInApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { pass, settled } from '@/testing/time';
import { toasts } from '@/testing/toasts';
import { ONE_MORE } from '@/testing/ways/event-ticket-way';
import { selectBoardingView } from '../../../bus-boarding/code/boarding-view';
import { busOtpActions } from '../../../bus-boarding/code/bus-otp-slice';
import { lookUpBus } from '../../../bus-boarding/code/look-up-bus';
import { refreshPasses } from '../../../passes/refresh-passes';
import { refreshTicket } from '../../../tickets/spread-journey';
import { DestinationPickerWithSections } from '../../picker/DestinationPickerWithSections';
import { PickSourceDestinationFlow } from './PickSourceDestinationFlow';

const VEHICLE = 'GET /publicTransport/vehicleData/:type/:code';
const otp = busCodes.ordinary.code;
/**
 * Reads the store anew on each call. A value that has to be compared later must therefore be taken
 * out before the step that changes it.
 */
const view = () => selectBoardingView(store.getState(), otp);
const route = () => view().detectedRoute?.code;

/**
 * Goes the way of the rider: opens the field, types the name and presses the row whose ID ends in
 * 0-0-0. The name has to be one for which that row is the wanted stop. The wait at the end lets
 * the effects of the choice run.
 */
async function choose(end: 'source' | 'destination', name: string | undefined) {
  await rider.press(`selected-${end}`);
  await rider.type('destination-search', name ?? '');
  await rider.press(`${end}-station-item-0-0-0`);
  await pass(500);
}

beforeEach(async () => {
  await startStory('transit');
  dispatch(sessionActions.setBusOtpLastClickLocation({ latitude: 12.9754, longitude: 77.6066 }));
  // Awaited, so that tests can read routes and stops from `view` before they render anything.
  await settled(lookUpBus(otp));
});

async function open(params: ComponentProps<typeof PickSourceDestinationFlow> = { otp }) {
  renderInApp(<PickSourceDestinationFlow {...params} />);
  await pass(500);
}

test('who boards at the last stop is shown the way back, but only once', async () => {
  await open();
  const [there, back] = view().routes.map(({ code }) => code);
  // Boarding at the end of the route leaves that stop as the only destination, which is the
  // condition on which the hook turns the route round.
  await choose('source', view().sortedStations.at(-1)?.name);
  expect([route(), view().sourceStation?.name, toasts()]).toEqual([
    back,
    'MG Road Metro',
    ['DestinationStopRouteSwitched'],
  ]);

  // The same choice on the way back turns nothing, because the hook remembers that it has switched
  // since it was mounted. The route stays `back` and the count of toasts stays at 1.
  await choose('source', view().sortedStations.at(-1)?.name);
  expect([route(), toasts().length]).toEqual([back, 1]);
  // With two equal codes, the checks above would pass without any switch.
  expect(there).not.toBe(back);
});

test('the same on a route that was chosen by name', async () => {
  // The looked-up bus serves only to give a route code. The ride itself is opened by that code,
  // and `named` reads the state that belongs to it.
  const [there] = view().routes;
  await open({ otp: '', routeCode: there?.code });
  const named = () => selectBoardingView(store.getState(), '');
  expect(named().detectedRoute?.code).toBe(there?.code);
  await choose('source', named().sortedStations.at(-1)?.name);
  // The way back is another route code here and not another index, so its stops have to load
  // first.
  await pass(1000);
  expect([named().detectedRoute?.code, toasts()]).toEqual([
    there?.reverseRoute,
    ['DestinationStopRouteSwitched'],
  ]);
  // More than one stop to go to means that the rider no longer stands at the end of the shown
  // route.
  expect(named().destinationStopsList.length).toBeGreaterThan(1);
});

test('a stop of the other direction brings its route and the stop across the road', async () => {
  await open();
  const [, back] = view().routes;
  // The code is kept and not the name, since stops on the two sides of a road can share a name.
  const before = view().sourceStation?.code;
  const { sortedStations } = view();
  // The first stop lies behind the rider on the shown route, so it is found in a section of the
  // other one. Choosing it makes the hook change the route before it stores the destination.
  await choose('destination', sortedStations[0]?.name);
  expect([route(), view().destinationStation?.name]).toEqual([back?.code, sortedStations[0]?.name]);
  expect(view().sourceStation?.code).not.toBe(before);
  expect(toasts()).toEqual(['SourceStopChanged']);
  // The bus whose code was typed goes the other way.
  expect(
    await rider.sees(/^This bus goes towards Kadugodi\. For Majestic take the 335E across the road\.$/),
  ).toBe(true);
});

test('a second line that runs the same way isn’t the one across the road', async () => {
  const { data } = store.getState().busOtp[otp] ?? {};
  const [there] = data?.routes ?? [];
  if (!data || !there) throw new Error('The bus has no route');
  // Runs like the first route but has its own code and no reverse route. A check that took any
  // index above 0 for the way back would warn here wrongly.
  const another = { ...there, code: 'another', reverseRoute: undefined };
  const mappings = data.routeStopMappings.filter(({ routeCode }) => routeCode === there.code);
  // Each stop of the first route is repeated under the new code, so both routes have the same
  // stops in the same order.
  const routeStopMappings = [...mappings, ...mappings.map(each => ({ ...each, routeCode: another.code }))];
  const payload = { ...data, routes: [there, another], routeStopMappings };
  dispatch(busOtpActions.setBusOtpData({ otp, payload }));
  dispatch(busOtpActions.selectRouteByIndex({ otp, payload: 1 }));
  // The payload is read after the route was selected, so the stop comes from the list of
  // `another`.
  dispatch(busOtpActions.updateDestinationStation({ otp, payload: view().destinationStopsList[3] }));
  await open();
  // Without a destination the warning couldn't appear in any case, and the next check would prove
  // nothing.
  expect([route(), !!view().destinationStation]).toEqual([another.code, true]);
  expect(await rider.sees('wrong-direction')).toBe(false);
});

test('for the next ride on the same bus, the rider chooses anew', async () => {
  await open();
  await choose('source', view().sortedStations[4]?.name);
  await choose('destination', view().destinationStopsList[3]?.name);
  // As after a purchase, which leaves the screen without a press on “back”.
  await cleanupAsync();
  // Unmounting has run the clean-up of the hook, which forgets the ride. The new look-up has to
  // bring back the boarding stop of the start, not the fifth stop that was chosen above.
  await settled(lookUpBus(otp));
  expect([view().sourceStation?.name, view().destinationStation]).toEqual(['MG Road Metro', undefined]);
});

test('a bus at its last stop isn’t said to go the other way, since it turns round there', async () => {
  const last = view().sortedStations.at(-1);
  // With the rider at the end of the first route, no further stop lies ahead of the bus. The hook
  // warns only if more than one stop is left in that section.
  dispatch(busOtpActions.setRiderPosition({ otp, payload: last }));
  await open();
  await choose('destination', 'Domlur');
  expect([view().sourceStation?.name, view().destinationStation?.name]).toEqual([last?.name, 'Domlur']);
  expect(await rider.sees('wrong-direction')).toBe(false);
});

test('a bus that was found yesterday is asked for anew: today it may run elsewhere', async () => {
  await open();
  // The look-up before the test and the first opening cost one request between them.
  expect(backend.sent(VEHICLE)).toHaveLength(1);
  await cleanupAsync();
  // Moves the clock on by 24 × 60 × 60,000 = 86,400,000 ms while the store stays as it is, so the
  // age of the answer is all that changes.
  jest.setSystemTime(Date.now() + 24 * 60 * 60_000);
  await open();
  expect(backend.sent(VEHICLE)).toHaveLength(2);
});

test('nobody gets off where they board', async () => {
  await open();
  const stop = view().destinationStopsList[3];
  await choose('destination', stop?.name);
  expect(view().destinationStation?.name).toBe(stop?.name);
  // The new boarding stop wins: the hook shows the toast and still sets the source, and the
  // destination has to be gone after that.
  await choose('source', stop?.name);
  expect([view().sourceStation?.name, view().destinationStation]).toEqual([stop?.name, undefined]);
  expect(toasts()).toEqual(['SourceAndDestinationCannotBeSame']);
});

test('who boards where a one-way route ends is told so, and sees no blank list', async () => {
  // The picker is rendered by itself here, with the boarding stop as the only stop of its section.
  // In the whole screen, a route with a way back would be turned round instead.
  const last = view().sortedStations.slice(-1);
  renderInApp(
    <DestinationPickerWithSections
      stationSections={[{ title: '', type: 'Towards', stations: last }]}
      sourceStation={last[0]}
      onSelectStation={() => undefined}
    />,
  );
  expect(await rider.sees(/route ends here/)).toBe(true);
});

test('whoever travels with the rider still does when they get off somewhere else', async () => {
  await open();
  await choose('destination', view().destinationStopsList[3]?.name);
  expect(await rider.sees('ticket-passengers', 10_000)).toBe(true);
  await rider.press('ticket-passengers');
  await rider.press(ONE_MORE);
  await rider.press('ticket-selector-close');
  // Another destination on the same route, index 5 after index 3, so the only thing that changes
  // is where the ride ends. The second passenger added above must still be counted.
  await choose('destination', view().destinationStopsList[5]?.name);
  expect(await rider.sees('ticket-passengers', 10_000)).toBe(true);
  expect(screen.getByTestId('ticket-passengers')).toHaveTextContent('2');
});

test('whose pass covers the bus shows it there without entering the code again', async () => {
  givePass('GOLD', -2);
  // The pass was given to the mock backend, so the app has to fetch it before the screen opens.
  await settled(refreshPasses());
  await open();
  await choose('destination', view().destinationStopsList[3]?.name);
  await rider.press('use-pass-on-bus');
  await pass(2000);
  // An array in toMatchObject must match in length too, so this also checks that the pass was
  // verified just once.
  expect(backend.bodies('POST /multimodal/pass/:id/verify')).toMatchObject([{ vehicleNumber: otp }]);
  expect(toasts()).toContain('PassIsVerified');
});

test('another route that doesn’t load sells no ticket for the one before', async () => {
  await open();
  await choose('destination', view().destinationStopsList[3]?.name);
  // Shows that a ticket was on offer for the first route. Otherwise the missing footer at the end
  // would say nothing.
  expect(await rider.sees('ticket-total', 10_000)).toBe(true);
  jest.spyOn(console, 'error').mockImplementation(() => {});
  backend.answer('GET /frfs/route/:code/', noNetwork);
  // Uses the same `otp` as before, now with a route code whose request fails. Stops known from the
  // first route must not bring the footer back.
  await open({ otp, routeCode: '500D-UP' });
  await pass(5000);
  expect(await rider.sees(/^(retry|try again)$/i)).toBe(true);
  expect(await rider.sees('payment-footer')).toBe(false);
});

test('a ticket that is being bought for one route isn’t paid once the rider has chosen another', async () => {
  // This bus has more than two routes, without which RouteSelectionModal wouldn't render the
  // `choose-route` button.
  const { code } = busCodes.variants;
  await settled(lookUpBus(code));
  await open({ otp: code });
  const shown = () => selectBoardingView(store.getState(), code);
  // A stop that each section contains stays a valid destination when the route changes, so the
  // test turns on the payment alone. Names are compared, because the codes can differ between
  // routes.
  const ofAll = shown().destinationStopsList.find(({ name }) =>
    shown().filteredRouteSections.every(({ stations }) => stations.some(stop => stop.name === name)),
  );
  await choose('destination', ofAll?.name);
  expect(await rider.sees('ticket-total', 10_000)).toBe(true);
  // Holds the confirmation back for 5 seconds. The rider changes the route about 1 second after
  // paying, so the answer comes when another route is shown.
  backend.delay('POST /frfs/quote/v2/:id/confirm', 5000);
  await rider.press('journey-info-pay-button');
  await pass(1000);
  await rider.press('choose-route');
  await rider.press(`route-option-${shown().routes[1]?.code}`);
  // Long enough for the delayed confirmation to arrive, so the check on the payment below isn't
  // merely too early.
  await pass(20_000);
  expect([shown().currentRouteIndex, shown().destinationStation?.name]).toEqual([1, ofAll?.name]);
  expect(store.getState().session.paymentSdkActive).toBe(false);
  expect(await rider.sees('ticket-total')).toBe(true);
});

test('the stops of a bus load again after their screen was left, also once the network is back', async () => {
  await open();
  await rider.press('pick-stops-close');
  // Closing resets the slice, so the next opening has no routes to fall back on and must ask the
  // backend.
  expect(view().routes).toEqual([]);
  await cleanupAsync();
  jest.spyOn(console, 'error').mockImplementation(() => {});
  jest.spyOn(console, 'warn').mockImplementation(() => {});
  backend.answer(VEHICLE, noNetwork);
  await open();
  await pass(5000);
  backend.answer(VEHICLE);
  await rider.press(/^(retry|try again)$/i);
  expect(await rider.sees('selected-source', 10_000)).toBe(true);
  expect(view().sortedStations.length).toBeGreaterThan(1);
});

test.each([
  ['of a bus', VEHICLE, { otp }],
  ['of a line', 'GET /frfs/route/:code/', { otp: '', routeCode: '500D-UP' }],
])('the stops %s that got lost come by themselves once the network is back', async (_, call, params) => {
  // Drops what the look-up before the test has stored, which would otherwise supply the stops
  // without a request.
  dispatch(busOtpActions.resetState());
  for (const level of ['warn', 'error'] as const) jest.spyOn(console, level).mockImplementation(() => {});
  backend.answer(call, noNetwork);
  await open(params);
  await pass(5000);
  expect(await rider.sees(/^(retry|try again)$/i)).toBe(true);
  backend.answer(call);
  // The retry button was only looked for and not pressed, so the stops can come only from an
  // attempt that the app makes by itself.
  expect(await rider.sees('selected-source', 20_000)).toBe(true);
});

test.each([
  ['the rest of a ride that is paid for', '335E-UP', 'Residency Road', 'Whitefield', true],
  ['a ride that begins before it', '335E-UP', 'Mahatma Gandhi Road', 'Whitefield', false],
  ['a part of the way back', '335E-DOWN', 'Domlur', 'Residency Road', false],
  ['a part of the way by a line on which the ticket isn’t good', '201-UP', 'Residency Road', 'Domlur', false],
])('who buys %s is asked whether they want another ticket if theirs is good there', async (...way) => {
  const [, routeCode, from, to, isAsked] = way;
  const [journeyId = ''] = await settled(seedLiveTickets(['bus']));
  // Seeding puts the ticket into the mock backend; the refresh brings it into the app, which has
  // to know it before the rider buys another.
  await settled(refreshTicket(journeyId));
  await open({ otp: '', routeCode });
  await choose('source', from);
  await choose('destination', to);
  await rider.press('journey-info-pay-button');
  expect(await rider.sees('earlier-purchase', 5000)).toBe(isAsked);
});
