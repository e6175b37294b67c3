/*
 * Gathers the English wording of the transit home. Components refer to an entry by its key, as
 * ServicesGrid does for its row's accessibility label, so the wording can change without touching
 * them.
 */
import { defineTexts } from '@/i18n/define-texts';

export const transitHomeTexts = defineTexts({
  YouAreNear: 'You’re near',
  FindingYou: 'Finding your location…',
  YourLocationIsOff: 'Your location is off.',
  SearchWhereTo: 'Where are you going?',
  SearchBusNumber: 'Search "a bus number"',
  SearchMetroStation: 'Search "a metro station"',
  SearchPlace: 'Search "a place"',
  PullDownToViewMap: 'Pull down to view the map',
  ViewMap: 'View map',
  CloseMap: 'Close map',
  StopsOnMap: 'Stops',
  StopsHint: 'Pins the bus stops inside the nearby buses circle',
  FindingNearbyBuses: 'Finding nearby buses',
  LiveBusesFailed: 'Live buses couldn’t be loaded',
  Services: 'Services',
});
