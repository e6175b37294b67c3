/*
 * Follows the language from the phone's own, over the one in the rider's profile, to one whose
 * texts never arrive. The network state and the exchange are replaced, and each test decides how
 * requests for texts end. Glimra is started before each test, ahead of any language, since it gets
 * its host there.
 */
import * as NetInfo from '@react-native-community/netinfo';
import type { ProfileRes } from '@/api/entities/rider/profile';
import { wait } from '@/app/async/wait';
import { replaceExchange } from '@/app/http/exchange';
import { setToken } from '@/app/rider/auth-slice';
import { userActions } from '@/app/rider/user-slice';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { chooseLanguage } from '@/auth/language/choose-language';
import { convertLanguageToFCMSuggestionType } from '@/i18n/languages';
import { networkInfo } from '@/platform/network/network-info';
import { selectLanguageCode } from '@/transit/passes/refresh-passes';
import { startGlimra } from './start-glimra';
import { startLanguage } from './start-language';

let isConnected = false;
const connect = (isNowConnected: boolean) => {
  // The first test's exchange reads the same flag, so what NetInfo reports and what requests do
  // can't disagree. The refresh then makes the app take note of the new state.
  isConnected = isNowConnected;
  jest.mocked(NetInfo.fetch).mockResolvedValue({ isConnected } as NetInfo.NetInfoState);
  return networkInfo.refresh();
};
jest.mock('@/platform/settings/build-settings', () => ({ buildSetting: () => 'https://texts.test' }));
jest.mock('@/platform/device/language-code', () => ({ getDeviceLanguageCode: () => 'ta' }));
jest.mock('@/platform/files/file-store', () => ({
  fileStore: { read: async () => undefined, write: async () => undefined },
}));

/**
 * Promise callbacks that are already due, and those they lead to, run before setImmediate does.
 */
const settle = () => new Promise<void>(resolve => setImmediate(resolve));
const shown = () => store.getState().glimra.currentLanguage;

beforeEach(() => {
  jest.spyOn(console, 'warn').mockImplementation();
  startGlimra();
});

test('a phone that was offline at the first start speaks its own language once it is online', async () => {
  replaceExchange(async () => {
    if (!isConnected) throw new TypeError('Network request failed');
    return new Response('{"Cancel":"ரத்து"}');
  });
  await connect(false);
  startLanguage();
  await settle();
  // The choice is stored while the phone is offline, but its texts could not be fetched, so the
  // two values differ until the line is back.
  expect([store.getState().session.userLanguage, shown()]).toEqual(['TAMIL', '']);

  await connect(true);
  // What is asked after a gap is spread over its first second.
  await wait(1100);
  expect(shown()).toBe('TAMIL');
});

test('a new phone goes over to the language of the profile, quick replies and passes too; a damaged one counts for nothing', async () => {
  await connect(true);
  replaceExchange(async () => new Response('{"Cancel":"…"}'));
  startLanguage();
  dispatch(setToken('asha'));
  const spokenWith = async (language: unknown) => {
    dispatch(userActions.setProfile({ id: 'asha', payload: { id: 'p1', language } as ProfileRes }));
    await settle();
    return [shown(), convertLanguageToFCMSuggestionType(), selectLanguageCode(store.getState())];
  };
  expect(await spokenWith('HINDI')).toEqual(['HINDI', 'hi_in', 'hi']);
  // HINDI was in use just before, so TAMIL proves a return to the phone's language and not a mere
  // refusal to change.
  expect(await spokenWith({})).toEqual(['TAMIL', 'ta_in', 'ta']);
});

test('a language whose texts never come is given up, and the rider is told', async () => {
  // This request neither answers nor fails, so only a time limit can end the wait.
  replaceExchange(() => new Promise(() => {}));
  // Takes away an earlier toast, so that the one found below belongs to this choice.
  dispatch(sessionActions.resetToastProps());
  // The fake clock has to be in place before the choice is made, or its time limit would run on
  // the real one.
  jest.useFakeTimers();
  const choice = chooseLanguage('HINDI');
  await jest.advanceTimersByTimeAsync(30_000);
  jest.useRealTimers();
  expect(store.getState().session.toastProps).toMatchObject({ messageTextKey: 'LanguageNotLoaded' });
  // The choice must also come to an end by itself, though its request never does; otherwise the
  // test would hang here.
  await choice;
});
