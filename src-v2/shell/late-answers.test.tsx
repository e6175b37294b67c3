/*
 * Checks what answers that come late may do to the screen in front. Each story starts the app
 * against the mock backend, slows its answers down only once the app is up, presses something, and
 * lets time pass before it reads the front route. If an SOS is raised meanwhile, its screen has to
 * stay.
 */
import { act, cleanupAsync } from '@testing-library/react-native/pure';
import * as uploads from '@/app/files/upload-file';
import { navigate } from '@/app/routes/navigate';
import { navigationRef } from '@/app/routes/navigation-ref';
import { dialled } from '@/devtools/mock-backend/safety/mock-phone';
import { triggerHomeAction } from '@/home/actions/home-actions';
import { locationAccess } from '@/platform/location/location-access';
import { reportSafetyAudioIssue } from '@/safety/recording/report-safety-audio';
import { reportSafetyIssue } from '@/safety/report-safety-issue';
import { goOnSharing } from '@/safety/sharing/start-sharing';
import { activateSos } from '@/safety/sos/countdown';
import { showCallingPolice } from '@/safety/sos/sos-commands';
import { openQuestionsAbout } from '@/support/faq/open-questions';
import { backend } from '@/testing/backend';
import { fakeLocationService } from '@/testing/fake-location-service';
import { startStory, turn } from '@/testing/fresh-app';
import { renderApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { pass } from '@/testing/time';
import { toasts } from '@/testing/toasts';

/**
 * Longer than the one second within which `beginIncomingLead` opens its target at once, whatever
 * the rider did since.
 */
const LATE_MS = 3000;
const front = () => navigationRef.getCurrentRoute()?.name;

/**
 * The upload itself is mocked and answers at once, so only the calls to the backend are late. Its
 * id `f-1` comes back in the last test, as the media file of the issue.
 */
function sendRecording() {
  jest.spyOn(uploads, 'uploadFile').mockResolvedValue({ fileId: 'f-1' });
  const file = { uri: 'file:///kept.m4a', fileName: 'kept.m4a', contentType: 'audio/mpeg' };
  return reportSafetyAudioIssue(file, undefined);
}
/**
 * Looks four times, 3 s apart, and not just at the end: over these 12 s several delayed calls can
 * follow one another, and each answer could bring another screen to the front.
 */
async function staysAtSos() {
  act(() => activateSos('shake', { isRideEnded: false, passenger: 'rider' }));
  for (let i = 0; i < 4; i++) {
    await pass(LATE_MS);
    expect(front()).toBe('safetyTools');
  }
}

// The `pure` entry of the library doesn't clean up by itself, so without this a rendered app would
// live on into the next test.
afterEach(cleanupAsync);

// Each row holds a name, the press, and the route that its answer opens. Both tests run for each
// row and expect the same route: one directly, the other by way of the toast.
describe.each<[string, () => unknown, opened: string]>([
  ['help from the CRM', () => reportSafetyIssue('r-1'), 'kaptureWebViewScreen'],
  ['answers about a subject', () => openQuestionsAbout('BUS_PASS'), 'metroIssueFaqScreen'],
  ['support with a recording', sendRecording, 'reportIssueChatScreen'],
  [
    'the location that is shared again',
    () => goOnSharing({ until: Date.now() + 3_600_000, followers: [] }),
    'liveLocationSharing',
  ],
  ['the city’s boats', () => triggerHomeAction('openBoating', {}), 'EventDetails'],
])('%s that comes late', (_, press, opened) => {
  beforeEach(async () => {
    fakeLocationService();
    jest.spyOn(locationAccess, 'areServicesOn').mockResolvedValue(true);
    await startStory('safety');
    turn('setSwitch', 'helpChannel', 'crm');
    await renderApp();
    await pass(3000);
    // Set after the start has had its 3 s, so that only what the press asks for is late.
    backend.delay('*', LATE_MS);
    await act(async () => navigate('profileTab_homeScreen'));
    // `void` drops the promise of the press, so `act` ends while the answer is still on its way.
    await act(async () => void press());
    // One second of the three is used up here, so both tests begin before the first delayed
    // answer.
    await pass(1000);
  });

  test('opens for who waits for it', async () => {
    await pass(4 * LATE_MS);
    expect(front()).toBe(opened);
  });

  test('covers no SOS, and is offered', async () => {
    await staysAtSos();
    // The answer that was held back is kept in the toast, and its button opens the same screen
    // after all.
    await rider.press('toast-button');
    await pass(1000);
    expect(front()).toBe(opened);
  });
});

test.each([
  ['in the longer list of recent trips', ['home-view-more', 'recent_trip_row_1']],
  ['for a journey', ['home_service_velkatransit', 'video_sheet_button', 'saved-place-Work']],
])('a place chosen %s, and found late, leaves an SOS in front', async (_, presses) => {
  fakeLocationService();
  await startStory('home');
  await renderApp();
  await pass(5000);
  for (const press of presses) {
    // Only the last press is answered late. The ones before it need quick answers, because the
    // next thing to press must be on the screen within a second.
    if (press === presses.at(-1)) backend.delay('*', LATE_MS);
    await rider.press(press);
    await pass(1000);
  }
  await staysAtSos();
});

describe('in the safety tools', () => {
  beforeEach(async () => {
    fakeLocationService();
    await startStory('safety');
    turn('setSwitch', 'helpChannel', 'crm');
    await renderApp();
    await pass(3000);
    await act(async () => navigate('safetyTools', {}));
    await pass(2000);
    backend.delay('*', LATE_MS);
  });

  test('help that comes late lets the countdown to the police run out, also on the tab', async () => {
    await act(async () => navigate('safetyTab_homeScreen'));
    reportSafetyIssue('r-1');
    await pass(1000);
    act(showCallingPolice);
    // Long enough for the late help to arrive and for the countdown to end. One dialled number
    // shows that the help neither stopped the call nor caused a second one.
    await pass(10_000);
    expect([front(), dialled.get().list.length]).toEqual(['safetyTab_homeScreen', 1]);
  });

  test('who asks for help again on another screen gets it there', async () => {
    reportSafetyIssue('r-1');
    await pass(1000);
    await act(async () => navigate('emergencyHelplines'));
    // The same issue is asked about again while the first answer is still 2 s away. The empty list
    // of toasts shows that the first request leaves no offer behind.
    reportSafetyIssue('r-1');
    await pass(10_000);
    expect([front(), toasts()]).toEqual(['kaptureWebViewScreen', []]);
  });

  test('a recording reaches support also where their chat isn’t opened', async () => {
    void sendRecording();
    await act(async () => navigate('emergencyHelplines'));
    await pass(4 * LATE_MS);
    expect(front()).toBe('emergencyHelplines');
    // The front route alone wouldn't show that anything was sent, so the body of the request is
    // checked too.
    expect(backend.bodies('POST /issue')).toMatchObject([{ mediaFiles: ['f-1'], createTicket: true }]);
  });
});
