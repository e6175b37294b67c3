import type { SuggestionId } from './reply-texts';

/** What a chat offers first, and after every message without answers of its own. */
export const firstReplies = {
  /** Before the driver is at the pickup, and once the driver is there. */
  customerInitialBP: ['qr_at_pickup', 'qr_where_are_you', 'qr_call_me'],
  customerInitialAP: ['qr_on_my_way', 'qr_two_minutes', 'qr_cant_find_you', 'qr_call_me'],
  follower: ['qr_are_you_okay', 'qr_where_are_you', 'qr_call_me'],
  following: ['qr_on_my_way', 'qr_safe', 'qr_call_me'],
  nonRideFollower: ['qr_are_you_okay', 'qr_where_are_you', 'qr_on_my_way'],
  nonRideSharer: ['qr_need_help', 'qr_call_me', 'qr_safe'],
} satisfies Record<string, SuggestionId[]>;

export type ReplyList = keyof typeof firstReplies;

type FollowUps = Partial<Record<string, SuggestionId[]>>;

/** The answers to a quick reply of the other side. */
export const followUps: Record<'driver' | 'rider', FollowUps> = {
  driver: {
    qr_arrived: ['qr_on_my_way', 'qr_two_minutes', 'qr_cant_find_you'],
    qr_where_are_you: ['qr_at_pickup', 'qr_on_my_way', 'qr_two_minutes'],
    qr_in_traffic: ['qr_okay', 'qr_call_me'],
    qr_on_my_way: ['qr_okay', 'qr_at_pickup'],
  },
  rider: {
    qr_are_you_okay: ['qr_safe', 'qr_need_help', 'qr_call_me'],
    qr_need_help: ['qr_on_my_way', 'qr_where_are_you', 'qr_call_me'],
    qr_safe: ['qr_okay', 'qr_call_me'],
  },
};
