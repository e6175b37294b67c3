/*
 * Tests the pickup note from its text helper up to the ride screen. Some tests call the endpoints
 * through the store, with the backend's answer set beforehand; the later ones start a story,
 * render the app and then press and type as a rider would. They check the screen, the store and
 * what the backend received, since a note has to agree in all three.
 */
import { act, cleanupAsync, screen } from '@testing-library/react-native/pure';
import { selectBookingId, selectRider } from '@/app/rider/user-selectors';
import { navigationRef } from '@/app/routes/navigation-ref';
import { dispatch, store } from '@/app/store/store';
import { selectBookingWithId } from '@/booking/store/booking-selectors';
import { keyValueStore } from '@/platform/storage/key-value-store';
import { backend, refusal } from '@/testing/backend';
import { pressBack } from '@/testing/evenings/targets';
import { freshApp, signedInRider, startStory, turn } from '@/testing/fresh-app';
import { renderApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { pass, settled } from '@/testing/time';
import { toasts } from '@/testing/toasts';
import { pickupInstructionsApi } from './note-endpoints';
import { getLocationInstructionText } from './note-texts';

/**
 * One key serves to set an answer, to look up what was sent and to make the next request fail.
 */
const SAVE = 'POST /pickupinstructions';
const point = { lat: 12.9716, lon: 77.5946 };
const { pickupInstructionsPost, pickupInstructionsClosestGet } = pickupInstructionsApi.endpoints;

afterEach(cleanupAsync);
// The store and the storage are imported once for all the tests here, so each one begins with a
// fresh app and doesn't inherit a note or a rider.
beforeEach(() => {
  freshApp();
  jest.spyOn(console, 'error').mockImplementation();
});

test.each([
  [{ title: ' Gate 2 ', addressComponents: { area: ' Indiranagar ' } }, 'Gate 2, Indiranagar'],
  [{ title: 'Gate 2', addressComponents: { area: '' } }, 'Gate 2'],
  [{ title: ' ', addressComponents: { area: 'Indiranagar' } }, 'Audio Note'],
  [null, 'Audio Note'],
])('a voice note at %j goes with "%s"', (place, text) => {
  expect(getLocationInstructionText(place)).toBe(text);
});

// An empty body counts as saved, with the fallback as its result. The body `null` is valid JSON
// but holds no result, so it fails, and a refusal fails by its status before its body is parsed.
test.each([
  ['nothing', new Response(''), { data: { result: 'fallback' } }],
  ['null', new Response('null'), { error: { error: 'Invalid JSON response: null' } }],
  [
    'a refusal',
    refusal(503),
    { error: { status: 'CUSTOM_ERROR', error: 'Request failed with status: 503' } },
  ],
])('a typed note that is answered with %s', async (_, answer, outcome) => {
  await signedInRider();
  backend.answer(SAVE, answer);
  expect(
    await settled(dispatch(pickupInstructionsPost.initiate({ ...point, instruction: 'Here' }))),
  ).toMatchObject(outcome);
  // The list must have exactly one element, which also shows that a failed save isn't sent again.
  expect(backend.sent(SAVE).map(({ headers }) => headers.get('authorization'))).toEqual([
    expect.stringMatching(/^Bearer ./),
  ]);
});

test('the copy of a note never reaches the device', async () => {
  await signedInRider();
  backend.answer('GET /pickupinstructions/closest', {
    instruction: ' Blue gate ',
    audioBase64: 'UHJpdmF0ZQ==',
  });
  await settled(dispatch(pickupInstructionsClosestGet.initiate(point)));
  await pass(2000);
  // Nine decimals, as `asCoordinate` writes them.
  expect(backend.sent('GET /pickupinstructions/closest')[0]?.query).toEqual({
    lat: '12.971600000',
    lon: '77.594600000',
  });
  expect(selectRider(store.getState()).closestPickupInstruction).toMatchObject({ instruction: 'Blue gate' });
  // Shows that the rider's state was written at all; without this, the absence of the note in it
  // would prove little.
  expect(keyValueStore.getString('saved_state_user')).toContain('profile');
  expect(keyValueStore.getString('saved_state_user')).not.toMatch(/Blue gate|UHJpdmF0ZQ/);
});

test('on the ride screen, back closes the note that is being written and keeps its text, and only the next press leaves the ride', async () => {
  await startStory('driver-on-the-way');
  turn('setSwitch', 'isDriving', false);
  await renderApp();
  await rider.press('add-note');
  await rider.type('note-text', 'Blue gate');
  // This press closes the editor without cancelling, so the draft is still there when it opens
  // again.
  await act(async () => void pressBack());
  await pass(2000);
  expect(await rider.sees('note-text')).toBe(false);
  await rider.press('add-note');
  expect(screen.getByTestId('note-text').props.value).toBe('Blue gate');
  // Cancelling, unlike going back, drops the draft, and the field is empty next time.
  await rider.press('cancel-note');
  await rider.press('add-note');
  expect(screen.getByTestId('note-text').props.value).toBe('');
  // The editor is open again at this point, so this press only closes it and the route stays. The
  // one after it finds no editor and leaves the ride.
  await act(async () => void pressBack());
  await pass(2000);
  expect(navigationRef.getCurrentRoute()?.name).toBe('liveTab_homeScreen');
  await act(async () => void pressBack());
  await pass(2000);
  expect(navigationRef.getCurrentRoute()?.name).toBe('homeTab_homeScreen');
});

test('on the ride screen only saved notes count, up to the limit, and the note goes when the ride starts', async () => {
  await startStory('driver-on-the-way');
  turn('setSwitch', 'isDriving', false);
  await renderApp();
  // Reads the store at each call, so every check sees the count of that moment.
  const edits = () =>
    selectBookingWithId(store.getState(), selectBookingId(store.getState())).pickupInstructionsEditCount;
  const save = async () => {
    await rider.press('save-note');
    await pass(2000);
  };
  await rider.press('add-note');
  // A note of blanks is not sent. The editor stays open, which is why the next text is typed
  // without pressing `add-note` again.
  await rider.type('note-text', '   ');
  await save();
  expect(backend.calls(SAVE)).toEqual([]);

  await rider.type('note-text', ' Blue gate ');
  // The failed attempt costs no edit and leaves the text in the field, so the second save needs no
  // new typing.
  turn('failNext', SAVE, 'noNetwork');
  await save();
  expect([toasts().at(-1), edits()]).toEqual(['NoteWasNotSaved', 0]);
  await save();
  expect(screen.getByTestId('saved-note')).toHaveTextContent('Blue gate');

  for (const text of ['Red gate', 'Green gate']) {
    await rider.press('ride-pickup-instructions-edit-button');
    await rider.type('note-text', text);
    await save();
  }
  // One save above and two in the loop make 3, at which editing is turned off. The backend holds a
  // single note, the last, because each took the place of the one before.
  expect([edits(), turn('pickupNotes')]).toMatchObject([3, [{ instruction: 'Green gate' }]]);
  expect(screen.getByTestId('ride-pickup-instructions-edit-button')).toBeDisabled();

  // The ride is no longer `NEW` after this, so the whole note is taken off the screen, not just
  // its edit button.
  turn('setPhase', 'RIDE_IN_PROGRESS');
  await pass(10_000);
  expect(await rider.sees('ride-note')).toBe(false);
});
