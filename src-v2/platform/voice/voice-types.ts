export type CallState = 'idle' | 'connecting' | 'ringing' | 'connected' | 'reconnecting' | 'disconnected';

type AudioDeviceType = 'earpiece' | 'speaker' | 'bluetooth';

export interface VoiceCall {
  getCallState(): CallState;
  /** A call that fails is "disconnected" with an error. */
  onChange(listener: (state: CallState, error?: unknown) => void): void;
  mute(isMuted: boolean): Promise<unknown>;
  /** Only where the facility `canHold`. */
  hold?(isOnHold: boolean): Promise<unknown>;
  sendDigits(digits: string): Promise<unknown>;
  disconnect(): Promise<unknown>;
}

/** A call that rings on this device. */
export interface CallInvite {
  sid: string;
  /** Gets the call when it was taken. Taken and refused it may be here or in the system's notification. */
  onSettled(listener: (outcome: VoiceCall | 'refused' | 'missed') => void): void;
  accept(): Promise<unknown>;
  reject(): Promise<unknown>;
}

export interface VoiceClient {
  listen(listener: { onCallInvite(invite: CallInvite): void; onError(error: unknown): void }): void;
  /** What was there before anybody listened: the app may have been opened by a call. */
  current(): Promise<{ invite?: CallInvite; call?: VoiceCall }>;
  /** Lets calls ring here, under the caller's name. */
  register(token: string, callerName: string, signal: AbortSignal): Promise<unknown>;
  /** A call that runs goes on. */
  unregister(token: string): Promise<unknown>;
  /** Once the signal is given, no call comes of it any more. */
  connect(
    token: string,
    params: Record<string, string>,
    contactHandle: string,
    signal: AbortSignal,
  ): Promise<VoiceCall>;
  /** Says whether the sound now goes there. Only where the facility `canSwitchSpeaker`. */
  selectAudioDevice?(type: AudioDeviceType): Promise<boolean>;
}

export interface Voice {
  isAvailable(): boolean;
  canHold: boolean;
  canSwitchSpeaker: boolean;
  /** Loads the calling library and makes a client. */
  createClient(): Promise<VoiceClient>;
}
