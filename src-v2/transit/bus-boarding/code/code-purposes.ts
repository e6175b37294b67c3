/*
 * Gives the title and button text for what a code is entered for. The Record type makes a purpose
 * without its texts a compile error.
 */
import type { TextKey } from '@/i18n/english';
import { codeTexts as texts } from './code-texts';

/** What a bus's code is entered for. */
export type CodePurpose = 'Book' | 'Activate' | 'Pass';

export const codePurposes: Record<CodePurpose, { titleKey: TextKey; actionKey: TextKey }> = {
  Book: { titleKey: texts.BusCodeTitle, actionKey: texts.BookBusTicket },
  Activate: { titleKey: texts.ActivateTicketTitle, actionKey: texts.ActivateTicket },
  Pass: { titleKey: texts.ActivatePassTitle, actionKey: texts.ActivatePass },
};
