/*
 * Runs the choice of a language through the real store, with only the network, build settings and
 * files replaced. Most of the tests call chooseLanguage and then compare the three places that
 * hold a language, which have to agree in the end. They cover a failed load, two choices at once,
 * and profiles that arrive with another language while a choice is under way or not yet sent. The
 * last test renders the grid sheet alone and checks its picking and confirming.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { createRef, useState } from 'react';
import { riderProfile } from '@/api/samples/account';
import { replaceExchange } from '@/app/http/exchange';
import { setToken } from '@/app/rider/auth-slice';
import { refreshProfile } from '@/app/rider/refresh-profile';
import { selectUserProfile } from '@/app/rider/user-selectors';
import { userActions } from '@/app/rider/user-slice';
import type { LanguageName } from '@/app/session/languages';
import { setStringItem } from '@/app/storage/storage';
import { dispatch, store } from '@/app/store/store';
import type { SheetHandle } from '@/design/sheet/shared-refs/refs-context';
import { initTranslation } from '@/i18n/loading/load-translations';
import { syncProfile } from '@/shell/navigation/sync-profile';
import { startGlimra } from '@/shell/start/start-glimra';
import { renderInApp } from '@/testing/render';
import { chooseLanguage } from './choose-language';
import { LanguageGridSheet } from './LanguageGridSheet';

jest.mock('@/platform/network/network-info', () => ({
  networkInfo: { subscribe: () => () => {}, get: () => ({ isConnected: true }) },
}));
jest.mock('@/platform/settings/build-settings', () => ({ buildSetting: () => 'https://backend.test' }));
// Nothing is found in files and nothing is kept, so no texts carry over from one test to the next
// by that way.
jest.mock('@/platform/files/file-store', () => ({
  fileStore: { read: async () => undefined, write: async () => undefined },
}));

/**
 * The bodies of requests that aren't for texts, in the order in which they were sent.
 */
const told: unknown[] = [];

/** A content service that knows these languages only, and a backend that listens. */
function connect(...languages: string[]) {
  replaceExchange(async request => {
    // The part after the path is the language, as in "hindi"; for any other address it is
    // undefined, and the request counts as one to the backend.
    const language = request.url.split('/ui/translation/')[1];
    if (language === undefined) {
      told.push(await request.json());
      return new Response('{"result":"Success"}');
    }
    // Fails in the way fetch does without a connection, rather than with an error status.
    if (!languages.includes(language)) throw new TypeError('Network request failed');
    return new Response('{"Cancel":"…"}');
  });
}

beforeAll(startGlimra);
beforeEach(async () => {
  jest.spyOn(console, 'warn').mockImplementation();
  told.length = 0;
  setStringItem('BASE_URL', 'https://backend.test');
  // Without names, each request for texts fails until a test connects languages of its own. This
  // comes before the profile is set, because a new profile makes the app follow its language.
  connect();
  dispatch(setToken('rider'));
  dispatch(userActions.setProfile({ id: 'rider', payload: { id: 'rider', language: 'ENGLISH' } as never }));
  // Awaited, so that a test begins in English even if the one before it ended in Hindi.
  await initTranslation('ENGLISH');
});

/**
 * In order: the language of the texts in use, the one stored in the session, and the one in the
 * profile.
 */
const chosen = () => {
  const { session, glimra } = store.getState();
  const { language } = selectUserProfile(store.getState()) ?? {};
  return [glimra.currentLanguage, session.userLanguage, language];
};

test('a choice counts on the device and in the profile once its texts are there', async () => {
  // Tamil can't be loaded here, so its choice must leave all three places in English and show a
  // toast.
  connect('hindi');
  await chooseLanguage('TAMIL');
  expect(chosen()).toEqual(['ENGLISH', 'ENGLISH', 'ENGLISH']);
  expect(store.getState().session.toastProps).toMatchObject({ messageTextKey: 'LanguageNotLoaded' });

  // Both calls run up to their first await before either goes on, so Hindi replaces Tamil as the
  // choice under way. The Tamil call then returns early, and the backend hears of Hindi alone.
  await Promise.all([chooseLanguage('TAMIL'), chooseLanguage('HINDI')]);
  expect(chosen()).toEqual(['HINDI', 'HINDI', 'HINDI']);
  // Gives the request with the profile time to go out, as chooseLanguage doesn't wait for it.
  await new Promise(setImmediate);
  expect(told).toEqual([{ language: 'HINDI' }]);
});

