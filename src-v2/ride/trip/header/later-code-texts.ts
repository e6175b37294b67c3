/*
 * Words for the codes that the rider gives to the driver to end the ride and to head back.
 */
import { defineTexts } from '@/i18n/define-texts';

export const laterCodeTexts = defineTexts({
  EndCode: 'End code',
  EndCodeHint: 'Give it to your driver when you want to end the ride',
  ReturnCode: 'Return code',
  ReturnCodeHint: 'Give it to your driver when you want to head back',
});
