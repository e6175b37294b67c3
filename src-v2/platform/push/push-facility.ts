/** The fields of a push message, as the backend sends them. */
export type PushData = Record<string, string>;

/** "denied" can be asked again; "blocked" is granted only in the system's settings. */
export type PushPermission = 'granted' | 'denied' | 'blocked';

export interface Notice {
  title: string;
  body?: string;
  /** What a tap on it hands back. */
  data: PushData;
}

export interface PushFacility {
  /** Whether messages can reach this device at all, once the rider allows them. */
  isServed: boolean;
  /** Lets messages in: each comes as the host event "onFCMReceived". */
  start(): void;
  checkPermission(): Promise<PushPermission>;
  requestPermission(): Promise<PushPermission>;
  /**
   * Tells where the backend reaches this device, now and at each change. A build
   * without Firebase has no token.
   */
  watchToken(listener: (token: string) => void, onError: (error: unknown) => void): () => void;
  /** Gives the device another token. Messages for whoever was reached under the old one no longer come. */
  renewToken(): Promise<void>;
  /** The tap that started the app. It is given once. */
  takeLaunchingTap(): Promise<PushData | undefined>;
  onTap(listener: (data: PushData) => void): () => void;
  /** Shows a notification, if the rider allows them. */
  show(notice: Notice): Promise<void>;
  /**
   * Shows a notification at that time, also when the app is closed by then. Another one
   * with the same id takes its place.
   */
  showAt(time: Date, id: string, notice: Notice): Promise<void>;
  /** Takes back what `showAt` was told to show, be it shown already. */
  takeBack(id: string): Promise<void>;
  /** Takes all notifications back, also those to come, and a tap on one that nobody has followed yet. */
  dismissAll(): Promise<void>;
  /** Stores whether notifications play a sound. */
  setPlaysSound(isOn: boolean): void;
}
