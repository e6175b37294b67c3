import { createSelector, createSlice, type PayloadAction, type WithSlice } from '@reduxjs/toolkit';
import { selectEmergencyContacts, selectFollowers } from '@/app/rider/user-selectors';
import { isInNeed, selectSosFollowers } from '@/app/session/session-selectors';
import { type AppState, addSlice } from '@/app/store/store';
import { dialableNumberOf } from '@/safety/contacts/shares-now';

// Who needs help is decided here, and nowhere else. A message tells that a friend needs help, but not in
// which of their rides. Only the ride's booking tells that.

/** Somebody who shares a ride with the rider, or has called for help. */
export interface Follower {
  /** Empty where a call for help names nobody. */
  personId: string;
  bookingId?: string;
  name?: string;
  mobileNumber?: string;
}
export type FollowedRide = Follower & { bookingId: string };
export const hasRide = (follower: Follower): follower is FollowedRide => !!follower.bookingId;
export const ridesOf = (followers: readonly unknown[]) => (followers as Follower[]).filter(hasRide);

/** What the last message has said of a friend. */
interface Told {
  said: 'called' | 'safe';
  /** By the phone's clock. An answer counts only if it was asked for later. */
  heardAt: number;
  /** When they called last, also if they are safe since. */
  calledAt?: number;
  /** When the last question was asked to which the backend has told all about their rides. */
  answeredAt?: number;
}

/** It is asked about until its booking shows no open SOS, also once it has ended. */
interface RideToAsk extends FollowedRide {
  /** Since when its booking shows an open SOS. */
  inNeedSince?: number;
  /** Since when its SOS is closed, as its booking or a message has told. */
  closedSince?: number;
  /** Missing while it goes on, 0 where nobody tells when it ended. */
  endedAt?: number;
}

interface CallsForHelp {
  /** By person. */
  told: Record<string, Told>;
  /** By booking. */
  rides: Record<string, RideToAsk>;
  /** The last ride of those who once shared one, with their name and number, for when the list has forgotten them. */
  people: Record<string, Follower>;
  /** Messages that came until then are taken in. */
  heardUntil: number;
}

interface Heard {
  /** Missing where the message is about a shared location, or an SOS on foot. */
  personId?: string;
  said?: Told['said'];
  at: number;
  now: number;
}

interface RideTold {
  ride: FollowedRide;
  /** Whether its booking shows an open SOS. */
  needsHelp: boolean;
  /** Since when it shows one that is closed, at the earliest. */
  closedAt?: number;
  endedAt?: number;
  askedAt: number;
  now: number;
}

/** So long after a call for help, the bookings may not show it yet. */
const SHOWN_WITHIN_MS = 10_000;

/** Any ride may be the one of a call that names nobody. */
const isTheirs = (ride: Follower, personId: string) => !personId || ride.personId === personId;

/** A clock that was put back would make later answers look older than what they answer. */
function forgetFuture(state: CallsForHelp, now: number) {
  state.heardUntil = Math.min(state.heardUntil, now);
  for (const one of Object.values(state.told)) {
    one.heardAt = Math.min(one.heardAt, now);
    if (one.answeredAt && one.answeredAt > now) delete one.answeredAt;
    if (one.calledAt && one.calledAt > now) delete one.calledAt;
  }
  for (const ride of Object.values(state.rides))
    if (ride.closedSince) ride.closedSince = Math.min(ride.closedSince, now);
}

