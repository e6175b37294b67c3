import type { AppRun } from './app-run';
import type { Friend, FriendsRide, Sos } from './friend';

/** What the rider has pressed to see her. */
export interface Lead {
  /** They follow this call for help. */
  sos?: Sos;
  /** They want to see this ride, and no other. */
  ride?: FriendsRide;
  /** They follow the message that she shares this one. It names only her. */
  shared?: FriendsRide;
  /** Her rides that were over by then. */
  over?: FriendsRide[];
  /** A page of hers was in front. It stays where the backend names no ride that is on. */
  wasOnHerPage?: boolean;
}

/** So long the app may take to say what the backend could tell. */
export const HEARD_S = 30;
export const AT_ONCE_S = 2;

export type AppWithFriend = AppRun & typeof import('./friend');

export const cardsOf = (app: AppWithFriend) =>
  app.targetsOnScreen().filter(({ name }) => /^home_(shared|ride)_/.test(name));

export const isOnHerPage = (app: AppWithFriend) => app.shows('follow-ride') || app.shows('end-info');

export function rideShown(app: AppWithFriend, friend: Friend) {
  const words = app.wordsOnScreen();
  return friend.rides.findLast(ride => words.includes(app.plateOf(ride)) || words.includes(ride.to));
}

/** A promise that the screen breaks, by its number, and for how many seconds it may. */
type Broken = [promise: string, seconds: number];

/** `heard` holds the rides and the calls for help of which the phone could know. */
function brokenOnHome(app: AppWithFriend, friend: Friend, heard: ReadonlySet<object>): Broken[] {
  const saysNeed = /needs? help/i.test(app.wordsOnScreen());
  const isKnown = (ride: FriendsRide) => heard.has(ride) && app.isListed(ride);
  const isInNeed = friend.alarms.some(
    sos => sos.isOpen && heard.has(sos) && (!sos.ride || isKnown(sos.ride)),
  );
  const found: [boolean, string][] = [
    [saysNeed && !app.openSos(friend), '4: home says that she needs help, and she is safe'],
    [!saysNeed && isInNeed, '2: home doesn’t say that she needs help'],
    [friend.rides.some(isKnown) && cardsOf(app).length === 0, '5: home doesn’t lead to her ride'],
  ];
  return found.flatMap(([isBroken, promise]) => (isBroken ? [[promise, HEARD_S]] : []));
}

function brokenOnHerPage(app: AppWithFriend, friend: Friend, lead: Lead | undefined): Broken[] {
  const words = app.wordsOnScreen();
  const ride = rideShown(app, friend);
  const place = ride ? `the page of the ride to ${ride.to}` : 'her page';
  const hasEnded = app.shows('end-info');
  const saysNeed = app.shows('banner_FollowRideSosOn');
  const saysArrived = /has completed/.test(words);
  const saysSafe = saysArrived || app.shows('banner_FollowRideSosSafe');
  const offersPolice = app.shows('SafetyToolsCallPolice');
  const followed = lead?.sos?.isOpen ? lead.sos : undefined;
  const isInNeedThere = !!ride && !!app.openSos(friend, ride);
  const isNeedTrue = ride ? isInNeedThere : !!app.openSos(friend);
  const isOver = !!lead?.shared && !!ride && ride !== lead.shared && !!lead.over?.includes(ride);
  // The message can't mean a ride that she took later.
  const mayMean = (one: FriendsRide) => one.startedAt <= (lead?.shared?.startedAt ?? 0);
  const hasToLead = !lead?.wasOnHerPage || friend.rides.some(one => app.isListed(one) && mayMean(one));
  const isOther = !!lead?.ride?.isOn && ride !== lead.ride;

  const found: [boolean, string, number][] = [
    [
      isOther,
      `1: ${place} shows in place of the ride to ${lead?.ride?.to}`,
      ride || hasEnded ? AT_ONCE_S : HEARD_S,
    ],
    [
      isOver && hasToLead,
      `1: the message that she shares a ride opens ${place}, which is over`,
      // The list may name the ride ten seconds late.
      HEARD_S + 10,
    ],
    [saysSafe && !!followed, `3: ${place} says that all is well, and the SOS is open`, AT_ONCE_S],
    [saysSafe && isInNeedThere, `3: ${place} says that all is well, and she needs help`, HEARD_S],
    [saysArrived && !!ride?.isOn, `3: ${place} says that she has arrived, and she is under way`, AT_ONCE_S],
    [!!followed && !offersPolice, `2: ${place} lacks “Call police”`, AT_ONCE_S],
    // On foot, only an answer tells who has called.
    [
      !!followed && !(words.includes(app.FRIEND.name) && app.shows(`contact-${app.FRIEND.mobileNumber}`)),
      `2: ${place} lacks her name or her number`,
      followed?.ride ? AT_ONCE_S : HEARD_S,
    ],
    [
      !!followed?.ride && app.isListed(followed.ride) && !isInNeedThere,
      `2: ${place} isn’t the one in which she needs help`,
      HEARD_S,
    ],
    [isInNeedThere && !saysNeed, `2: ${place} doesn’t say that she needs help`, HEARD_S],
    [saysNeed && !isNeedTrue, `4: ${place} says that she needs help, and she doesn’t there`, HEARD_S],
    [
      !!ride && offersPolice && !isInNeedThere,
      `4: “Call police” stands on ${place}, which needs none`,
      HEARD_S,
    ],
    [!lead, `6: ${place} comes to the front by itself`, AT_ONCE_S],
  ];
  return found.flatMap(([isBroken, promise, seconds]) => (isBroken ? [[promise, seconds]] : []));
}

/** What riders are promised about a friend, and doesn't hold on the screen in front. */
export function brokenPromises(
  app: AppWithFriend,
  friend: Friend,
  { heard, lead }: { heard: ReadonlySet<object>; lead: Lead | undefined },
): Broken[] {
  if (isOnHerPage(app)) return brokenOnHerPage(app, friend, lead);
  return app.shows('home_where_are_you_going') ? brokenOnHome(app, friend, heard) : [];
}
