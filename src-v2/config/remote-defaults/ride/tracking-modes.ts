/*
 * Defines three sets of ride-screen flags, one for each tracking mode, and the mode that cities
 * start with. Each set is written as its differences from the one before, so a change to normal
 * carries through to the other two unless they override that flag.
 */
import { deepNestedMerge } from '../../remote/deep-merge';
import { everyCity } from '../cities';

/** How much a city's ride screens offer. */
export type TrackingMode = 'Normal' | 'Moderate' | 'Extreme';

export const defaultTrackingModeConfig = everyCity<TrackingMode>('Normal');

/**
 * Must list every flag, since FeatureFlagSet is derived from it. It also serves as the Normal set
 * itself, so merging must not alter it.
 */
const normal = {
  rideToolCenter: {
    duringPickup: { googleNavigation: false, walkDirection: true, shareToFriends: true, safetyTools: true },
    duringRide: { googleNavigation: true, walkDirection: false, shareToFriends: true, safetyTools: true },
  },
  rideStartContactTrustedContacts: true,
  editDestination: true,
  postRideStartFragment: false,
  endRideShowFareSplit: true,
  favouriteDriver: true,
  showDriverProfile: true,
  showDriverDetailsInFeedback: true,
  showNeedHelpInFeedback: true,
  showACRidePopup: true,
  myRidesDetails: { showHelpAndSupport: true, showRideDetails: true, showEstimate: false },
  feedbackPills: { driverRelated: true, safetyRelated: true, fareRelated: true },
  onRideBottomSheet: { viewMapButton: true, hamburgerMenu: true },
  useCDNPTData: true,
};

export type FeatureFlagSet = typeof normal;

const moderate = deepNestedMerge(normal, {
  rideToolCenter: {
    duringPickup: { shareToFriends: false, safetyTools: false },
    duringRide: { shareToFriends: false, safetyTools: false },
  },
  rideStartContactTrustedContacts: false,
  postRideStartFragment: true,
  favouriteDriver: false,
  showDriverProfile: false,
  showNeedHelpInFeedback: false,
  feedbackPills: { fareRelated: false },
  onRideBottomSheet: { viewMapButton: false },
});

/**
 * Builds on moderate, not normal: during the ride, sharing and safety tools are already off there,
 * and turning off googleNavigation leaves that group with nothing on. Of the feedback pills only
 * safetyRelated remains. showEstimate is the one flag that this step turns on.
 */
const extreme = deepNestedMerge(moderate, {
  rideToolCenter: { duringRide: { googleNavigation: false } },
  endRideShowFareSplit: false,
  showDriverDetailsInFeedback: false,
  showACRidePopup: false,
  myRidesDetails: { showHelpAndSupport: false, showRideDetails: false, showEstimate: true },
  feedbackPills: { driverRelated: false },
});

export const defaultFeatureFlagsConfig: Record<TrackingMode, FeatureFlagSet> = {
  Normal: normal,
  Moderate: moderate,
  Extreme: extreme,
};
