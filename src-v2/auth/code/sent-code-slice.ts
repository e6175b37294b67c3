import { createSlice, type PayloadAction, type WithSlice } from '@reduxjs/toolkit';
import { type AppState, addSlice } from '@/app/store/store';
import { serverNow } from '@/app/time/each-second';
import type { OnboardingParams } from '../onboarding-routes';

export type SentCode = OnboardingParams['OTPVerification'];

/** A code that comes later than this is of no use any more. */
const LASTS_MS = 10 * 60_000;

interface State {
  /** The last code that was asked for, and where it went. */
  sent?: SentCode;
  sentAt?: number;
  /** Its screen is open. */
  isAwaited?: boolean;
}

/**
 * The code that the rider waits for. They read it in another app, behind which the phone may end this one:
 * then they enter it in the next start.
 */
const sentCodeSlice = createSlice({
  name: 'sentCode',
  initialState: {} as State,
  reducers: {
    codeSent: {
      prepare: (sent: SentCode) => ({ payload: { sent, sentAt: serverNow(), isAwaited: true } }),
      reducer: (_, { payload }: PayloadAction<State>) => payload,
    },
    /** The rider has left its screen, and may go back to the number. */
    codeLeft(state) {
      state.isAwaited = false;
    },
  },
});

declare module '@/app/store/store' {
  interface AppState extends WithSlice<typeof sentCodeSlice> {}
}
addSlice(sentCodeSlice, { saved: { version: 2 } });

export const { codeSent, codeLeft } = sentCodeSlice.actions;

/** Where the last code went: a number or an address. Later, the phone may be in other hands. */
export const selectLastSentCode = ({ sentCode: { sent, sentAt = 0 } }: AppState) =>
  serverNow() - sentAt < LASTS_MS ? sent : undefined;

/** The code that can still be entered. */
export const selectAwaitedCode = (state: AppState) =>
  state.sentCode.isAwaited ? selectLastSentCode(state) : undefined;
