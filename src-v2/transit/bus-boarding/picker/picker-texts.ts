/*
 * Holds the English wording for choosing a boarding and an alighting stop on a route.
 */
import { defineTexts } from '@/i18n/define-texts';

export const stopPickerTexts = defineTexts({
  BoardAt: 'Board at',
  GetOffAt: 'Get off at',
  ChooseStop: 'Choose a stop',
  Enterdestinationstop: 'Search a stop',
  NoStopOfThatName: 'No stop of that name on this route',
  SwapStations: 'Swap stations',
});
