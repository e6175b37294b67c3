/**
 * "denied" can be asked again; "blocked" is granted only in the settings; "unavailable"
 * means there is no such device.
 */
export type PermissionStatus = 'granted' | 'denied' | 'blocked' | 'unavailable';

export interface DevicePermission {
  check(): Promise<PermissionStatus>;
  /** Asks the rider, where the system still does. */
  request(): Promise<PermissionStatus>;
}
