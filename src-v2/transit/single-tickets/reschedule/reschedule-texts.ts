import { defineTexts } from '@/i18n/define-texts';

export const rescheduleTexts = defineTexts({
  RescheduleInProcess: 'Moving your ticket',
  ReschedulingYourTicketPleaseWait: 'This takes a few seconds',
  RescheduleNote: 'Please keep the app open until your ticket has moved.',
  RescheduleSuccessful: 'Your ticket has moved',
  RescheduleFailed: 'Your ticket wasn’t moved',
  GoBack: 'Go back',
  GoBackToTicket: 'Go back to ticket',
});
