/*
 * Wraps analytics and engagement packages in small objects, so that callers needn't know how each
 * one wants its data. Every package is required inside a function handed to `loadVendor`, not
 * imported at the top, because an import would load it in any build. Events go through the
 * wrappers' `logEvent`, which binds an instance, flattens values or fills an attribute object, as
 * the package demands.
 */
import { loadVendor } from '../vendors/vendors';

/** Meta takes texts and numbers only. */
const flat = (properties: Record<string, unknown>): Record<string, string | number> =>
  Object.fromEntries(
    Object.entries(properties)
      .filter(([, value]) => value !== undefined && value !== null)
      .map(([name, value]) => [
        name,
        typeof value === 'string' || typeof value === 'number' ? value : JSON.stringify(value),
      ]),
  );

/**
 * The instance is fetched once and bound into each call, so callers pass only their own data.
 */
function firebaseAnalytics() {
  const sdk: typeof import('@react-native-firebase/analytics') = require('@react-native-firebase/analytics');
  const analytics = sdk.getAnalytics();
  return {
    logEvent: (name: string, properties: Record<string, unknown>) =>
      sdk.logEvent(analytics, name, properties),
    setUserId: (id: string) => sdk.setUserId(analytics, id),
    setUserProperty: (name: string, value: string) => sdk.setUserProperty(analytics, name, value),
    getAppInstanceId: () => sdk.getAppInstanceId(analytics),
  };
}

function crashReports() {
  const sdk: typeof import('@react-native-firebase/crashlytics') = require('@react-native-firebase/crashlytics');
  const crashlytics = sdk.getCrashlytics();
  return {
    // `void` drops the promise, so callers get nothing to wait for.
    setKeys: (keys: Record<string, string>) => void sdk.setAttributes(crashlytics, keys),
    setUserId: (id: string) => void sdk.setUserId(crashlytics, id),
    /** The latest lines go along with the next report. */
    log: (line: string) => sdk.log(crashlytics, line),
    /** Reports with the same name are shown as one. */
    recordError: (error: Error, name: string) => sdk.recordError(crashlytics, error, name),
  };
}

function meta() {
  const { AppEventsLogger }: typeof import('react-native-fbsdk-next') = require('react-native-fbsdk-next');
  return {
    // For example, { price: 12, tags: ['a'], note: null } goes out as { price: 12, tags: '["a"]'
    // }.
    logEvent: (name: string, properties: Record<string, unknown>) =>
      AppEventsLogger.logEvent(name, flat(properties)),
    getAdvertisingId: () => AppEventsLogger.getAdvertiserID(),
  };
}

function moEngage() {
  const sdk: typeof import('react-native-moengage') = require('react-native-moengage');
  // The spread comes first, so that the methods below win over any of the same name in the
  // package.
  return {
    ...sdk.default,
    start(appId: string) {
      sdk.default.initialize(appId);
      sdk.default.setAppStatus(sdk.MoEAppStatus.Install);
    },
    logEvent(name: string, properties: Record<string, unknown>) {
      const attributes = new sdk.MoEProperties();
      // Only null and undefined are left out; 0, false and an empty text still go along.
      for (const [key, value] of Object.entries(properties))
        if (value !== null && value !== undefined) attributes.addAttribute(key, value);
      sdk.default.trackEvent(name, attributes);
    },
    setLocation: (latitude: number, longitude: number) =>
      sdk.default.setUserLocation(new sdk.MoEGeoLocation(latitude, longitude)),
  };
}

const cleverTap = (): typeof import('clevertap-react-native') => require('clevertap-react-native');

/**
 * The type is narrowed to the four calls that the browser's version offers too, though the whole
 * package is returned.
 */
const clarity = (): Pick<
  typeof import('@microsoft/react-native-clarity'),
  'initialize' | 'setCustomUserId' | 'setCurrentScreenName' | 'sendCustomEvent'
> => require('@microsoft/react-native-clarity');

const services = {
  firebaseAnalytics: loadVendor('firebase', firebaseAnalytics),
  crashReports: loadVendor('firebase', crashReports),
  cleverTap: loadVendor('cleverTap', cleverTap),
  meta: loadVendor('meta', meta),
  clarity: loadVendor('clarity', clarity),
  moEngage: loadVendor('moEngage', moEngage),
};
/**
 * `Partial` lets the browser's version offer `clarity` alone, so callers have to expect any
 * service to be absent.
 */
export type OutsideServices = Partial<typeof services>;

/** Analytics and engagement services, each there in a build that has its key. */
export const outsideServices: OutsideServices = services;
