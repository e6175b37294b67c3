/*
 * Keeps what the app knows about the rider's UPI link: the status and accounts from the SDK, the
 * progress of the lookup, the popup flag and the time the banner was closed. The code in
 * upi-link.ts writes the status and flags, the banner hooks write the dismissal, and screens read
 * through the selectors. Registering the slice also extends the AppState type, so that
 * state.upiLink is typed.
 */
import { createSlice, type PayloadAction, type WithSlice } from '@reduxjs/toolkit';
import { type AppState, addSlice } from '@/app/store/store';

/**
 * One list serves both as the type and as the run-time check in upi-requests.ts, so a status added
 * here is accepted from the SDK as well.
 */
export const upiLinkStatuses = ['LINKED', 'BOUND', 'FRESH', 'NOPERMISSION', 'FAILURE'] as const;
export type UpiLinkStatus = (typeof upiLinkStatuses)[number];

export interface UpiLink {
  status: UpiLinkStatus;
  /** The rider's UPI addresses, as the payment SDK sent them. */
  vpaAccounts: unknown[];
}

/**
 * "unknown" is deliberately outside UpiLinkStatus: it means that no status has been stored yet,
 * and setUpiLinkStatus cannot put it back.
 */
const initialState = {
  status: 'unknown' as UpiLinkStatus | 'unknown',
  vpaAccounts: [] as unknown[],
  /** Kept here for the offers, which alone know what it holds. */
  pendingOfferModal: null as unknown,
  bannerDismissedAt: null as number | null,
  isRegistrationSuccessPopupVisible: false,
  /** The status is being asked for, or has been learnt, in this run and for this rider. */
  isResolutionStarted: false,
};

const upiLinkSlice = createSlice({
  name: 'upiLink',
  initialState,
  reducers: {
    // Status and accounts are replaced together, so accounts from an earlier answer never remain
    // beside a newer status.
    setUpiLinkStatus(state, { payload }: PayloadAction<UpiLink>) {
      state.status = payload.status;
      state.vpaAccounts = payload.vpaAccounts;
    },
    setPendingOfferModal(state, { payload }: PayloadAction<unknown>) {
      state.pendingOfferModal = payload;
    },
    dismissInAppUpiBanner(state, { payload }: PayloadAction<number>) {
      state.bannerDismissedAt = payload;
    },
    setRegistrationSuccessPopupVisible(state, { payload }: PayloadAction<boolean>) {
      state.isRegistrationSuccessPopupVisible = payload;
    },
    setResolutionStarted(state, { payload }: PayloadAction<boolean>) {
      state.isResolutionStarted = payload;
    },
  },
});

declare module '@/app/store/store' {
  interface AppState extends WithSlice<typeof upiLinkSlice> {}
}
// Only the dismissal time is listed for saving. The status, the popup flag and isResolutionStarted
// begin afresh in each run, so the link is asked for again.
addSlice(upiLinkSlice, { saved: { version: 1, fields: ['bannerDismissedAt'] } });

export const {
  setUpiLinkStatus,
  setPendingOfferModal,
  dismissInAppUpiBanner,
  setRegistrationSuccessPopupVisible,
  setResolutionStarted,
} = upiLinkSlice.actions;

export const selectUpiLinkStatus = (state: AppState) => state.upiLink.status;
/** @public No screen lists the linked accounts yet. */
export const selectUpiVpaAccounts = (state: AppState) => state.upiLink.vpaAccounts;
export const selectIsUpiLinked = (state: AppState) => state.upiLink.status === 'LINKED';
export const selectPendingOfferModal = (state: AppState) => state.upiLink.pendingOfferModal;
export const selectInAppUpiBannerDismissedAt = (state: AppState) => state.upiLink.bannerDismissedAt;
export const selectIsRegistrationSuccessPopupVisible = (state: AppState) =>
  state.upiLink.isRegistrationSuccessPopupVisible;
