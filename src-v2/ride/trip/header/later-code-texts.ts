import { defineTexts } from '@/i18n/define-texts';

export const laterCodeTexts = defineTexts({
  EndCode: 'End code',
  EndCodeHint: 'Tell your driver to end the ride',
  ReturnCode: 'Return code',
  ReturnCodeHint: 'Tell your driver to start the way back',
});
