import { NativeModules } from 'react-native';

type Properties = Record<string, unknown>;

/** Analytics and engagement services, each there when the Android host carries its module. */
export interface OutsideServices {
  CleverTapModule?: {
    recordEvent(name: string, properties: Properties): void;
    onUserLogin(profile: Properties): void;
    setProfile(fields: Properties): void;
    setPushToken(token: string): void;
    setLocation(latitude: number, longitude: number): void;
  };
  FirebaseAnalyticsModule?: {
    logEvent(name: string, properties: Properties): void;
    setUserId(id: string): Promise<void>;
    setUserProperty(name: string, value: string): Promise<void>;
    getAppInstanceId(): Promise<string | null>;
  };
  CrashReportsModule?: {
    setKeys(keys: Record<string, string>): void;
    setUserId(id: string): void;
  };
  MetaEventsModule?: { logEvent(name: string, properties: Properties): void };
  ClarityModule?: {
    initialize(projectId: string): void;
    setCustomUserId(id: string): void;
    setCurrentScreenName(name: string): void;
    sendCustomEvent(name: string): void;
  };
  MoEngageModule?: {
    initialize(appId: string): void;
    trackEvent(name: string, properties: Properties): void;
    identifyUser(identity: string | Record<string, string>): void;
    setUserName(name: string): void;
    setContactNumber(number: string): void;
    setUserLocation(latitude: number, longitude: number): void;
    setUserAttribute(name: string, value: unknown): void;
    passFcmPushToken(token: string): void;
    logout(): void;
  };
}

export const outsideServices: OutsideServices = NativeModules;
