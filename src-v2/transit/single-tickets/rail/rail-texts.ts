/*
 * Gives the screens for metro and train tickets their English wording. Arguments fill the numbered
 * marks by position: BookTicket with "metro" reads "Buy metro ticket", and the texts for repeat
 * bookings take the source, the destination and the fare in that order.
 */
import { defineTexts } from '@/i18n/define-texts';

export const railTexts = defineTexts({
  MetroTickets: 'Metro tickets',
  TrainTickets: 'Train tickets',
  Sourcestation: 'From',
  Destinationstation: 'To',
  Entersourcestation: 'Enter source station',
  Enterdestinationstation: 'Enter destination station',
  NoStationsInCity: 'No stations in this city',
  AllStations: 'All stations',
  OtherStations: 'Other stations',
  BookTicket: 'Buy {0} ticket',
  ReviewJourney: 'Review journey',
  SuggestedDestinations: 'Suggested destinations',
  BookingsFromStation: 'Your trips from {0}',
  Repeatbookings: 'Book again',
  RepeatBookingSpoken: 'Repeat booking from {0} to {1} at fare {2}',
  RepeatMetroBookingSpoken: 'Repeat booking from {0} to {1} at fare {2} button',
});
