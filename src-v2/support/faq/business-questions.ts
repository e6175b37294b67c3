/*
 * Holds the wording of the business questions and, separately, the list that puts it in order. The
 * list stores what defineTexts returns for each text, and translation happens when
 * BusinessIssueFaqFlow shows it. An item's id serves as list key, test id and event property, so
 * it must be unique.
 */
import { defineTexts } from '@/i18n/define-texts';

/**
 * Some answers depend on flags in the list below: the one about a wrong profile says that an agent
 * can send the invoice, so its item needs hasAgent to show the button.
 */
export const businessFaqTexts = defineTexts({
  BusinessFaqTitle: 'Business rides',
  ChatWithAnAgent: 'Chat with an agent',
  BusinessWhatIs: 'What is a business profile?',
  BusinessWhatIsAnswer:
    'It keeps work rides separate from your own. You choose the profile before you book, and the invoice goes to your work email.',
  BusinessHowVerify: 'How do I verify my work email?',
  BusinessHowVerifyAnswer: 'It takes a minute:',
  BusinessHowVerifyStep1: 'Open Profile and choose Business profile',
  BusinessHowVerifyStep2: 'Type your work email address',
  BusinessHowVerifyStep3: 'Tap the link in the email we send you',
  BusinessHowVerifyMore: 'Personal addresses aren’t accepted. If nothing arrives, check your spam folder.',
  BusinessInvoices: 'Where do I find my invoices?',
  BusinessInvoicesAnswer:
    'Open My rides, choose the ride and tap Get invoice. You can also have the invoices of several weeks emailed to you at once.',
  BusinessWrongProfile: 'I booked a ride with the wrong profile',
  BusinessWrongProfileAnswer:
    'A ride stays on the profile it was booked with. An agent can send its invoice to your work email.',
  BusinessLeaving: 'I’ve changed jobs. What should I do?',
  BusinessLeavingAnswer:
    'Verify your new work email in the business profile. Invoices for earlier rides stay with the old address.',
});
/**
 * Merely a short name for the texts; unlike the t of the components it translates nothing.
 */
const t = businessFaqTexts;

/** The questions about riding for work. */
export const businessQuestions = [
  { id: '1', title: t.BusinessWhatIs, description: t.BusinessWhatIsAnswer },
  {
    id: '2',
    title: t.BusinessHowVerify,
    description: t.BusinessHowVerifyAnswer,
    bulletPoints: [t.BusinessHowVerifyStep1, t.BusinessHowVerifyStep2, t.BusinessHowVerifyStep3],
    nextDescription: t.BusinessHowVerifyMore,
  },
  { id: '3', title: t.BusinessInvoices, description: t.BusinessInvoicesAnswer },
  { id: '4', title: t.BusinessWrongProfile, description: t.BusinessWrongProfileAnswer, hasAgent: true },
  { id: '5', title: t.BusinessLeaving, description: t.BusinessLeavingAnswer, hasAgent: true },
];
/**
 * Derived from the list, so a new field there reaches Answer without a second declaration.
 * TypeScript makes a field that only some items have optional on the others, which lets Answer
 * read bulletPoints from any item.
 */
export type BusinessFaqItem = (typeof businessQuestions)[number];
