/*
 * Holds the wording of the bus search. `{0}` stands for the first of the `args` given with a text:
 * the code “1234” gives “Not the bus with the code 1234? Find yours by its number.”
 */
import { defineTexts } from '@/i18n/define-texts';

export const busSearchTexts = defineTexts({
  BusTickets: 'Bus tickets',
  NotBusOfThatCode: 'Not the bus with the code {0}? Find yours by its number.',
  SegmentAll: 'All',
  SegmentRoutes: 'Routes',
  SegmentStops: 'Stops',
  EditLocation: 'Edit location',
  LocateStopOnMap: 'Find stop on map',
  FindNearestStop: 'Find the nearest stop',
  UseThisStop: 'Board here',
  SearchBusStart: 'Which bus, or which stop?',
  SearchBusStartAdvice: 'Type the number of a bus, or the stop where you get off.',
  NoBusFound: 'No bus or stop found for “{0}”',
  NoBusFoundAdvice: 'Check the number, or choose another stop to board at.',
});
