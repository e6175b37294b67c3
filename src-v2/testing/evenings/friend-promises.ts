import type { AppRun } from './app-run';
import type { Friend, FriendsRide, Sos } from './friend';

/** What the rider has pressed to see her. */
export interface Lead {
  /** They follow this call for help. */
  sos?: Sos;
  /** It was a false alarm, and over by then. */
  isFalseAlarm?: boolean;
  /** They want to see this ride, and no other. */
  ride?: FriendsRide;
  /** They follow the message that she shares this one. It names only her. */
  shared?: FriendsRide;
  /** Her rides that were over by then. */
  over?: FriendsRide[];
  /** The ride in need that her page has shown since. */
  seen?: FriendsRide;
}

/** The rides and the calls for help of which the phone has heard, and how long the backend could tell it of each. */
export type Heard = Map<FriendsRide | Sos, number>;

const DAY_MS = 24 * 3_600_000;
export const AT_ONCE_S = 3;
/** So long the app may take to say what the backend could tell. */
export const HEARD_S = 30;
/** The backend has told by then. */
const TOLD_S = 15;

export type AppWithFriend = AppRun & typeof import('./friend');

export const cardsOf = (app: AppWithFriend) =>
  app.targetsOnScreen().filter(({ name }) => /^home_(shared|ride)_/.test(name));

export const isOnHerPage = (app: AppWithFriend) => app.shows('follow-ride') || app.shows('end-info');

export const isTold = (heard: Heard, about: FriendsRide | Sos) => Number(heard.get(about)) >= TOLD_S;

export function rideShown(app: AppWithFriend, friend: Friend) {
  const words = app.wordsOnScreen();
  return friend.rides.findLast(ride => words.includes(app.plateOf(ride)) || words.includes(ride.to));
}

/** For so long it may be broken: `AT_ONCE_S` if the phone knows enough by itself, else `HEARD_S` unless it says. */
type Rule = [isBroken: boolean, promise: string, seconds?: number];

