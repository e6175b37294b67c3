/*
 * Drives both safety setup flows through their rendered screens against a mock backend. A typical
 * test puts settings in place, opens a flow at a stage, presses its way through by test id or
 * label, and then checks what was saved, what was sent and what the rider was told. Several tests
 * change the stored settings while a screen is open, which plays the part of a second phone. A
 * backend answer set to a refusal is put right later in the same test by naming the request alone.
 */
import { cleanupAsync, fireEvent, screen, within } from '@testing-library/react-native/pure';
import { selectEmergencyContacts } from '@/app/rider/user-selectors';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { VideoPlayer } from '@/design/video/VideoPlayer';
import { callFaults } from '@/devtools/mock-backend/call-faults';
import { haveContacts, mockSettings } from '@/devtools/mock-backend/safety/emergency-settings';
import { openStory } from '@/devtools/stories/open-story';
import { addressBook } from '@/platform/contacts/address-book';
import * as alerts from '@/platform/system-alert/system-alert';
import { callPermission } from '@/platform/telephony/call-permission';
import { backend, noNetwork, refusal } from '@/testing/backend';
import { putAway, takeUp } from '@/testing/fake-app-state';
import { signedInRider } from '@/testing/fresh-app';
import { renderApp, renderHookInApp, renderInApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { pass, settled } from '@/testing/time';
import { toasts } from '@/testing/toasts';
import { contactsSharingNow, sharingKeyOf } from '../contacts/shares-now';
import { useEmergencySettings } from '../settings/emergency-settings-api';
import type { SavedContact } from './contacts/contact-list';
import { SafetyFlow, SafetyFlowV2 } from './SafetyFlow';

// Renders nothing but remains a mock function, so its calls tell whether a video would have been
// shown.
jest.mock('@/design/video/VideoPlayer', () => ({ VideoPlayer: jest.fn(() => null) }));

const LOAD = 'GET /profile/getEmergencySettings';
const SAVE_CONTACTS = 'POST /profile/defaultEmergencyNumbers';
const SAVE_SETTINGS = 'PUT /profile/updateEmergencySettings';

let notices: string[];
/**
 * Reads what the mock backend holds, not the app's store, so an expectation on it proves that a
 * save arrived.
 */
const saved = () => mockSettings.get().defaultEmergencyNumbers as SavedContact[];
/**
 * Keeps the stored order and shows the priority beside it, as the two can differ: City Clinic with
 * priority 2 becomes "City 2".
 */
const savedOrder = () => saved().map(({ name, priority }) => `${name.split(' ')[0]} ${priority}`);

async function press(...signs: (string | RegExp)[]) {
  for (const sign of signs) {
    await rider.press(sign);
    // Lets the requests and short delays set off by one press finish before the next sign is
    // looked for.
    await pass(2000);
  }
}

async function open(Flow: typeof SafetyFlow, safetyStageId: string) {
  renderInApp(<Flow safetyStageId={safetyStageId} />);
  await pass(2000);
}

/**
 * An entry that is turned down leaves the form open, which lets a test call this several times in
 * a row.
 */
async function typeContact(number: string, name: string) {
  await rider.type('mobile-number-input', number);
  await rider.type('name-input', name);
  await press('save-contact-button');
}

beforeEach(async () => {
  await signedInRider();
  notices = [];
  // Stands in for the system dialog: it records the message and at once presses the last button,
  // so a flow that waits for that button goes on without a tap.
  jest.spyOn(alerts, 'showSystemAlert').mockImplementation(({ message, buttons }) => {
    notices.push(message);
    buttons.at(-1)?.onPress?.();
  });
});
// The pure entry of the testing library does not unmount by itself, so it is asked for here.
afterEach(cleanupAsync);

test('a typed contact is checked, kept when the save fails, and saved after the others', async () => {
  haveContacts();
  await open(SafetyFlowV2, 'trustedContacts');
  await press('add-more-contacts-button', 'add-contact-manually');
  // The first row lacks both values and is told of the number, so the number is checked before the
  // name. The last one has a leading 91 and spaces and is still recognised as 9999933332, so
  // duplicates are compared after the number has been normalised.
  for (const [number, name, told] of [
    ['', '', 'Please enter a mobile number'],
    ['9999955551', '  ', 'Please enter a name'],
    ['5999955551', 'Amma', 'Please enter a valid mobile number'],
    ['9999911111', 'Amma', 'The following contact is already added: 9999911111'],
    ['91 99999 33332', 'Amma', 'The following contact is already added: 9999933332'],
  ] as const) {
    await typeContact(number, name);
    expect(notices.at(-1)).toBe(told);
  }
  expect(backend.sent(SAVE_CONTACTS)).toHaveLength(0);

  // The refused save carries a prefix, a dash and spaces around the name, so the later success
  // also shows that they are stripped: the number ends as 9999955551.
  backend.answer(SAVE_CONTACTS, refusal(500));
  await typeContact('+91 99999-55551', ' Amma ');
  expect(notices.at(-1)).toBe('Failed to add contact. Please try again.');
  backend.answer(SAVE_CONTACTS);
  // Nothing is typed again, so this passes only if the form kept its entry through the failure.
  await press('save-contact-button');
  // Priorities 0 to 2 are taken, so the new contact gets 3.
  expect(savedOrder()).toEqual(['Meera 0', 'Vikram 1', 'Divya 2', 'Amma 3']);
  expect(selectEmergencyContacts(store.getState()).at(-1)).toMatchObject({
    name: 'Amma',
    mobileNumber: '9999955551',
  });
});

test('the classic picker stops at three, and saves a number once and with its own dialling code', async () => {
  await open(SafetyFlow, 'trustedContacts');
  // Three picked entries reach the classic limit, so the fourth press brings the toast. The first
  // two entries stand for one number, which is why three picked entries end as two saved contacts.
  await press(
    'add-first-contact',
    'choose-from-contacts',
    /^Deepa Menon/,
    /^Deepa \(work/,
    /^Oliver/,
    /^Amma/,
  );
  expect(toasts()).toContain('ContactLimitReached');
  await press('add-selected-contacts');
  expect(savedOrder()).toEqual(['Deepa 0', 'Oliver 1']);
  // The dialling code is stored apart from the number and comes from the picked entry, not from a
  // default.
  expect(saved()[1]).toMatchObject({ mobileCountryCode: '+44', mobileNumber: '7700900123' });

  await press('add-more-contacts-button', 'choose-from-contacts', /^City Clinic/, 'add-selected-contacts');
  expect(savedOrder()).toEqual(['Deepa 0', 'Oliver 1', 'City 2']);
  // The third contact fills the classic list, so the way to add another disappears.
  expect(await rider.sees('add-more-contacts-button')).toBe(false);
});

test.each([
  ['first', () => {}],
  ['next', haveContacts],
])('without an address book, the form for the %s contact opens at once', async (_, prepare) => {
  prepare();
  // With no address book there is nothing to choose between, so the next press has to lead
  // straight to the form.
  jest.spyOn(addressBook, 'availability').mockResolvedValue('missing');
  await open(SafetyFlowV2, 'trustedContacts');
  // The pattern fits the button of an empty list as well as that of a filled one, so both rows
  // share this test.
  await press(/^Add .*contact/);
  await typeContact('9999955551', 'Amma');
  expect([saved().at(-1)?.name, notices]).toEqual(['Amma', ['Contact added successfully!']]);
});

test('no list is saved on top of settings that could not be read again', async () => {
  await open(SafetyFlowV2, 'trustedContacts');
  await press('add-first-contact', 'add-contact-manually');
  // The save that follows succeeds; it is the reading after it that is refused, which leaves the
  // app unsure of the stored list.
  backend.answer(LOAD, refusal(400));
  await typeContact('9999955551', 'Amma');
  expect(await rider.sees('state-failed', 20_000)).toBe(true);
  // Saving sends a whole list, so doing it without a fresh reading could drop contacts. The stored
  // list must therefore stay at one.
  await typeContact('9999955552', 'Anil');
  expect(savedOrder()).toEqual(['Amma 0']);

  backend.answer(LOAD);
  // The form still holds the second contact, so once the settings are read again, pressing save is
  // enough to add it with priority 1.
  await press(/^Try again/i, 'save-contact-button');
  expect(savedOrder()).toEqual(['Amma 0', 'Anil 1']);
});

test('share options and the default contact are saved at "continue", and a removed contact stays removed', async () => {
  haveContacts();
  await open(SafetyFlow, 'trustedContacts');
  await press('option-bar', 'option-SHARE_WITH_TIME_CONSTRAINTS');
  // Choosing an option changes the draft alone; the request waits for "continue".
  expect(backend.sent(SAVE_CONTACTS)).toHaveLength(0);
  await press('stage-continue', 'contact-selector-9999944443', 'header-back');

  // A refusal is a definite no and is told as such, while a lost connection below leaves the
  // outcome open and gets another message. The confirmation stays up after both, as it is pressed
  // again without reopening it.
  backend.answer(SAVE_CONTACTS, refusal(400));
  fireEvent.press(within(screen.getByTestId('trusted-contact-9999933332')).getByTestId('delete-button'));
  await press('confirm-delete-button');
  expect(toasts()).toEqual(['ContactNotRemoved']);
  // The backend may have heard it.
  backend.answer(SAVE_CONTACTS, noNetwork);
  await press('confirm-delete-button');
  // A missing answer takes longer to establish than a refusal, hence the extra minute before the
  // toast is read.
  await pass(60_000);
  expect(toasts().at(-1)).toBe('NotKnownWhetherItWentThrough');
  backend.answer(SAVE_CONTACTS);
  await press('confirm-delete-button', 'stage-continue', 'stage-continue');
  // The chosen default takes priority 0 and the contact before it moves from 0 to 1, while the
  // stored order stays. The removed contact has not come back with the later saves.
  expect(savedOrder()).toEqual(['Meera 1', 'Divya 0']);
  expect(saved()[1]?.shareTripWithEmergencyContactOption).toBe('SHARE_WITH_TIME_CONSTRAINTS');
  expect(await rider.sees('safety-setup')).toBe(true);
});

test('whoever removes a contact reads that they still see the live location', async () => {
  haveContacts();
  await open(SafetyFlowV2, 'trustedContacts');
  const sharing = { sosId: 's-1', timestamp: Date.now(), duration: 900, trackingUrl: '', sosOrigin: null };
  dispatch(sessionActions.setLocationSharingContext(sharing));
  const [meera, ...others] = selectEmergencyContacts(store.getState());
  if (!meera) throw new Error('There are no contacts');
  // Puts just the first contact among those who see the location, under the key made by
  // sharingKeyOf.
  dispatch(sessionActions.setNoRideLocationSharedContacts([sharingKeyOf(meera)]));
  const remove = async (number = '') => {
    fireEvent.press(within(screen.getByTestId(`trusted-contact-${number}`)).getByTestId('delete-button'));
    await press('confirm-delete-button');
  };
  // Someone who is not following goes first and must bring no toast, which shows that the later
  // toast depends on the contact and not on sharing being active.
  await remove(others[0]?.mobileNumber);
  expect(toasts()).toEqual([]);
  await remove(meera.mobileNumber);
  expect(toasts()).toEqual(['RemovedContactStillFollows']);
});

test('what was chosen is saved for whoever goes back, too, and a failure is told', async () => {
  haveContacts();
  await open(SafetyFlowV2, 'trustedContacts');
  await press('option-bar', 'option-ALWAYS_SHARE', 'header-back');
  expect(await rider.sees('safety-setup-v2')).toBe(true);
  expect(saved().at(-1)?.shareTripWithEmergencyContactOption).toBe('ALWAYS_SHARE');
  // Share options travel with the contacts, so leaving this stage has no reason to send the other
  // settings.
  expect(backend.sent(SAVE_SETTINGS)).toHaveLength(0);

  backend.answer(SAVE_SETTINGS, refusal(500));
  // The change is saved on the way out, so the failure has to be told although the stage is being
  // left.
  await press(/^Safety check-ins/, 'safety-check-ins-get-started', 'toggle-card', 'header-back');
  expect(toasts()).toContain('SafetySettingsNotSaved');
});

// Neither way of leaving touches a button of the stage: one unmounts the tree, the other sends the
// app to the background. Both have to save the draft.
test.each([
  ['is led to another screen', cleanupAsync],
  ['puts the phone away', async () => putAway()],
])('what was chosen is saved for whoever %s', async (_, leave) => {
  haveContacts();
  await open(SafetyFlowV2, 'trustedContacts');
  await press('option-bar', 'option-ALWAYS_SHARE');
  await leave();
  await pass(2000);
  expect(saved().at(-1)?.shareTripWithEmergencyContactOption).toBe('ALWAYS_SHARE');
  // Undoes putAway, so that later tests do not begin in the background.
  takeUp();
});

test('what another phone has changed since the screen was opened stays', async () => {
  haveContacts();
  await open(SafetyFlowV2, 'trustedContacts');
  const [meera, , divya] = saved();
  const amma = { ...divya, name: 'Amma', mobileNumber: '9999955551', priority: 3 };
  const sharing = { ...divya, shareTripWithEmergencyContactOption: 'ALWAYS_SHARE' };
  // Behind the open screen, the second contact is removed, the third is set to share and a fourth
  // is added.
  mockSettings.update({ defaultEmergencyNumbers: [meera, sharing, amma] });
  await press('add-more-contacts-button', 'add-contact-manually');
  await typeContact('9999955552', 'Anil');
  // The new contact joins the list as now stored, not the one the screen was opened with. The
  // stored priorities 0, 2 and 3 lead to 4, one above the highest, and the gap at 1 stays;
  // counting the three contacts would have given 3 twice.
  expect(savedOrder()).toEqual(['Meera 0', 'Divya 2', 'Amma 3', 'Anil 4']);
  expect(saved()[1]?.shareTripWithEmergencyContactOption).toBe('ALWAYS_SHARE');
});

test('choosing another default contact leaves alone how another phone has set rides to be shared', async () => {
  haveContacts();
  await open(SafetyFlow, 'trustedContacts');
  await press('stage-continue', 'contact-selector-9999944443');
  const [meera, ...others] = saved();
  const byHand = { ...meera, shareTripWithEmergencyContactOption: 'NEVER_SHARE' };
  // Happens after the flow has read the settings, so a save built from the flow's own copy would
  // overwrite this option.
  mockSettings.update({ defaultEmergencyNumbers: [byHand, ...others] });
  await press('stage-continue');
  // The third contact becomes the default with 0, and the two before it move up by one, from 0 and
  // 1 to 1 and 2.
  expect(savedOrder()).toEqual(['Meera 1', 'Vikram 2', 'Divya 0']);
  expect(saved()[0]?.shareTripWithEmergencyContactOption).toBe('NEVER_SHARE');
});

test('a setting that another phone has turned on stays on', async () => {
  await open(SafetyFlowV2, 'safetyCheckIns');
  // The open stage still has the earlier value of this setting, which must not be written back
  // when the toggle is saved.
  mockSettings.update({ shakeToActivate: true });
  await press('toggle-card', 'stage-continue');
  expect(mockSettings.get()).toMatchObject({
    shakeToActivate: true,
    notifySafetyTeamForSafetyCheckFailure: true,
  });
});

test('a choice that only a newer app knows is not undone by saving another one', async () => {
  haveContacts();
  const [meera, ...others] = saved();
  // Stands for a value this app does not know. It has to survive a save both as a setting and
  // inside a contact.
  const OFTEN = 'OFTEN_SHARE';
  mockSettings.update({
    enableUnexpectedEventsCheck: OFTEN,
    defaultEmergencyNumbers: [{ ...meera, shareTripWithEmergencyContactOption: OFTEN }, ...others],
  });
  await open(SafetyFlowV2, 'safetyCheckIns');
  await press('toggle-card', 'stage-continue');
  expect(mockSettings.get()).toMatchObject({
    enableUnexpectedEventsCheck: OFTEN,
    notifySafetyTeamForSafetyCheckFailure: true,
  });
  // Unmounts the first flow, so that test ids are looked up in one tree.
  await cleanupAsync();
  await open(SafetyFlowV2, 'trustedContacts');
  await press('add-more-contacts-button', 'add-contact-manually');
  await typeContact('9999955552', 'Anil');
  // Four contacts prove that the list was really written, so the option checked next went through
  // a save and is not just left from the preparation.
  expect(saved()).toHaveLength(4);
  expect(saved()[0]?.shareTripWithEmergencyContactOption).toBe(OFTEN);
});

test('settings that could not be had when the rider signed in are asked for until they come', async () => {
  backend.answer(LOAD, refusal(500));
  const { result } = renderHookInApp(useEmergencySettings);
  await pass(20_000);
  // Refused readings leave the settings undefined instead of an empty default, which could be
  // mistaken for a rider without contacts.
  expect(result.current).toBeUndefined();
  backend.answer(LOAD);
  // Nothing is remounted or pressed here: the hook has to ask again by itself.
  await pass(20_000);
  expect(result.current?.defaultEmergencyNumbers).toEqual([]);
});

test('a removal whose answer is lost does not leave the contact on the list', async () => {
  haveContacts();
  await open(SafetyFlowV2, 'trustedContacts');
  callFaults.failNext(SAVE_CONTACTS, 'garbled');
  fireEvent.press(within(screen.getByTestId('trusted-contact-9999933332')).getByTestId('delete-button'));
  await press('confirm-delete-button');
  // Looks at the app's own store, where three contacts less one must leave two even though the
  // save brought no usable answer.
  expect(selectEmergencyContacts(store.getState())).toHaveLength(2);
});

test('a failed save is told, and the step stays with its draft', async () => {
  await open(SafetyFlow, 'safetyCheckIns');
  backend.answer(SAVE_SETTINGS, refusal(500));
  await press('toggle-card', 'dropdown-card', 'option-night', 'stage-continue');
  expect(toasts()).toContain('SafetySettingsNotSaved');
  // The flow has to remain on the step whose save was refused, so that its draft can be sent
  // again.
  expect(await rider.sees('stage-unexpectedEvents')).toBe(true);

  backend.answer(SAVE_SETTINGS);
  // The first press sends the kept draft again without choosing anything anew. With the refused
  // one, "continue" is pressed four times but three requests are expected, so a step left
  // unchanged sends nothing.
  await press('stage-continue', 'toggle-card', 'stage-continue', 'stage-continue');
  expect(backend.bodies(SAVE_SETTINGS)).toHaveLength(3);
  const last = backend.bodies(SAVE_SETTINGS).at(-1);
  expect(last).toMatchObject({
    enableUnexpectedEventsCheck: 'SHARE_WITH_TIME_CONSTRAINTS',
    enablePostRideSafetyCheck: 'ALWAYS_SHARE',
  });
  // Leaving the contacts out keeps a save of settings from overwriting a list that has changed
  // elsewhere.
  expect(last).not.toHaveProperty('defaultEmergencyNumbers');
});

test.each([
  ['completes the classic stage', SafetyFlow, 2],
  ['leaves the newer stage open', SafetyFlowV2, 1],
])('the automatic call needs the phone permission, and alone %s', async (_, Flow, stagesDone) => {
  // The first request is denied and later ones are granted, so the first toggle must have no
  // effect and the second must work.
  jest.spyOn(callPermission, 'request').mockResolvedValueOnce(false).mockResolvedValue(true);
  await open(Flow, 'emergencyActions');
  await press('stage-continue', 'toggle-setting');
  expect(await rider.sees('default-contact')).toBe(false);
  await press('toggle-setting');
  expect(await rider.sees(/^No contacts added/)).toBe(true);
  await press('stage-continue');
  expect(mockSettings.get().autoCallDefaultContact).toBe(true);
  // The classic count is one higher because autoCallCompletesStage is true there and false in v2,
  // where the same saved setting does not complete the stage.
  expect(screen.getAllByTestId('stage-completed')).toHaveLength(stagesDone);
});

test.each([
  ['velkaRombu', true],
  ['corvane', false],
] as const)('the setup of %s speaks of an SOS: %s', async (edition, hasSos) => {
  dispatch(sessionActions.setAppName(edition));
  // Drops the calls counted in earlier tests, which would otherwise make an edition without SOS
  // seem to show the video.
  jest.mocked(VideoPlayer).mockClear();
  renderInApp(<SafetyFlowV2 />);
  const saysSos = () => rider.sees(/SOS/, 2000);
  expect(await saysSos()).toBe(hasSos);
  // The video shows how to raise one.
  expect(jest.mocked(VideoPlayer).mock.calls.length > 0).toBe(hasSos);
  // Goes on from the introduction through the overview and the contacts stage to the help page,
  // checking the wording along the way.
  await press('safety-intro-start');
  expect(!!(await rider.sees(/^Emergency actions/))).toBe(hasSos);
  await press(/^Emergency contacts/);
  expect(await saysSos()).toBe(hasSos);
  await press('contacts-help');
  expect(await saysSos()).toBe(hasSos);
});

test.each([
  ['vazaveTindel', true],
  ['rombuDuzar', true],
  ['corvane', false],
] as const)(
  'in %s, who needs help without a ride finds it from the profile; an SOS: %s',
  async (edition, hasSos) => {
    // Starts the whole app at home instead of a single flow, since the way from the profile tab is
    // part of what is tested.
    await settled(openStory('home', edition));
    await renderApp();
    await press('tab-ProfileTab', 'profile-safety', 'safety-intro-start', /^Safety tools/);
    expect(await rider.sees('safety-tools')).toBe(true);
    // Calling the police is offered in all three editions; the SOS button alone depends on the
    // edition.
    expect(await rider.sees(/^Call police/)).toBe(true);
    expect(await rider.sees('safety_sos_button')).toBe(hasSos);
  },
);

test('a contact for whom nothing was chosen reads that rides are shared by hand, as they are', async () => {
  haveContacts();
  // Takes the field out altogether, which differs from a contact explicitly set to NEVER_SHARE.
  const contacts = saved().map(({ shareTripWithEmergencyContactOption: _, ...contact }) => contact);
  mockSettings.update({ defaultEmergencyNumbers: contacts });
  await open(SafetyFlowV2, 'trustedContacts');
  expect(screen.getAllByText('I will share rides manually')).toHaveLength(3);
  // What the rider reads and what the app does have to agree: no choice means that nobody is sent
  // the ride.
  expect(contactsSharingNow(store.getState())).toEqual([]);
});
