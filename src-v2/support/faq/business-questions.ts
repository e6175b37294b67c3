import { defineTexts } from '@/i18n/define-texts';

export const businessFaqTexts = defineTexts({
  BusinessFaqTitle: 'Business rides',
  ChatWithAnAgent: 'Chat with an agent',
  BusinessWhatIs: 'What is a business profile?',
  BusinessWhatIsAnswer:
    'It keeps rides for work apart from your own. You choose the profile before you book, and the invoice goes to your work e-mail.',
  BusinessHowVerify: 'How do I verify my work e-mail?',
  BusinessHowVerifyAnswer: 'It takes a minute:',
  BusinessHowVerifyStep1: 'Open Profile and choose Business profile',
  BusinessHowVerifyStep2: 'Type your work e-mail address',
  BusinessHowVerifyStep3: 'Press the link in the e-mail that we send you',
  BusinessHowVerifyMore: 'Personal addresses are not accepted. Look into the spam folder if nothing comes.',
  BusinessInvoices: 'Where do I find my invoices?',
  BusinessInvoicesAnswer:
    'Open My rides, choose the ride and press Invoice. You can also have the invoices of several weeks sent to your e-mail at once.',
  BusinessWrongProfile: 'I booked a ride with the wrong profile',
  BusinessWrongProfileAnswer:
    'A ride keeps the profile with which it was booked. An agent can send its invoice to your work e-mail.',
  BusinessLeaving: 'I change my employer. What now?',
  BusinessLeavingAnswer:
    'Verify your new work e-mail in the business profile. Invoices of earlier rides stay with the old address.',
});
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
export type BusinessFaqItem = (typeof businessQuestions)[number];