/** What riders are promised about a friend, and doesn't hold on the screen in front. */
export function brokenPromises(app: AppWithFriend, friend: Friend, heard: Heard, lead?: Lead) {
  const { rides, alarms } = friend;
  const words = app.wordsOnScreen();
  /** The phone can ask about its booking, also once it has ended. After a day it may have forgotten the ride. */
  const canAsk = (ride: FriendsRide) =>
    app.isListed(ride) || (isTold(heard, ride) && Date.now() - (ride.endedAt ?? 0) < DAY_MS);
  /** She may have called from a ride that the phone can't know. Then for a day nobody can tell it that she is safe. */
  const mayBeInNeed =
    !!app.openSos(friend) ||
    alarms.some(({ ride, shownAt }) => ride && !canAsk(ride) && Date.now() - shownAt < DAY_MS);

  function onHome(): Rule[] {
    const saysNeed = /needs? help/i.test(words);
    const isKnown = (ride: FriendsRide) => heard.has(ride) && app.isListed(ride);
    const isInNeed = alarms.some(sos => sos.isOpen && heard.has(sos) && (!sos.ride || isKnown(sos.ride)));
    return [
      [saysNeed && !mayBeInNeed, '4: home says that she needs help, and she is safe'],
      [!saysNeed && isInNeed, '2: home doesn’t say that she needs help'],
      [rides.some(isKnown) && cardsOf(app).length === 0, '5: home doesn’t lead to her ride'],
    ];
  }

  function onHerPage(): Rule[] {
    if (!lead) return [[true, '6: her page comes to the front by itself', AT_ONCE_S]];
    const { name, mobileNumber } = app.personOf(friend);
    const ride = rideShown(app, friend);
    const place = ride ? `the page of the ride to ${ride.to}` : 'her page';
    const saysNeed = app.shows('banner_FollowRideSosOn');
    const saysArrived = /has completed/.test(words);
    const saysSafe = saysArrived || app.shows('banner_FollowRideSosSafe');
    const offersPolice = app.shows('SafetyToolsCallPolice');
    /** The page of a ride that has ended well stays as it is. Home and the message tell of a later call. */
    const isPastTelling = app.shows('end-info');

    const wanted = lead.ride && app.isOn(lead.ride) ? lead.ride : undefined;
    const sos = lead.sos?.isOpen ? lead.sos : undefined;
    const isInNeedThere = !!ride && !!app.openSos(friend, ride);
    const isNumberKnown = friend.isContact || [...heard.keys()].some(one => isTold(heard, one));
    const hasNumber = words.includes(name) && app.shows(`contact-${mobileNumber}`);
    const isLeftCab = isInNeedThere && !app.isOn(ride) && !!sos?.ride && app.isListed(sos.ride);
    const isTakenAway = !!lead.seen && !!app.openSos(friend, lead.seen) && lead.seen === rides.at(-1);
    const goesOn = lead.isFalseAlarm && !!lead.sos?.ride && app.isListed(lead.sos.ride);
    const isFalseAlarm = !!lead.sos && !app.openSos(friend) && (!lead.sos.ride || canAsk(lead.sos.ride));
    /** Of a ride that the phone can't know, nobody can tell it that the alarm isn't an old one. */
    const isDoubtful = !!sos?.ride && !canAsk(sos.ride) && app.carries(friend.line) && !!ride;
    /** The message can't mean a ride that she has shared since. */
    const mayMean = (one: FriendsRide) =>
      app.isListed(one) && heard.has(one) && one.startedAt <= Number(lead.shared?.startedAt);

    return [
      [
        !!wanted && !!ride && ride !== wanted,
        `1: ${place} shows in place of the ride to ${wanted?.to}`,
        AT_ONCE_S,
      ],
      [!!wanted && !ride, `1: her page shows no plate in place of the ride to ${wanted?.to}`],
      [
        !!lead.shared && !!ride && !!lead.over?.includes(ride) && !isInNeedThere && rides.some(mayMean),
        `1: the message that she shares a ride leads to ${place}, which is over`,
        HEARD_S + 10,
      ],
      [!!sos && !isDoubtful && !offersPolice, `2: ${place} lacks “Call police”`, AT_ONCE_S],
      [
        !!sos && !isDoubtful && isNumberKnown && !hasNumber,
        `2: ${place} lacks her name or her number`,
        AT_ONCE_S,
      ],
      [
        !!sos && !hasNumber && (!sos.ride || rides.some(app.isListed)),
        `2: ${place} still lacks her name or her number`,
      ],
      [
        !!sos?.ride && !ride && isTakenAway,
        `2: the ride to ${lead.seen?.to}, in which she needs help, is taken away from her page`,
        12,
      ],
      [
        !!sos?.ride && canAsk(sos.ride) && !isInNeedThere,
        `2: ${place} shows, and she needs help in the ride to ${sos?.ride?.to}`,
      ],
      [isLeftCab, `2: ${place}, which she has left, shows in place of the ride to ${sos?.ride?.to}`],
      [isInNeedThere && !saysNeed && !isPastTelling, `2: ${place} doesn’t say that she needs help`],
      [!!sos && saysSafe, `3: ${place} says that all is well, and the SOS is open`, AT_ONCE_S],
      [isInNeedThere && saysSafe && !isPastTelling, `3: ${place} says that all is well, and she needs help`],
      [
        saysArrived && !!ride && app.isOn(ride),
        `3: ${place} says that she has arrived, and she is under way`,
        AT_ONCE_S,
      ],
      [
        saysNeed && !(ride ? isInNeedThere : mayBeInNeed),
        `4: ${place} says that she needs help, and she doesn’t there`,
      ],
      [
        !lead.sos && !!ride && offersPolice && !isInNeedThere,
        `4: “Call police” stands on ${place}, which needs none`,
      ],
      [
        isFalseAlarm && /\b112\b/.test(words),
        `4: ${place} says “call 112” after a false alarm`,
        lead.isFalseAlarm ? 12 : HEARD_S,
      ],
      [!!goesOn && !ride, '4: a false alarm doesn’t lead to her ride, which goes on'],
    ];
  }

  const rules = isOnHerPage(app) ? onHerPage() : app.shows('home_where_are_you_going') ? onHome() : [];
  return rules.flatMap(([isBroken, promise, seconds = HEARD_S]) => (isBroken ? [{ promise, seconds }] : []));
}
