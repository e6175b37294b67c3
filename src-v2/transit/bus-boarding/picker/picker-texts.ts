import { defineTexts } from '@/i18n/define-texts';

export const stopPickerTexts = defineTexts({
  BoardAt: 'Board at',
  GetOffAt: 'Get off at',
  EnterTitle: 'Choose: {0}',
  ChooseStop: 'Choose a stop',
  Enterdestinationstop: 'Search a stop',
  NoStopOfThatName: 'No stop of that name on this route',
  StartTerminus: 'Start Terminus',
  EndTerminus: 'End Terminus',
  SwapStations: 'Swap stations',
});
