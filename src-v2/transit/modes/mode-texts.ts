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
  suburban: 'suburban',
  NoWalking: 'No walking',
  TotalWalkingDistance: '{0} total walking distance',
});