const slice = createSlice({
  name: 'callsForHelp',
  initialState: { told: {}, rides: {}, people: {}, heardUntil: 0 } as CallsForHelp,
  reducers: {
    heard(state, { payload: { personId, said, at, now } }: PayloadAction<Heard>) {
      forgetFuture(state, now);
      state.heardUntil = Math.max(state.heardUntil, at);
      const before = personId === undefined ? undefined : state.told[personId];
      if (personId === undefined || !said || (before && at < before.heardAt)) return;
      state.told[personId] = { ...before, said, heardAt: at, ...(said === 'called' && { calledAt: at }) };
      for (const [id, { inNeedSince, endedAt, ...ride }] of Object.entries(state.rides)) {
        const hadSos = ride.personId === personId && !!(inNeedSince ?? ride.closedSince);
        // Its booking has still to say so.
        if (hadSos && said === 'safe') state.rides[id] = { ...ride, closedSince: at };
        // A new call is about none that was closed and left before.
        else if (hadSos && !inNeedSince && Number(endedAt) < at) delete state.rides[id];
      }
    },
    /** The list no longer names them, but an SOS may go on when its ride has ended. */
    ridesLeftList(state, { payload }: PayloadAction<FollowedRide[]>) {
      for (const ride of payload) {
        state.rides[ride.bookingId] ??= ride;
        if (ride.name) state.people[ride.personId] = ride;
      }
    },
    rideTold({ told, rides }, { payload }: PayloadAction<RideTold>) {
      const { ride, needsHelp, closedAt, endedAt, askedAt, now } = payload;
      const { heardAt = 0 } = told[ride.personId] ?? {};
      // What seems to come from the future was heard before the clock was put back.
      if (askedAt < heardAt && heardAt <= now) return;
      // Of two that are told of at once, an ended one is where they were before.
      const { inNeedSince = askedAt - (endedAt === undefined ? 0 : 1000), closedSince = closedAt } =
        rides[ride.bookingId] ?? {};
      if (needsHelp) rides[ride.bookingId] = { ...ride, inNeedSince, endedAt };
      // An SOS that is too old is forgotten, not closed.
      else if (closedSince) rides[ride.bookingId] = { ...ride, closedSince, endedAt };
      else delete rides[ride.bookingId];
    },
    /** The list and the bookings have told all, but for the rides of some. */
    answered(state, { payload }: PayloadAction<{ askedAt: number; now: number; untold: string[] }>) {
      const { askedAt, now, untold } = payload;
      forgetFuture(state, now);
      for (const [personId, told] of Object.entries(state.told))
        if (!untold.some(other => isTheirs({ personId: other }, personId)))
          told.answeredAt = Math.max(askedAt, told.answeredAt ?? 0);
    },
  },
});

declare module '@/app/store/store' {
  interface AppState extends WithSlice<typeof slice> {}
}
export const { actions: callActions } = addSlice(slice, { saved: { version: 1 }, vital: 'all' });

/** A friend who needs help: in a ride, on foot, or while no booking has told where. */
export interface FriendInNeed extends Follower {
  sosId?: string;
}

const selectCallsForHelp = (state: AppState) => state.callsForHelp;
export const selectHeardUntil = (state: AppState) => selectCallsForHelp(state).heardUntil;

/** What the phone knows of a friend, also when they share nothing. */
export function selectFriend(state: AppState, id: string): Follower {
  const personId = selectFriendMeant(state, { personId: id });
  const listed = (selectFollowers(state) as Follower[]).find(one => one.personId === personId && one.name);
  const known = listed ?? selectCallsForHelp(state).people[personId];
  if (known) return { personId, name: known.name, mobileNumber: known.mobileNumber };
  const sharer = selectSosFollowers(state).find(one => one.sharerPersonId === personId && one.personName);
  if (personId && sharer) return { personId, name: sharer.personName, mobileNumber: sharer.phoneNumber };
  const contact = selectEmergencyContacts(state).find(one => one.contactPersonId === personId);
  return { personId, name: contact?.name, mobileNumber: contact && dialableNumberOf(contact) };
}

/** Whose ride it is, where a shared link doesn't tell. A number is one person's alone. */
export function selectPersonOf(state: AppState, { bookingId, mobileNumber }: Follower) {
  const isSame = (a?: string, b?: string) => !!a && a === b;
  const friends = [
    ...(selectFollowers(state) as Follower[]),
    ...Object.values(selectCallsForHelp(state).people),
  ];
  const friend = friends.find(
    one => isSame(one.bookingId, bookingId) || isSame(one.mobileNumber, mobileNumber),
  );
  const contact = selectEmergencyContacts(state).find(
    one => isSame(one.mobileNumber, mobileNumber) || isSame(dialableNumberOf(one), mobileNumber),
  );
  return friend?.personId || contact?.contactPersonId || '';
}

/** Each answer is noted with its time, which is no news yet. */
const isSameText = (a: unknown, b: unknown) => JSON.stringify(a) === JSON.stringify(b);

/**
 * All who need help. Their booking shows an open SOS, or they have called and the backend hasn't answered yet
 * a question that was asked late enough to know of it.
 */
export const selectFriendsInNeed = createSelector(
  [selectCallsForHelp, selectFollowers, selectSosFollowers],
  ({ told, rides }, followers, sosFollowers): FriendInNeed[] => {
    const inRides = Object.values(rides)
      .filter(({ inNeedSince }) => inNeedSince)
      .sort((a, b) => Number(b.inNeedSince) - Number(a.inNeedSince));

    /** Who calls anew does so about the ride whose SOS is open, unless they have left it for another one. */
    function isWhereTheyCall(ride: RideToAsk, personId: string) {
      const isOther = (one: Follower) => isTheirs(one, personId) && one.bookingId !== ride.bookingId;
      const hasLeft = ride.endedAt !== undefined && ridesOf(followers).some(isOther);
      return isTheirs(ride, personId) && !hasLeft;
    }
    const somewhere = Object.entries(told).filter(
      ([personId, { said, heardAt, answeredAt = 0 }]) =>
        said === 'called' &&
        answeredAt < heardAt + SHOWN_WITHIN_MS &&
        !inRides.some(ride => isWhereTheyCall(ride, personId)),
    );
    return [
      ...somewhere.map(([personId]) => ({ personId })),
      ...inRides.map(({ inNeedSince: _, endedAt: __, ...ride }) => ride),
      ...sosFollowers
        .filter(isInNeed)
        .map(({ sharerPersonId, sosId }) => ({ personId: sharerPersonId, sosId })),
    ];
  },
  { memoizeOptions: { resultEqualityCheck: isSameText } },
);

