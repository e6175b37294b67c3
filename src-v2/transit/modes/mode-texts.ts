/*
 * Defines the English wording for travel modes. Letter case separates keys: Bus is a label, bus a
 * word within a sentence.
 */
import { defineTexts } from '@/i18n/define-texts';

export const modeTexts = defineTexts({
  Walk: 'Walk',
  Bus: 'Bus',
  Metro: 'Metro',
  Train: 'Train',
  Auto: 'Auto',
  Taxi: 'Taxi',
  Bike: 'Bike',
  bus: 'bus',
  metro: 'metro',
  suburban: 'local train',
  BusTicketWord: 'bus ticket',
  MetroTicketWord: 'metro ticket',
  TrainTicketWord: 'train ticket',
  NoWalking: 'No walking',
  TotalWalkingDistance: '{0} total walking distance',
});
