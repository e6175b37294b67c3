/*
 * Runs the whole app on a scenario and checks which buttons stay above the screens while something
 * goes on, such as a siren, an SOS, a shared location or a held ticket. Each test opens a story
 * before it renders the app, then changes the scenario, moves between screens and lets time pass.
 * The buttons are found by `at-hand-` and the id of their mark; the effect of a press is read from
 * the route in front or from the store. The last test looks at the review's own safety pill
 * instead.
 */
import { act, cleanupAsync, screen, within } from '@testing-library/react-native/pure';
import { goBack, navigate } from '@/app/routes/navigate';
import { navigationRef } from '@/app/routes/navigation-ref';
import { gotoStage } from '@/app/session/goto-stage';
import { dispatch, store } from '@/app/store/store';
import { bookingApi } from '@/booking/endpoints/booking-endpoints';
import { booked, legBy, sampleJourney } from '@/devtools/journey-simulation/sample-legs';
import { friend } from '@/devtools/mock-backend/safety/mock-friend';
import { scenarioEngine } from '@/devtools/mock-backend/scenario-engine';
import { openStory } from '@/devtools/stories/open-story';
import { locationAccess } from '@/platform/location/location-access';
import { resetCall, selectVoiceCall } from '@/ride/trip/call/in-app/call-slice';
import { changeRecorder, selectRecorder } from '@/safety/recording/safety-recorder';
import { startLocationSharing } from '@/safety/sharing/start-sharing';
import { activateSos } from '@/safety/sos/countdown';
import { markSosSafe } from '@/safety/sos/mark-safe';
import { startSiren } from '@/safety/sos/siren';
import { sosRideOf } from '@/safety/sos/sos-ride';
import { getSirenPlaying } from '@/safety/sos/sos-slice';
import { fakeLocationService } from '@/testing/fake-location-service';
import { freshApp, startStory, turn } from '@/testing/fresh-app';
import { renderApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { pass, settled } from '@/testing/time';
import { toasts } from '@/testing/toasts';
import { addJourneyToMMKV } from '@/transit/tickets/offline-tickets';

// The `pure` entry of the testing library doesn't unmount anything by itself, so a rendered app
// would last into the next test.
afterEach(cleanupAsync);

const front = () => navigationRef.getCurrentRoute()?.name;
const sees = (sign: string) => rider.sees(sign, 20_000);

test('a siren, a recording and a call that go on when the ride has ended can be ended on every screen', async () => {
  await startStory('riding');
  turn('setDriving', false);
  await renderApp();
  expect(await sees('ride_confirmed_safety')).toBe(true);
  await act(async () => navigate('safetyTab_homeScreen'));
  // All three are begun directly, without the screens that normally lead to them, so that they run
  // at the same time.
  await act(async () => {
    startSiren();
    changeRecorder({ status: 'recording', startedAt: Date.now() });
    resetCall({ callState: 'connected', isMinimised: true });
  });
  await pass(1000);
  // The same moment gives two answers: on this screen the siren gets no button but the call does,
  // because each mark decides by the screen in front whether it is out of reach.
  expect([await rider.sees('at-hand-siren'), await rider.sees('at-hand-call')]).toEqual([false, true]);

  await rider.turn('setPhase', 'RIDE_COMPLETED');
  await act(async () => navigate('homeTab_homeScreen'));
  await pass(2000);
  // The review stands in front although the test went to the home tab, so the buttons below are
  // pressed above a screen that the ride's end has brought.
  expect(front()).toBe('reviewAndFeedback');
  for (const mark of ['siren', 'recording', 'call']) await rider.press(`at-hand-${mark}`);
  await pass(1000);
  // Read only after all three presses, so it also shows that ending one leaves the others within
  // reach.
  const state = store.getState();
  expect([getSirenPlaying(state), selectRecorder(state).status, selectVoiceCall(state).isMinimised]).toEqual([
    false,
    'none',
    false,
  ]);
  await act(async () => resetCall());
});

test('a recording can be ended at the tools, also once an SOS goes to the police, who take none', async () => {
  await startStory('riding');
  turn('setDriving', false);
  turn('setSwitch', 'safetyFlow', 'POLICE');
  await renderApp();
  await rider.press('ride_confirmed_safety');
  expect(await sees('safety-tool-PlaySiren')).toBe(true);
  await pass(3000);
  // With the police flow the recording tool is gone, but a recording that already runs has to
  // bring it back, or nothing here could end it.
  expect(await rider.sees('safety-tool-RecordAudio')).toBe(false);
  await act(async () => changeRecorder({ status: 'recording', startedAt: Date.now() }));
  expect(await rider.sees('safety-tool-RecordAudio')).toBe(true);
  await act(async () => changeRecorder({ status: 'none' }));
});

test('who has left the screen of a running SOS gets back to it from home and from the profile', async () => {
  await startStory('home');
  await renderApp();
  await act(async () => activateSos('test', { isRideEnded: false, passenger: 'rider' }));
  await pass(8000);
  for (const tab of ['homeTab_homeScreen', 'profileTab_homeScreen'] as const) {
    await act(async () => navigate(tab));
    await rider.press('at-hand-sos');
    expect(front()).toBe('safetyTools');
  }
  // The last press has led to the SOS screen itself, where a button that leads there has no use.
  expect(await rider.sees('at-hand-sos')).toBe(false);
});

test('a rider who shares their location after a ride sees so at home, can end it there, and is told once its time is over', async () => {
  await startStory('home');
  fakeLocationService();
  jest.spyOn(locationAccess, 'areServicesOn').mockResolvedValue(true);
  turn('setEdition', 'rombuDuzar');
  await renderApp();
  // `void` drops what the call returns, so `act` doesn't wait for it.
  const share = () => act(async () => void startLocationSharing({ mode: 'link', duration: 900 }));
  await share();
  await rider.press('at-hand-sharing');
  expect(front()).toBe('liveLocationSharing');
  await rider.press('live-location-stop');
  await act(async () => navigate('homeTab_homeScreen'));
  await pass(1000);
  // Ending the sharing by hand takes the button away without a toast; only the end of its time,
  // below, is told.
  expect([await rider.sees('at-hand-sharing'), toasts()]).toEqual([false, []]);
  await share();
  // A share of 900 seconds is over after 900,000 ms, so this passes a minute more than it lasts.
  await pass(960_000);
  expect([await rider.sees('at-hand-sharing'), toasts()]).toEqual([false, ['SosLocationNotShared']]);
});

test.each([
  ['vazaveTindel', true],
  ['velkaRombu', false],
] as const)(
  'in %s, home keeps the way to help at hand for a while after a ride, where no tab leads there: %s',
  async (edition, isAtHand) => {
    freshApp();
    await settled(openStory('rate-ride', edition));
    await renderApp();
    await rider.press('review_feedback_skip_to_home');
    await pass(1000);
    // The route is compared together with the button, so a missing button can't be the result of
    // being on another screen.
    expect([front(), await rider.sees('at-hand-safety')]).toEqual(['homeTab_homeScreen', isAtHand]);
    await rider.turn('advanceClock', 16 * 60_000);
    await pass(60_000);
    expect(await rider.sees('at-hand-safety')).toBe(false);
  },
);

test('neither the way back to an SOS nor its ride calls it active before it is sent', async () => {
  await startStory('riding');
  turn('setDriving', false);
  await renderApp();
  expect(await sees('ride_confirmed_safety')).toBe(true);
  // Gives queries bound to the button, so a text found with them can't come from the home screen
  // behind it.
  const markAtHome = async () => {
    await act(async () => navigate('homeTab_homeScreen'));
    expect(await sees('at-hand-sos')).toBe(true);
    return within(screen.getByTestId('at-hand-sos'));
  };
  // Waits for the ride's screen first, so that `false` means the label is absent and not that the
  // screen has yet to come. `queryByText` gives null where `getByText` would throw.
  const isRideAlarmed = async () => {
    await act(async () => navigate('liveTab_homeScreen'));
    expect(await sees('ride_confirmed_safety')).toBe(true);
    return !!screen.queryByText('SOS: On');
  };
  // The network has to break before the SOS begins, or it could be sent at once and the state in
  // between would never show.
  turn('setNetwork', 'broken');
  await act(async () => activateSos('test', { isRideEnded: false, passenger: 'rider' }));
  await pass(8000);
  expect((await markAtHome()).getByText('SOS not sent yet')).toBeTruthy();
  expect(await isRideAlarmed()).toBe(false);
  turn('setNetwork', 'okay');
  // Nothing starts the SOS again: once the network is back, the app has to send the waiting one
  // within this minute.
  await pass(60_000);
  expect((await markAtHome()).getByText('SOS is active')).toBeTruthy();
  expect(await isRideAlarmed()).toBe(true);
});

test.each([
  ['on foot', () => {}],
  ['in the ride that they share', friend.sharesRide],
])('a friend who needs help %s and a held ticket are in reach while drivers are asked', async (_, begin) => {
  await startStory('looking-for-driver');
  turn('setNobodyAnswers', true);
  const leg = legBy('Metro', 0, { tickets: ['code'] }, { bookingStatus: booked('FRFSTicket ACTIVE') });
  const createdAt = new Date().toISOString();
  // The ticket is stored on the device before the app renders, beside a search that knows nothing
  // of it.
  addJourneyToMMKV({ ...sampleJourney, createdAt, journeyStatus: 'CONFIRMED', legs: [leg] });
  await renderApp();
  expect(await sees('looking-for-rides')).toBe(true);
  // Sharing the ride has to come before the call for help; on foot this step does nothing.
  begin();
  await pass(1000);
  friend.raisesSos();
  await pass(6000);
  await pass(60_000);
  await rider.press('at-hand-friend-in-need');
  expect(front()).toBe('followRide');
  await act(async () => goBack());
  await rider.press('at-hand-ticket');
  expect(front()).toBe('ticketsTab_homeScreen');
  await act(async () => navigate('homeTab_homeScreen'));
  // Both detours, to the friend and to the ticket, must leave the search running.
  expect(await sees('looking-for-rides')).toBe(true);
});

test.each(['velkaRombu', 'ulvo'] as const)(
  'in %s, who sits in a cab and looks for another trip finds help and their shared location at every step',
  async edition => {
    fakeLocationService();
    freshApp();
    await settled(openStory('riding', edition));
    turn('setDriving', false);
    await renderApp();
    expect(await sees('ride_confirmed_safety')).toBe(true);
    await act(async () => void startLocationSharing({ mode: 'link', duration: 900 }));
    await act(async () => navigate('homeTab_homeScreen'));
    for (const stage of ['UniversalSearch', 'Search', 'ConfirmPickup', 'ChooseRide'] as const) {
      await act(async () => gotoStage(stage, 'test'));
      await pass(2000);
      const marks = [await rider.sees('at-hand-safety'), await rider.sees('at-hand-sharing')];
      // The stage is part of the comparison only so that a failure names the step where a button
      // was missing.
      expect([stage, ...marks]).toEqual([stage, true, true]);
    }
  },
);

// The last column holds functions because the table is built when the tests are declared, long
// before there is a ride for a driver to leave.
test.each([
  ['nobody else is looked for', 'search-end', () => turn('setPhase', 'DRIVER_CANCELLED')],
  ['the next one is looked for', 'looking-for-rides', () => turn('replaceDriver')],
])('who was left by their driver still has the way to help: %s', async (_, shown, leaves) => {
  await startStory('driver-arrived');
  // With no driver answering, the search for the next one stays on the screen long enough to be
  // checked.
  turn('setNobodyAnswers', true);
  await renderApp();
  expect(await sees('ride_confirmed_safety')).toBe(true);
  await act(async () => leaves());
  expect(await sees(shown)).toBe(true);
  await rider.press('at-hand-safety');
  expect(front()).toBe('safetyTools');
});

test.each([
  ['velkaRombu', true],
  ['ulvo', true],
  ['corvane', false],
] as const)(
  'in %s, who waits for a driver finds help without calling the search off, also once nobody has come; an SOS: %s',
  async (edition, hasSos) => {
    freshApp();
    await settled(openStory('looking-for-driver', edition));
    turn('setNobodyAnswers', true);
    await renderApp();
    expect(await sees('looking-for-rides')).toBe(true);
    await rider.press('at-hand-safety');
    expect(await sees('safety-tools')).toBe(true);
    // Calling the police is offered in all three editions; the SOS button only where the table
    // says so.
    expect([await rider.sees(/^Call police/), await rider.sees('safety_sos_button')]).toEqual([true, hasSos]);
    await act(async () => goBack());
    expect(await sees('looking-for-rides')).toBe(true);
    // Long enough for the unanswered search to end by itself, after which the way to help must
    // still be there.
    await pass(400_000);
    expect(await sees('search-end')).toBe(true);
    await rider.press('at-hand-safety');
    expect(front()).toBe('safetyTools');
  },
);

test('the review tells of an SOS as the ride did, until the rider is safe', async () => {
  await startStory('rate-ride');
  await renderApp();
  // A function, so that each check looks the pill up anew after the screens have changed.
  const pill = () => within(screen.getByTestId('review_feedback_safety'));
  expect(await sees('review_feedback_safety')).toBe(true);
  await act(async () => activateSos('test', sosRideOf(store.getState())));
  await pass(8000);
  // As after a restart.
  const { bookingId } = scenarioEngine.getState();
  await act(async () => void dispatch(bookingApi.endpoints.getBookingDetails.initiate(bookingId ?? '')));
  await pass(2000);
  await act(async () => goBack());
  // The label has to survive the booking being fetched again, and gives way only once the rider is
  // marked safe.
  expect(pill().getByText('SOS: On')).toBeTruthy();
  await act(async () => void markSosSafe());
  await pass(2000);
  expect(pill().getByText('Safety')).toBeTruthy();
});
