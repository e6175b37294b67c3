/*
 * Registers the English wording of the banners and hands out the keys by which other code has it
 * translated.
 */
import { defineTexts } from '@/i18n/define-texts';

/**
 * A key's name can differ from what is read on screen: `AutoAssignDisabled` says "You choose your
 * driver". Look at the wording before using a key elsewhere.
 */
export const bannerTexts = defineTexts({
  YourRideComesWithFreeInsurance: 'Your ride comes with free insurance',
  SpecialAssistance: 'Special assistance',
  BlindAndLowVision: 'Blind and low vision',
  On: 'On',
  Off: 'Off',
  Deaf: 'Deaf',
  Locomotor: 'Locomotor',
  SOSTriggeredTakeActionsIfNeeded: 'SOS triggered. Take action if needed',
  Ridemarkedassafe: 'Marked as safe',
  SosTriggeredBanner: 'SOS triggered',
  Ridewithyourpet: 'Ride with your pet',
  YouAreRidingWithAPet: 'You are riding with a pet',
  BusinessModeActive: 'Business mode is on',
  BookedAsAPersonalRide: 'This fare is booked as a personal ride',
  MultipleSelectionsAreActive: 'Several preferences are on',
  CurrentlyinBETA: 'Currently in beta',
  TransitModeActive: 'Public transport is included',
  AutoAssignDisabled: 'You choose your driver',
  LearnMore: 'Learn more',
  AboutRidePreferences: 'About ride preferences',
});