/** Whether somebody may need help, whichever way. A call that names nobody may be theirs. */
export const selectNeedsHelp = (state: AppState, personId: string) =>
  selectFriendsInNeed(state).some(
    one => one.personId === personId || (!one.personId && !one.bookingId && !one.sosId),
  );

/** Whether somebody has called, and no booking has told yet where. */
export const selectIsCalling = (state: AppState, personId: string) =>
  selectFriendsInNeed(state).some(one => !one.sosId && !one.bookingId && isTheirs(one, personId));

/** Where a friend calls for help: without a booking while none has told. */
export const selectCallOf = (state: AppState, personId: string): Follower | undefined =>
  selectFriendsInNeed(state).find(one => !one.sosId && isTheirs(one, personId));

/** When they called last. A call that names nobody may be theirs. */
const lastCallOf = ({ told }: CallsForHelp, personId: string) =>
  Math.max(told[personId]?.calledAt ?? 0, told['']?.calledAt ?? 0);

/** Whether the SOS in a ride is closed, and they haven't called since. */
export function selectIsSafeIn(state: AppState, { personId, bookingId }: FollowedRide) {
  const calls = selectCallsForHelp(state);
  return Number(calls.rides[bookingId]?.closedSince) >= lastCallOf(calls, personId);
}

/** The ride of a call that is over. One that had been left, or whose SOS was closed, before the call says nothing of it. */
export function selectPastCallOf(state: AppState, id: string): Follower | undefined {
  const calls = selectCallsForHelp(state);
  const personId = selectFriendMeant(state, { personId: id });
  const ride = Object.values(calls.rides).findLast(
    ({ endedAt = Number.POSITIVE_INFINITY, ...one }) =>
      one.personId === personId && endedAt > lastCallOf(calls, personId) && selectIsSafeIn(state, one),
  );
  return ride && { personId, bookingId: ride.bookingId, name: ride.name, mobileNumber: ride.mobileNumber };
}

/** Whether there is an open SOS in this very ride. */
export const selectIsRideInNeed = (state: AppState, bookingId?: string) =>
  !!bookingId && selectFriendsInNeed(state).some(one => one.bookingId === bookingId);

/** Their last message has said so, and nothing has told otherwise since. */
export const selectHasSaidSafe = (state: AppState, personId: string) =>
  selectCallsForHelp(state).told[personId]?.said === 'safe' && !selectNeedsHelp(state, personId);

/** The backend has told since then that they need no help. */
export const selectIsSafeSince = (state: AppState, personId: string, calledAt: number) =>
  Number(selectCallsForHelp(state).told[personId]?.answeredAt) >= calledAt + SHOWN_WITHIN_MS &&
  !selectFriendsInNeed(state).some(one => isTheirs(one, personId));

/** Whom a message means. One that names nobody is about the only friend who shares a ride, or needs help in one. */
export function selectFriendMeant(state: AppState, { personId }: { personId?: string }) {
  if (personId) return personId;
  const known = [...(selectFollowers(state) as Follower[]), ...selectFollowedRides(state)];
  const friends = new Set(known.map(one => one.personId));
  const [only = ''] = friends;
  return friends.size === 1 ? only : '';
}

/** The rides that the list names, and of the others those that it doesn't. */
export function withListed(followers: readonly unknown[], others: readonly Follower[]) {
  const listed = ridesOf(followers);
  return [
    ...listed,
    ...ridesOf(others).filter(({ bookingId }) => !listed.some(ride => ride.bookingId === bookingId)),
  ];
}

/** The rides on home: the backend's list as it comes, and ended ones whose SOS is open. */
export const selectFollowedRides = createSelector([selectFollowers, selectFriendsInNeed], withListed);

/** All rides that may hold an open SOS. */
export const selectRidesToAsk = (state: AppState) =>
  withListed(
    selectFollowers(state),
    Object.values(selectCallsForHelp(state).rides).filter(
      one => !one.closedSince || one.endedAt === undefined,
    ),
  );

/** Who calls for help right after getting out does so about the ride that they have just left. */
export const selectLastRidesOfCallers = (state: AppState) =>
  ridesOf(Object.values(selectCallsForHelp(state).people)).filter(one =>
    selectIsCalling(state, one.personId),
  );
