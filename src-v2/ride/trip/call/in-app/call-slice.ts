import { createSlice, type PayloadAction, type WithSlice } from '@reduxjs/toolkit';
import { type AppState, addSlice, dispatch } from '@/app/store/store';
import type { CallState } from '@/platform/voice/voice-types';

export interface VoiceCallState {
  callState: CallState;
  /**
   * The ride whose driver was called. Missing when the driver rings: that is the driver of the ride in front.
   */
  rideId?: string;
  /** The driver's call waits for an answer. */
  hasIncomingCall: boolean;
  /** By the device's clock. */
  connectedAt?: number;
  hasFailed: boolean;
  isMuted: boolean;
  isOnHold: boolean;
  isSpeakerOn: boolean;
  isMinimised: boolean;
}

const noCall: VoiceCallState = {
  callState: 'idle',
  hasIncomingCall: false,
  hasFailed: false,
  isMuted: false,
  isOnHold: false,
  isSpeakerOn: false,
  isMinimised: false,
};

const callSlice = createSlice({
  name: 'voiceCall',
  initialState: noCall,
  reducers: {
    changed: (state, { payload }: PayloadAction<Partial<VoiceCallState>>) => ({ ...state, ...payload }),
    began: (_, { payload }: PayloadAction<Partial<VoiceCallState>>) => ({ ...noCall, ...payload }),
  },
});

declare module '@/app/store/store' {
  interface AppState extends WithSlice<typeof callSlice> {}
}
addSlice(callSlice);

export const changeCall = (changes: Partial<VoiceCallState>) =>
  void dispatch(callSlice.actions.changed(changes));

/** Leaves nothing of the call before: no mute, no hold, and the screen shows again. */
export const resetCall = (start: Partial<VoiceCallState> = {}) =>
  void dispatch(callSlice.actions.began(start));

export const selectVoiceCall = (state: AppState) => state.voiceCall;

/** A call rings or runs. */
export const selectHasCall = ({ voiceCall }: AppState) =>
  voiceCall.hasIncomingCall || voiceCall.callState !== 'idle';
