/*
 * Holds the wording of the help home and its trip card, which pass these entries on as text keys.
 */
import { defineTexts } from '@/i18n/define-texts';

export const helpHomeTexts = defineTexts({
  ReportThisRide: 'Get help with this ride',
  ReportThisTicket: 'Get help with this ticket',
  OtherRides: 'Another ride',
  YourSupportTickets: 'Your requests',
  HelpTopics: 'What can we help you with?',
  HelpQuestions: 'Questions and answers',
  BusinessQuestions: 'Business rides',
  ChatWithSupport: 'Chat with us',
});
