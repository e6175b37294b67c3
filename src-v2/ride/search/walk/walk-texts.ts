/*
 * Defines the English wording for walks in one place, so that other code refers to a text by its
 * key and has it translated when shown.
 */
import { defineTexts } from '@/i18n/define-texts';

/**
 * `{0}` is filled in by the caller: `formatSaving` passes the formatted amount for `SaveAmount`.
 */
export const walkTexts = defineTexts({
  WalkAndSaveTitle: 'Walk a little, pay less',
  WalkAndSaveSubtitle: 'A short walk saves your driver a detour.',
  WalkAndSavePricingFailed: 'We couldn’t get a fare for this walk. Try again or choose another.',
  WalkToNearbyPickup: 'Walk to a nearby pickup',
  WalkFromNearbyDrop: 'Walk from a nearby drop',
  WalkAtBothEnds: 'Walk at both ends',
  WalkOption: 'Walk {0}',
  WalkSegment: 'Walk',
  MoreWalks: 'More',
  SaveAmount: 'Save {0}',
  ApproxDistance: 'About {0}',
  SuggestedBadge: 'Suggested',
  OwnPickup: 'My pickup',
  OwnDrop: 'My drop',
  NearOwnPlace: 'Near {0}',
  SeeDirectionsToPickup: 'See directions to pickup',
  SeeDirectionsToDestination: 'See directions to destination',
  Route: 'Route',
  Pickup: 'Pickup',
  Drop: 'Drop',
});
