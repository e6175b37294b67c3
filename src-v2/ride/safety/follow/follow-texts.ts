/*
 * Holds the English wording for following a friend's ride or shared location, from the message
 * that something was shared to the ways in which it ends. Numbered placeholders stand for the
 * values that are filled in.
 */
import { defineTexts } from '@/i18n/define-texts';

/**
 * Some entries are placeholders alone, which leaves the order of the parts to the text. The tests
 * beside this look for pieces of the wording, such as "driven by" or "Please call them", so a
 * change here can fail them.
 */
export const followTexts = defineTexts({
  FollowThem: 'Follow',
  Following: 'Following',
  FollowingName: '{0} {1}',
  IsWaitingForPickup: 'is waiting for pickup',
  NameIsWaitingForPickup: '{0} {1}',
  FollowedVehicle: '{0} · driven by {1}',
  FollowedPositionIsLive: 'Live location',
  // How old a shared position was when the screen opened, the backend doesn't tell.
  FollowedPositionAge: 'No new position for {0}',
  FollowedPositionAwaited: 'Waiting for the position…',
  FollowedRideEndedInSos: 'Their ride has ended. The map no longer shows where they are.',
  FollowedSharingEnded: 'The live location is no longer shared',
  RideNotFound: 'Ride not found',
  LocationSharingNotFound: 'Location sharing not found',
  FollowedRideWasCancelled: 'This ride was cancelled',
  FollowedRideHasNextDriver: 'This ride is getting another driver',
  FollowedRideIsOver: 'This ride is over, or no longer shared with you',
  FollowedRideIsUnseen: 'We can’t see their ride. Please call them, or 112 if they don’t answer.',
  FollowNextRide: 'The next one shows on your home screen once it is shared with you.',
  Hascompletedtheirridesafely: '{0} has completed their ride',
  followerHaveSharedRideWithYou: '{0} has shared a ride with you',
  followerHaveSharedLocationWithYou: '{0} has shared their location with you',
});
