/*
 * Holds the guided help conversation as data and walks through it one step at a time. The ids tie
 * it together: an option's id is also the key of the step that follows it, so "fare" offers
 * "overcharged", which leads to the step of that name. optionStep answers with a step's messages
 * and options, or with ready answers for a page of questions. wordsOf goes the other way, from an
 * id back to its text.
 */
import type { IssueOptionListRes, IssueOptionRes, Message } from '@/api/entities/support/issue-options';
import { mockAnswers } from './topics';

/**
 * A step without options is the end of its branch. The label goes out with the message, and is
 * empty when left out.
 */
interface Node {
  says: readonly [text: string, label?: string][];
  options?: readonly string[];
}

/**
 * The keys are the ids that the app sends back. "other-ride", "resolved" and "reopen" have no step
 * of their own, so asking for what follows them gives empty lists.
 */
const options: Readonly<Record<string, Omit<IssueOptionRes, 'issueOptionId'>>> = {
  rude: { option: 'The driver was rude', label: '' },
  detour: { option: 'The driver took a longer way', label: '' },
  overcharged: { option: 'I paid too much', label: '' },
  'checks-out': { option: 'That explains it', label: '' },
  'still-wrong': { option: 'It is still wrong', label: '' },
  'call-driver': { option: 'Call the driver', label: 'CALL_DRIVER' },
  'call-support': { option: 'Call support', label: 'CALL_SUPPORT' },
  'other-ride': { option: 'It was another ride', label: 'SELECT_RIDE' },
  invoice: { option: 'Show the invoice', label: 'DOWNLOAD_INVOICE' },
  website: { option: 'Read more on the website', label: 'FAQ_WEBSITE' },
  idea: { option: 'I have an idea', label: '' },
  dirty: {
    option: 'The vehicle was damaged or dirty',
    label: '',
    mandatoryUploads: [{ fileType: 'Image', limit: 3 }],
  },
  other: { option: 'Something else', label: '' },
  resolved: { option: 'Mark as resolved', label: 'MARK_RESOLVED' },
  reopen: { option: 'Reopen this issue', label: 'REOPEN_TICKET' },
};

const DESCRIBE = 'Please tell us what happened. Pictures and recordings help us.';
/**
 * Shared by the choices that lead straight to a description. Their messages still get different
 * ids, such as "step-rude-0" and "step-dirty-0", because the id is built from the key of the step.
 */
const ask: Node = { says: [[DESCRIBE, 'CREATE_TICKET']] };

/** What follows each option; the empty id stands for the beginning. */
const steps: Readonly<Record<string, Node>> = {
  '': { says: [['I am sorry to hear that. What went wrong?']], options: ['other', 'call-support', 'idea'] },
  driver: {
    says: [['I am sorry to hear that. What went wrong in your ride?']],
    options: ['rude', 'detour', 'dirty', 'call-driver', 'other'],
  },
  fare: {
    says: [['Let’s look at your fare together. What is wrong with it?']],
    options: ['overcharged', 'invoice', 'other'],
  },
  lost: {
    says: [['It is quickest to ask the driver. You can also describe what you miss.']],
    options: ['call-driver', 'other-ride', 'other'],
  },
  rude: ask,
  detour: ask,
  dirty: ask,
  other: ask,
  idea: { says: [['We would love to hear it.', 'FEEDBACK_TICKET']] },
  overcharged: {
    says: [
      ['The fare holds a <b>toll</b> and the time in traffic.<br><br>You can see each part in the invoice.'],
    ],
    options: ['checks-out', 'still-wrong', 'website'],
  },
  'checks-out': { says: [['I am glad that I could help.', 'END_FLOW']] },
  'still-wrong': { says: [['I pass your fare on to our team, who check it.', 'AUTO_CREATE_TICKET']] },
  'call-driver': { says: [['Did you reach the driver?']], options: ['checks-out', 'other'] },
  'call-support': {
    says: [['Our team is there for you from 8 to 22 o’clock.']],
    options: ['checks-out', 'other'],
  },
  invoice: { says: [['Does the invoice help?']], options: ['checks-out', 'still-wrong'] },
  website: { says: [['Does that help?']], options: ['checks-out', 'still-wrong'] },
};

/**
 * The defaults come first, so an unknown id gives an option with empty words instead of failing.
 * Extra fields such as mandatoryUploads come along with the spread.
 */
export const optionOf = (issueOptionId: string): IssueOptionRes => ({
  issueOptionId,
  option: '',
  label: '',
  ...options[issueOptionId],
});

/**
 * The id is made of the step's key and the position, as in "step-fare-0", with "start" for the
 * beginning. wordsOf builds the same ids again to find a message, so both depend on this one
 * format.
 */
const messagesOf = (node: string, { says }: Node) =>
  says.map(
    ([message, label = ''], index): Message => ({
      id: `step-${node || 'start'}-${index}`,
      label,
      message,
      mediaFileUrls: [],
    }),
  );

/** The words behind the id of a message or an option, for a chat that is read back. */
export function wordsOf(id: string): string | undefined {
  // Searches the messages of all steps first and then the options. An id found in neither gives
  // undefined, which lets the caller drop it.
  const message = Object.entries(steps)
    .flatMap(([node, step]) => messagesOf(node, step))
    .find(each => each.id === id);
  return message?.message ?? options[id]?.option;
}

export function optionStep(categoryId: string, optionId: string | null): IssueOptionListRes {
  // A topic with ready answers ends here, whichever option was sent. Ids count from zero, so the
  // second answer of "faq-metro" is "faq-metro-1".
  const answers = mockAnswers[categoryId];
  if (answers) {
    const messages = answers.map(([messageTitle, message], index) => ({
      id: `${categoryId}-${index}`,
      label: 'FAQ',
      mediaFileUrls: [],
      messageTitle,
      message,
    }));
    return { messages, options: [] };
  }
  // A chosen option decides the step. Without one, the category does if it has a step, and the
  // general beginning otherwise: "fare" alone starts at "fare", "safety" alone starts at the
  // beginning, and "fare" with "rude" goes to "rude".
  const node = optionId ?? (steps[categoryId] ? categoryId : '');
  const step = steps[node] ?? { says: [] };
  return { messages: messagesOf(node, step), options: (step.options ?? []).map(optionOf) };
}
