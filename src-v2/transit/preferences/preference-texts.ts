/*
 * Defines the English texts of the transit preferences and of the notice about hidden modes, under
 * the keys by which the components look them up.
 */
import { defineTexts } from '@/i18n/define-texts';

/**
 * The {0} is filled from the list passed to t, so ['AC'] gives "AC bus route button". The tests
 * match the wording of KeepOneMode, PreferencesNotSaved and WithoutBuses.
 */
export const preferenceTexts = defineTexts({
  EditTransitPreferences: 'Edit transit preferences',
  TransitPreferencesTitle: 'How do you like to travel?',
  BusTransit: 'Bus',
  MetroTransit: 'Metro',
  LocalTrain: 'Local train',
  LastMileConnection: 'Ride to and from the stop',
  Frequentlyavailable: 'Frequently available',
  LessFrequentlyavailable: 'Less frequently available',
  FromYourLocationToHome: 'From your location to home',
  BusTypeButton: '{0} bus route button',
  KeepOneMode: 'Keep at least one way to travel switched on.',
  PreferencesNotSaved: 'We couldn’t save your preferences. Please try again.',
  WithoutBuses: 'Without buses.',
  WithoutMetro: 'Without the metro.',
  WithoutTrains: 'Without trains.',
  ShowHiddenModes: 'Show all',
  SaveTransitPreferences: 'Save preferences',
});