test('a profile that arrives meanwhile does not overtake the choice', async () => {
  // Holds back the texts until the test lets them go. The real resolver is put here only when the
  // request for texts arrives.
  let sendTexts: () => void = () => undefined;
  replaceExchange(async ({ url }) => {
    if (!url.includes('/ui/translation/')) return new Response('{"language":"ENGLISH"}');
    await new Promise<void>(resolve => {
      sendTexts = resolve;
    });
    return new Response('{"Cancel":"…"}');
  });
  // Deliberately not awaited yet: the English profile has to come in while the texts are held
  // back. followLanguage then sees a choice under way and leaves the language alone.
  const choice = chooseLanguage('HINDI');
  await syncProfile();
  sendTexts();
  await choice;
  expect(chosen()).toEqual(['HINDI', 'HINDI', 'HINDI']);
});

test('a choice that the backend has yet to hear of is not taken back by its profile', async () => {
  replaceExchange(async ({ url, method }) => {
    if (url.includes('/ui/translation/')) return new Response('{"Cancel":"…"}');
    // The new language can't be delivered and stays pending, while the profile that is fetched
    // next still says English.
    if (method === 'POST') throw new TypeError('Network request failed');
    return new Response(JSON.stringify({ ...riderProfile, language: 'ENGLISH' }));
  });
  await chooseLanguage('HINDI');
  await refreshProfile();
  // A new profile is followed a moment later, in a promise callback, so the check waits for that
  // to have run.
  await new Promise(setImmediate);
  expect(chosen()).toEqual(['HINDI', 'HINDI', 'HINDI']);
});

const names: LanguageName[] = ['ENGLISH', 'HINDI', 'TAMIL'];

const sheet = createRef<SheetHandle>();

/**
 * Stands in for the caller of the sheet: it holds the pick, which starts out undefined.
 */
function GridOfThree({ onConfirm }: { onConfirm: (name: LanguageName) => void }) {
  const [picked, setPicked] = useState<LanguageName>();
  return (
    <LanguageGridSheet
      sheetRef={sheet}
      languages={names.map(name => ({ name, translatedName: name }))}
      selectedLanguage={picked}
      onSelect={setPicked}
      onConfirm={onConfirm}
    />
  );
}

test('the grid keeps a choice until it is confirmed, and fills up its last row', async () => {
  const onConfirm = jest.fn();
  renderInApp(<GridOfThree onConfirm={onConfirm} />);
  jest.useFakeTimers();
  act(() => sheet.current?.present());
  const confirm = await screen.findByTestId('language_grid_confirm');
  act(() => jest.advanceTimersByTime(500));
  // Nothing is picked yet, so this press must not reach onConfirm.
  fireEvent.press(confirm);
  expect(onConfirm).not.toHaveBeenCalled();
  fireEvent.press(screen.getByTestId('language_grid_item_HINDI'));
  expect(screen.getAllByRole('radio', { checked: true })).toHaveLength(1);
  fireEvent.press(screen.getByTestId('language_grid_confirm'));
  expect(onConfirm).toHaveBeenCalledWith('HINDI');

  // Three languages make two rows, with Tamil alone in the second. The spacer beside it is a
  // fourth radio, but hidden, so the query by role leaves it out and the test id finds it only
  // with hidden elements included.
  expect(screen.getAllByRole('radio')).toHaveLength(3);
  const spacer = screen.getByTestId('language_grid_spacer_TAMIL', { includeHiddenElements: true });
  expect(spacer).toBeDisabled();
  screen.unmount();
  jest.useRealTimers();
});
