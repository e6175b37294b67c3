/*
 * Fakes the phone packages for network state, app icon, store updates, quick actions, secure
 * storage, sharing and text messages, answering by default as a phone on which nothing happens: no
 * update, nothing shared, no event for a listener. `satisfies Partial` checks each fake against
 * the real package's types, yet lets it leave members out. Secure storage keeps what is written to
 * it, and a change of icon depends on whether the app is in front.
 */
import type * as NetInfo from '@react-native-community/netinfo';
import type * as Icons from 'expo-alternate-app-icons';
import type * as Application from 'expo-application';
import type * as Updates from 'expo-in-app-updates';
import type * as QuickActions from 'expo-quick-actions';
import type * as SecureStore from 'expo-secure-store';
import type * as Sharing from 'expo-sharing';
import type * as Sms from 'react-native-otp-verify';
import { isInFront } from './fake-app-state';

// Stands in for the packages that every build has and that need a phone. A test sets them with `jest.mocked`.

const unknownNetwork = { type: 'unknown', isConnected: null, isInternetReachable: null, details: null };
/**
 * One mock serves both `fetch` and `refresh`, so a test that sets either sets both, and their
 * calls are counted together.
 */
const readNetwork = jest.fn(async () => unknownNetwork as NetInfo.NetInfoState);

export const netInfo = {
  fetch: readNetwork,
  refresh: readNetwork,
  addEventListener: () => () => {},
} satisfies Partial<typeof NetInfo>;

/**
 * A change resolves to the requested name only while the app is out of sight; in front, the
 * promise rejects.
 */
export const alternateIcons = {
  getAppIconName: jest.fn(() => 'Standard'),
  setAlternateAppIcon: jest.fn(async name => {
    if (isInFront()) throw new Error('Android closes the app whose icon changes before the rider’s eyes');
    return name;
  }),
} satisfies Partial<typeof Icons>;

export const application = {
  getAndroidId: () => 'android-id',
  getInstallReferrerAsync: jest.fn(async () => 'utm_source=google-play&utm_medium=organic'),
} satisfies Partial<typeof Application>;

export const storeUpdates = {
  checkForUpdate: jest.fn(async () => ({ updateAvailable: false, storeVersion: '1' })),
  startUpdate: jest.fn(async () => true),
  addUpdateListener: jest.fn(() => () => {}),
} satisfies Partial<typeof Updates>;

export const quickActions = {
  setItems: jest.fn(async () => {}),
  addListener: jest.fn(() => ({ remove() {} })),
} satisfies Partial<typeof QuickActions>;

/**
 * Lives as long as the module, so a value outlasts the test that stored it. A name that was not
 * stored reads as null, while a stored empty string comes back as it is.
 */
const secrets = new Map<string, string>();

export const secureStore = {
  getItem: jest.fn(name => secrets.get(name) ?? null),
  setItem: jest.fn((name, secret) => void secrets.set(name, secret)),
} satisfies Partial<typeof SecureStore>;

export const sharing = {
  getSharedPayloads: jest.fn(() => []),
  shareAsync: jest.fn(async () => {}),
} satisfies Partial<typeof Sharing>;

export const smsRetriever = {
  getHash: jest.fn(async () => []),
  getOtp: jest.fn(async () => true),
  requestHint: jest.fn(async () => ''),
  addListener: jest.fn(() => ({ remove: jest.fn() }) as unknown as ReturnType<typeof Sms.addListener>),
} satisfies Partial<typeof Sms>;
