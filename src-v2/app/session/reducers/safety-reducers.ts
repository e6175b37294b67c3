/*
 * Tracks two things side by side: a position that the rider shares outside a ride, with the
 * contacts who get it, and the alarms of others whom the rider follows. Each reducer writes
 * straight into the state it is given, so it has to run on a Redux Toolkit draft. Alarms are
 * matched by `sosId` throughout, while emergency contacts are found by their index in the list.
 */
import type { PayloadAction } from '@reduxjs/toolkit';
import type { LocationSharingContext, SessionState, SosFollower } from '../session-state';

/** What the session keeps of shared positions and of alarms. */
export const safetyReducers = {
  setLocationSharingContext(
    state: SessionState,
    {
      payload,
    }: PayloadAction<
      (Omit<LocationSharingContext, 'trackingUrl' | 'sosOrigin'> & Partial<LocationSharingContext>) | null
    >,
  ) {
    const previous = state.locationSharingContext;
    // For `trackingUrl` and `sosOrigin`, undefined keeps the previous value and null overwrites
    // it. The other fields are never carried over: an `earlier` that is left out is lost. A null
    // payload ends the sharing.
    state.locationSharingContext = payload && {
      timestamp: payload.timestamp,
      duration: payload.duration,
      sosId: payload.sosId,
      trackingUrl: payload.trackingUrl === undefined ? (previous?.trackingUrl ?? '') : payload.trackingUrl,
      sosOrigin: payload.sosOrigin === undefined ? (previous?.sosOrigin ?? null) : payload.sosOrigin,
      isRenewed: payload.isRenewed,
      earlier: payload.earlier,
      endedBookingId: payload.endedBookingId,
    };
  },
  clearLocationSharingSession(state: SessionState) {
    state.locationSharingContext = null;
    state.noRideLocationSharedContacts = [];
  },
  setNoRideLocationSharedContacts(state: SessionState, { payload }: PayloadAction<string[] | null>) {
    // An empty list is truthy, so it adds nobody and clears nothing; only null ends the sharing as
    // well.
    if (payload) {
      state.noRideLocationSharedContacts = [...new Set([...state.noRideLocationSharedContacts, ...payload])];
    } else {
      state.noRideLocationSharedContacts = [];
      state.locationSharingContext = null;
    }
  },
  updateLiveSharingEmergencyContact(
    state: SessionState,
    { payload }: PayloadAction<{ index: number; isRideShared: boolean }>,
  ) {
    const contact = state.liveSharingEmergencyContacts?.[payload.index];
    if (contact) contact.isRideShared = payload.isRideShared;
  },

  /** Of somebody who is followed already, the rest of what is known stays. */
  addSosFollower(state: SessionState, { payload }: PayloadAction<SosFollower>) {
    const known = state.sosFollowers.find(({ sosId }) => sosId === payload.sosId);
    const lastUpdatedAt = payload.lastUpdatedAt ?? known?.lastUpdatedAt;
    // `lastUpdatedAt` comes last, so that a payload which holds it as undefined can't wipe the
    // known time.
    if (known) Object.assign(known, payload, { lastUpdatedAt });
    else state.sosFollowers.push(payload);
  },
  removeSosFollower(state: SessionState, { payload }: PayloadAction<string>) {
    state.sosFollowers = state.sosFollowers.filter(({ sosId }) => sosId !== payload);
  },
  setSosFollowerLastUpdatedAt(
    state: SessionState,
    { payload }: PayloadAction<{ sosId: string; lastUpdatedAt: string }>,
  ) {
    // The follower on view may be an object apart from its entry in the list, so both are stamped.
    for (const follower of [...state.sosFollowers, state.currentSosFollower]) {
      if (follower?.sosId === payload.sosId) follower.lastUpdatedAt = payload.lastUpdatedAt;
    }
  },
  clearCurrentSosFollower(state: SessionState) {
    state.currentSosFollower = null;
  },

  initializeNoRideChatSessions(
    state: SessionState,
    { payload }: PayloadAction<{ sosId: string; contactSessions: unknown }>,
  ) {
    state.noRideChatSessions[payload.sosId] = payload.contactSessions;
  },
  setNoRideChatAcknowledged(
    state: SessionState,
    { payload }: PayloadAction<{ sosId: string; contactPersonId: string; timestamp: number }>,
  ) {
    const { sosId, contactPersonId, timestamp } = payload;
    const times = state.noRideChatAcknowledged[sosId] ?? {};
    state.noRideChatAcknowledged[sosId] = times;
    // Acknowledgements only move forward: after 500, a late 300 changes nothing.
    if (timestamp > (times[contactPersonId] ?? 0)) times[contactPersonId] = timestamp;
  },
};
