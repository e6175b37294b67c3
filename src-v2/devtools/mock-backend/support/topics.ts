/*
 * Defines the support topics and the ready answers as constant data. The topic ids decide how a
 * conversation goes on: one that is a key of mockAnswers is answered with its questions, one that
 * names a step in the option tree starts there, and the others start at the general beginning.
 */
import type { IssueCategoryRes } from '@/api/entities/support/issue-categories';

/**
 * Thirty days in seconds, which is 2,592,000.
 */
const MONTH_SECONDS = 30 * 86_400;

type Rules = Partial<IssueCategoryRes>;
/**
 * Shared by the topics that concern a ride, so that they require one and accept the same age.
 */
const aboutRide: Rules = { isRideRequired: true, maxAllowedRideAge: MONTH_SECONDS };

function topic(
  issueCategoryId: string,
  label: string,
  category: string,
  rules: Rules = {},
): IssueCategoryRes {
  // The rules are spread last and win over the defaults. "safety" passes none and needs neither
  // ride nor ticket, while "ticket" turns isTicketRequired on and leaves isRideRequired off.
  return {
    issueCategoryId,
    label,
    category,
    categoryType: 'Category',
    logoUrl: '',
    isRideRequired: false,
    isTicketRequired: false,
    ...rules,
  };
}
/**
 * The id needs an entry in mockAnswers. Without one, optionStep would treat it as an ordinary
 * topic and offer the first step of the option tree.
 */
const questions = (id: string, label: string, category: string) =>
  topic(id, label, category, { categoryType: 'FAQ' });

/** What riders can ask support about: topics of every kind. */
export const mockTopics: readonly IssueCategoryRes[] = [
  topic('driver', 'DRIVER_ISSUES', 'Driver behaviour', aboutRide),
  topic('fare', 'FARE_AND_PAYMENT', 'Fare and payment', aboutRide),
  topic('lost', 'LOST_AND_FOUND', 'I lost something', aboutRide),
  topic('air-conditioning', 'VEHICLE_AC_ISSUES', 'Air conditioning', aboutRide),
  topic('ticket', 'TICKET_ISSUE', 'Bus and metro tickets', {
    isTicketRequired: true,
    maxAllowedRideAge: MONTH_SECONDS,
  }),
  topic('safety', 'SAFETY', 'Safety'),
  topic('account', 'ACCOUNT_RELATED', 'My account', { enableKapture: false }),
  topic('app', 'APP_RELATED', 'The app'),
  topic('business', 'BUSINESS_RELATED', 'Business rides', { logoUrl: ',SEDAN' }),
  questions('faq-payments', 'PAYMENT_RELATED', 'Payments and refunds'),
  questions('faq-metro', 'GENERAL_ENQUIRY', 'Bus and metro tickets'),
  { ...questions('faq-passes', 'BUS_PASS', 'Passes'), logoUrl: ',drusk_pass_placeholder' },
];

/**
 * The order in a pair matters: the first text becomes the title of the message and the second its
 * body. The position in the list becomes part of the message id, so moving an answer changes its
 * id.
 */
type Answers = readonly [question: string, answer: string][];

/** The answers of each page of questions. */
export const mockAnswers: Readonly<Record<string, Answers>> = {
  'faq-payments': [
    [
      'When does a refund reach my account?',
      'We send it back <b>at once</b>. Your bank books it within <b>5 to 7 working days</b>.',
    ],
    [
      'Why was I charged after I cancelled?',
      'A fee goes to the driver when they have come a long way. You can dispute it in the details of the ride.',
    ],
    ['Which ways to pay are there?', 'Cash, UPI, cards and wallets. Choose one before you book.'],
  ],
  'faq-metro': [
    ['How do I use a metro ticket?', 'Open the ticket and hold its code to the reader at the gate.'],
    [
      'Can I return a ticket?',
      'Yes, until its first ride.<br><br>Open the ticket, press <b>Cancel</b> and choose how many to return.',
    ],
  ],
  'faq-passes': [
    ['When does my pass begin?', 'On the day that you chose. Until then you can move it.'],
    ['My pass doesn’t open at the bus', 'Switch on the location and try again beside the bus.'],
  ],
};
