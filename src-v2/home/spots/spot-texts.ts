/*
 * Defines the heading of the spots section and the names of the categories, so that the components
 * refer to them by key.
 */
import { defineTexts } from '@/i18n/define-texts';

/**
 * The `videos` category takes one of three texts, depending on the city.
 */
export const spotTexts = defineTexts({
  FamousSpots: 'Explore the city',
  Airport: 'Airport',
  Park: 'Parks',
  Museum: 'Museums',
  SciencePark: 'Science parks',
  Heritage: 'Heritage',
  Promotional: 'Offers',
  Events: 'Events',
  VelkaVideos: 'Velka videos',
  RombuVideos: 'Rombu videos',
  Videos: 'Videos',
  Shopping: 'Shopping',
  Eateries: 'Places to eat',
  PublicTransport: 'Public transport',
  Beach: 'Beaches',
  Sports: 'Sports',
  Office: 'Offices',
});
