/*
 * Checks that a running search for a driver survives whatever else the rider opens, and that the
 * same entries lead on once the search has run out. Both tests start from the same story and take
 * their actions from one table of entries, keyed by a readable name. The first compares a snapshot
 * of the store before and after each entry, then draws the app and cancels the search through its
 * button. The second waits for the stage at which nobody has come and then expects a new stage.
 */
import { act, cleanupAsync, screen } from '@testing-library/react-native/pure';
import { selectSearchId } from '@/app/rider/user-selectors';
import { navigate } from '@/app/routes/navigate';
import { store } from '@/app/store/store';
import { AIRPORT } from '@/devtools/mock-backend/city/mock-places';
import { triggerHomeAction } from '@/home/actions/home-actions';
import { serviceItems } from '@/home/services-tab/service-items';
import { onTabPress } from '@/home/tabs/on-tab-press';
import { applyRiderPlace } from '@/home/use-where-rider-stands';
import { startRental, startRideTo } from '@/places/search/start/start-search';
import { abandonDeposit } from '@/ride/lifecycle/deposit/abandon-deposit';
import { checkFlowStatus } from '@/ride/lifecycle/flow-status/check-flow-status';
import { searchFromGate } from '@/ride/pickup-gates/gate-directions';
import { backend } from '@/testing/backend';
import { startStory, turn } from '@/testing/fresh-app';
import { renderApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { eventually, pass, settled } from '@/testing/time';
import { goToHome, goToPasses, goToTickets, leavePurchase } from '@/transit/live/exits';
import { followLink } from './incoming-links/follow-link';

jest.setTimeout(180_000);
// The "pure" import leaves out the library's automatic cleanup, so it has to be registered here.
afterEach(cleanupAsync);

/** All that the search for a driver needs, so that it can be shown and called off. */
function searchOnScreen() {
  // The snapshot holds plain values, since it is compared as JSON. Places are reduced to their
  // titles, so a change of coordinates alone would go unnoticed.
  const state = store.getState();
  const { bottomSheetStage, searchedSource, searchedStops, fareProductType, pickupTime } = state.session;
  const places = [searchedSource, ...searchedStops].map(place => place?.title);
  return { id: selectSearchId(state), bottomSheetStage, places, fareProductType, pickupTime };
}

/**
 * A place in the session spells its longitude "lng", while the mock place and the banner's data
 * use "lon".
 */
const airport = { title: 'Airport', lat: AIRPORT.lat, lng: AIRPORT.lon, serviceable: true };
const home = (name: string, actionData: unknown, source?: string) =>
  triggerHomeAction(name, { actionData, source });
const link = (query: string) => followLink(`https://www.rombu.example/u?${query}`);

/** What a rider can press, open or run into elsewhere in the app. */
const entries: Record<string, () => unknown> = {
  ...Object.fromEntries(
    Object.entries(serviceItems).map(([tag, item]) => [`the service ${tag}`, () => item?.onPress()]),
  ),
  'the home tab': () => onTabPress('HomeTab'),
  'another tab': () => onTabPress('ServicesTab'),
  'where are you going': () => home('navigateToStage', 'Search'),
  'the stage of the fares': () => home('navigateToStage', 'ChooseRide'),
  'public transport': () => home('showVelkaTransitPopup', undefined),
  'a destination from a banner': () =>
    home('destination', { lat: AIRPORT.lat, lon: AIRPORT.lon, name: 'Airport' }),
  'a rental': () => home('navigateTo', 'extendedBookingNavigator'),
  'a rental from here': () => startRental(2, 'test'),
  'a place in a list': () => startRideTo(airport, 'test'),
  'directions to a gate': () => searchFromGate(),
  'the shortcut to the search': () => link('vp=widgetSearch'),
  'the shortcut home': () => link('vp=widgetHome'),
  'a place that a friend has shared': () =>
    followLink(`https://www.rombu.example/share?text=${AIRPORT.lat},${AIRPORT.lon}`),
  'a link to a ticket': () => link('travelMode=Metro'),
  'a ticket that is bought': () => leavePurchase(goToHome),
  'the way to the tickets': () => goToTickets(),
  'the way to the passes': goToPasses,
  'a deposit that is left': () => abandonDeposit({ bookingId: null, unpaid: false }),
  'a rider who moves on': () => applyRiderPlace({ location: airport }),
};

test('whatever the rider turns to, the search for their driver stays on screen and can be called off', async () => {
  await startStory('looking-for-driver');
  turn('setNobodyAnswers', true);
  await settled(checkFlowStatus(true));
  // Taken once, after the flow status has brought the search into the store. The stage is checked
  // next, because comparing with a snapshot of some other stage would prove nothing about the
  // search.
  const before = searchOnScreen();
  expect(before.bottomSheetStage).toBe('LookingForRides');

  // Differences are gathered by name, so one failure lists them together. The entries run one
  // after another on the same store and the snapshot isn't renewed, so one lasting disturbance
  // also marks those after it: look at the first name first.
  const disturbed: Record<string, unknown> = {};
  for (const [name, open] of Object.entries(entries)) {
    // The result isn't awaited, so an entry that waits for something can't hold up the loop. The
    // time that passes next lets its later steps reach the store before the comparison.
    void open();
    await pass(1500);
    const now = searchOnScreen();
    if (JSON.stringify(now) !== JSON.stringify(before)) disturbed[name] = now;
  }
  expect(disturbed).toEqual({});

  // The comparisons above concern the store. From here on it is the drawn screen that has to show
  // the search and its cancel button.
  await renderApp();
  await act(async () => navigate('homeTab_homeScreen'));
  // Right after a start the screens are drawn once more.
  await pass(3000);
  expect(await rider.sees('looking-for-rides', 20_000)).toBe(true);
  await rider.press('cancel-search');
  // Exactly one call is expected, so a press that cancelled twice would fail as well.
  await eventually(() => expect(backend.calls('POST /estimate/:id/cancel')).toHaveLength(1));
  await eventually(() => expect(screen.queryByTestId('looking-for-rides')).toBeNull());
});

// The third value is the expected title of the first stop: null stands for no title at all,
// undefined leaves the destination unchecked.
test.each([
  ['the shortcut to the search', 'Search', null],
  ['a place that a friend has shared', 'ConfirmPickup', 'Kempegowda International Airport'],
  ['the home tab', 'Home', undefined],
])('once nobody has come, %s leads on from that search', async (name, stage, destination) => {
  await startStory('looking-for-driver');
  turn('setNobodyAnswers', true);
  await settled(checkFlowStatus(true));
  await renderApp();
  // The entry has to wait for this stage, since during the search it is expected to change
  // nothing.
  await eventually(() => expect(searchOnScreen().bottomSheetStage).toBe('RetryBoostedSearch'), 240_000);
  // A name that isn't in the table does nothing here, and the test then fails while waiting for
  // the stage.
  void entries[name]?.();
  await eventually(() => expect(searchOnScreen().bottomSheetStage).toBe(stage));
  const [stop] = store.getState().session.searchedStops;
  // A missing stop becomes null, so "no destination" can be told from "not checked".
  if (destination !== undefined) expect(stop?.title ?? null).toBe(destination);
});
