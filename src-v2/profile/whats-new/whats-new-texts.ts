/*
 * Holds the English title and empty-state wording of the news screen.
 */
import { defineTexts } from '@/i18n/define-texts';

export const whatsNewTexts = defineTexts({
  WhatsNew: 'What’s new',
  NoNewsYet: 'No news yet',
  NewsWillShowHere: 'Announcements, videos and polls will appear here.',
});
