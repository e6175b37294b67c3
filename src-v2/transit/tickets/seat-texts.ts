/*
 * Holds the English texts for choosing seats on a bus and for moving a ticket to another trip,
 * each under the key by which screens ask for it.
 */
import { defineTexts } from '@/i18n/define-texts';

/**
 * What {0} stands for differs: a number of seats in PickSeatToGoOn, the seat itself in
 * ChosenLadiesSeat.
 */
export const seatTexts = defineTexts({
  ChooseYourSeat: 'Choose your seat',
  SeatLegendFree: 'Free',
  SeatLegendChosen: 'Your choice',
  SeatLegendTaken: 'Taken',
  SeatLegendLadies: 'Women only',
  PickSeatToGoOn: 'Choose up to {0} seats',
  PickSeatButton: 'Choose a seat',
  YourSeats: 'Seat {0}',
  ChosenLadiesSeat: 'Seat {0}: for women only',
  SeatLimitReached: 'You can book up to {0} seats at a time',
  SeatLimitOfBooking: 'Your ticket has {0}. Deselect one to choose another.',
  OneSeat: '1 seat',
  SeveralSeats: '{0} seats',
  BusHasNoSeatsLeft: 'This bus is full',
  BusHasNoSeatsLeftDetail: 'All its seats are taken between your stops.',
  SelectSeatsToReschedule: 'Seats to choose: {0}',
  TripCannotSeatBooking: 'This bus has fewer free seats than your ticket ({0})',
  ChooseAnotherTrip: 'Choose another trip',
  ConfirmReschedule: 'Move my ticket',
});
