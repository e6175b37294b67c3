/*
 * Holds the wording for moving a ticket, shared by the status screen and the toasts that report an
 * outcome which the screen can't show.
 */
import { defineTexts } from '@/i18n/define-texts';

export const rescheduleTexts = defineTexts({
  RescheduleInProcess: 'Moving your ticket',
  ReschedulingYourTicketPleaseWait: 'This takes a few seconds',
  RescheduleNote: 'Please keep the app open until your ticket has moved.',
  RescheduleSuccessful: 'Your ticket has moved',
  RescheduleFailed: 'Your ticket wasn’t moved',
  RescheduleUnknown: 'We can’t tell whether your ticket has moved. Please look at it.',
  GoBack: 'Go back',
  GoBackToTicket: 'Go back to ticket',
});
