import { generateNoRideChatChannelId, rideChatChannelId } from '@/app/push/chat-channels';
import type { ReplyList } from './replies/reply-lists';

/** The rider's own tag in a chat with a driver. */
export const CUSTOMER = 'customer';

/** The drivers' app must name the channel in the same way. */
const driverChannelId = (bookingId: string) => bookingId;

interface ChatKindRow {
  /** Must be the same on both phones, so between two riders it holds the id of the one who follows. */
  channel(subjectId: string, people: { me: string; partner: string }): string;
  /** Between two riders each needs a tag of their own. */
  senderTag: 'customer' | 'personId';
  firstReplies: ReplyList;
  /** The first replies of an alarm read the same on every phone. */
  repliesLocale?: 'en_us';
  /** How a push to the partner names its sender. Without one, nobody is pushed. */
  pushSource?: 'USER' | 'TRUSTED_CONTACT';
  /** Writing shares the ride with the partner. */
  sharesRide?: true;
}

const table = {
  /** With the driver of a booking. */
  driver: { channel: driverChannelId, senderTag: 'customer', firstReplies: 'customerInitialBP' },
  /** With a trusted contact, during the rider's own ride. */
  contact: {
    channel: (rideId, { partner }) => rideChatChannelId(rideId, partner),
    senderTag: 'personId',
    firstReplies: 'following',
    pushSource: 'USER',
    sharesRide: true,
  },
  /** The same chat during the rider's alarm in that ride. */
  contactInAlarm: {
    channel: (rideId, { partner }) => rideChatChannelId(rideId, partner),
    senderTag: 'personId',
    firstReplies: 'nonRideSharer',
    repliesLocale: 'en_us',
    pushSource: 'USER',
    sharesRide: true,
  },
  /** With somebody who follows the rider's ride already. */
  followed: {
    channel: (rideId, { partner }) => rideChatChannelId(rideId, partner),
    senderTag: 'personId',
    firstReplies: 'following',
    pushSource: 'USER',
  },
  /** With somebody whose ride the rider follows. */
  follower: {
    channel: (rideId, { me }) => rideChatChannelId(rideId, me),
    senderTag: 'personId',
    firstReplies: 'follower',
    pushSource: 'TRUSTED_CONTACT',
  },
  /** With a contact, during the rider's own alarm outside a ride. */
  sosSharer: {
    channel: (sosId, { partner }) => generateNoRideChatChannelId(sosId, partner),
    senderTag: 'personId',
    firstReplies: 'nonRideSharer',
    repliesLocale: 'en_us',
    pushSource: 'USER',
  },
  /** With somebody whose alarm the rider follows. */
  sosFollower: {
    channel: (sosId, { me }) => generateNoRideChatChannelId(sosId, me),
    senderTag: 'personId',
    firstReplies: 'nonRideFollower',
    repliesLocale: 'en_us',
    pushSource: 'TRUSTED_CONTACT',
  },
} satisfies Record<string, ChatKindRow>;

export type ChatKind = keyof typeof table;

/** All in which the app's chats differ. */
export const chatKinds: Record<ChatKind, ChatKindRow> = table;
