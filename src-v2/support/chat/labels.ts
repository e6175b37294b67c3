/** How a conversation can end, by the labels that the support content and the bot share. */
const outcomes = ['CREATE_TICKET', 'FEEDBACK_TICKET', 'CLOSED'] as const;
export type Outcome = (typeof outcomes)[number];
export type TicketLabel = Exclude<Outcome, 'CLOSED'>;

/** The outcome that a label stands for, in whatever case it is written. */
export function parseTovikBotLabel(label: string | undefined): Outcome | undefined {
  const wanted = label?.trim().toUpperCase();
  return outcomes.find(outcome => outcome === wanted);
}

/**
 * Steps with these labels are reported without the rider's doing; the value says
 * whether someone has to answer.
 */
export const automaticReports = { END_FLOW: false, AUTO_CREATE_TICKET: true } as const;
export type AutomaticLabel = keyof typeof automaticReports;

/** What the last message of an issue asks the rider. */
export const prompts = {
  AUTO_MARKED_RESOLVED: 'stillHaveIssue',
  SATISFACTION_PROMPT: 'satisfaction',
  REOPEN_PROMPT: 'reopen',
} as const;
export type Prompt = (typeof prompts)[keyof typeof prompts];

export const promptOf = (label: string | undefined): Prompt | undefined =>
  label && Object.hasOwn(prompts, label) ? prompts[label as keyof typeof prompts] : undefined;
