/*
 * Turns whatever is imported next into a build with chosen vendors. The app's config is faked to
 * name them, and each package in the vendors' table is replaced by mocks that record their calls.
 * Callers must use buildWith before they import the app, and can then change or read the same
 * fakes that the app gets.
 */
import type { VendorName } from '@/platform/vendors/vendors';
import madeUpKeys from './made-up-keys.json';
import { vendors } from './vendors';

/**
 * The cast keeps the literal names, so a test that misspells a member fails the type check. The
 * mocks return undefined until a test gives them more.
 */
const calls = <Name extends string>(...names: Name[]) =>
  Object.fromEntries(names.map(name => [name, jest.fn()])) as Record<Name, jest.Mock>;

/** Stand-ins for the vendors' packages, with the members that the app may call. */
function fakePackages() {
  const moEngage = calls(
    'initialize',
    'setAppStatus',
    'trackEvent',
    'identifyUser',
    'setUserName',
    'setUserContactNumber',
    'setUserLocation',
    'setUserAttribute',
    'passFcmPushToken',
    'passFcmPushPayload',
    'logout',
  );
  // The models are the package's own, so the app builds real values, and only the calls that take
  // them are faked.
  const model = (name: string) => jest.requireActual(`react-native-moengage/src/models/${name}`);
  return {
    '@react-native-firebase/analytics': {
      ...calls('getAnalytics', 'logEvent', 'setUserId', 'setUserProperty'),
      // Returns a value, unlike the bare mocks, since the app sends this id on with the profile.
      getAppInstanceId: async () => 'firebase-instance',
    },
    '@react-native-firebase/crashlytics': calls(
      'getCrashlytics',
      'setAttributes',
      'setUserId',
      'log',
      'recordError',
    ),
    'clevertap-react-native': calls(
      'recordEvent',
      'onUserLogin',
      'profileSet',
      'setFCMPushToken',
      'createNotification',
      'setLocation',
    ),
    'react-native-moengage': {
      default: moEngage,
      MoEAppStatus: model('MoEAppStatus').MoEAppStatus,
      MoEProperties: model('MoEProperties').default,
      MoEGeoLocation: model('MoEGeoLocation').default,
    },
    'react-native-fbsdk-next': { AppEventsLogger: calls('logEvent', 'getAdvertiserID') },
    '@microsoft/react-native-clarity': calls(
      'initialize',
      'setCustomUserId',
      'setCurrentScreenName',
      'sendCustomEvent',
    ),
    '@react-native-google-signin/google-signin': {
      GoogleSignin: calls('configure', 'hasPlayServices', 'signIn', 'signOut'),
    },
    '@twilio/voice-react-native-sdk': { Voice: jest.fn(() => calls('handleFirebaseMessage')) },
    'expo-updates': {
      isEnabled: true,
      updateId: 'update-1',
      checkForUpdateAsync: jest.fn(async () => ({ isAvailable: false })),
      ...calls('fetchUpdateAsync', 'reloadAsync'),
    },
  };
}

export const allVendors = Object.keys(vendors) as VendorName[];

/**
 * Makes what is imported from now on a build with these vendors, faked at their packages' border. `loaded`
 * tells which vendors' packages the app has asked for.
 */
export function buildWith(names: readonly VendorName[]) {
  // Modules that are already loaded would otherwise keep the fakes and the config of an earlier
  // build.
  jest.resetModules();
  const settings = names.length > 0 ? madeUpKeys : {};
  // The names travel as one text: two vendors a and b become "a,b".
  const extra = { settings, vendors: names.join(), signedInPage: 'https://app.example/signed-in' };
  jest.doMock('expo-constants', () => ({ __esModule: true, default: { expoConfig: { extra } } }));
  const packages: Record<string, object> = fakePackages();
  const loaded: string[] = [];
  // Covers the whole table, not just the chosen vendors, so that a package loaded without its
  // vendor shows up in `loaded`.
  for (const name of Object.values(vendors).flatMap(row => row.packages)) {
    // The factory runs when the package is first required, not here. That is what makes `loaded` a
    // record of use, and why the list is still empty when it is returned.
    jest.doMock(name, () => {
      loaded.push(name);
      return packages[name] ?? {};
    });
  }
  // These are the very objects that the factories hand out, so a mock changed by the caller
  // changes for the app too.
  return { packages: packages as ReturnType<typeof fakePackages>, loaded };
}
