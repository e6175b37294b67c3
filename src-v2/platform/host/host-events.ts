import { DeviceEventEmitter } from 'react-native';

/** What the Android host tells by itself. */
export interface HostEvents {
  AppUpdateDownloaded: unknown;
  /** Another app shared a place with this one. */
  LocationShareReceived: { lat: number; lon: number };
  /** The rider chose an entry in the menu of the app's icon. */
  QuickActionTriggered: { type?: string };
  /** The payment SDK's {key, data}, as JSON text. */
  VantaEvent: string;
  /** A push message; `entity_data` is JSON. */
  onFCMReceived: {
    notification_type?: string;
    entity_data?: string;
    /** What it is about: the booking, as a rule. */
    entity_ids?: string;
    notification_json?: string;
    entity_type?: string;
    show_notification?: string;
    driver_notification_payload?: string;
  };
  /** The fields of a tapped notification, as JSON. */
  onFCMTapped: string;
}

export const hostEvents = {
  emit: <Name extends keyof HostEvents>(name: Name, event: HostEvents[Name]) =>
    DeviceEventEmitter.emit(name, event),
  listen<Name extends keyof HostEvents>(name: Name, listener: (event: HostEvents[Name]) => void): () => void {
    const subscription = DeviceEventEmitter.addListener(name, listener);
    return () => subscription.remove();
  },
};
