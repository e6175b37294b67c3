import { defineTexts } from '@/i18n/define-texts';

/** Texts that several screens of help share. */
export const supportTexts = defineTexts({
  SupportChat: 'Support',
  MarkIssueAsResolved: 'Mark issue as resolved?',
  MarkIssueAsResolvedSubtitle: 'This will mark your issue as resolved and close the conversation.',
  MarkAsResolved: 'Mark as resolved',
  ContinueChat: 'Continue chat',
  HowWasYourExperience: 'How was your experience?',
  HelpUsMakeSupportBetterWithYourFeedback: 'Help us make support better with your feedback.',
  RatingGood: 'Good',
  RatingBad: 'Bad',
  SubmitFeedback: 'Submit feedback',
  SkipFeedback: 'Skip',
  FailedToCloseIssue: 'We couldn’t close the issue. Please try again.',
  FailedToReopenIssue: 'We couldn’t reopen the issue. Please try again.',
  AttachmentNotOpened: 'We couldn’t open the file. Please try again.',
  FailedToLoadAttachment: 'Failed to load',
});
