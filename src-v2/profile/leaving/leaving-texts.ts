/*
 * Registers the English wording of the account deletion sheet and hands back what the components
 * pass as text keys, so they hold no wording themselves.
 */
import { defineTexts } from '@/i18n/define-texts';

export const leavingTexts = defineTexts({
  DeleteAccount: 'Delete account',
  WhyAreYouLeaving: 'Why are you leaving?',
  LeavingNoLongerNeeded: 'I no longer need the app',
  LeavingOtherAccount: 'I have another account',
  LeavingBadExperience: 'I had a bad experience',
  LeavingPrivacy: 'I am worried about my data',
  DeleteAccountWarning: 'Your rides, tickets and saved places will be deleted too. This can’t be undone.',
  AccountDeleted: 'Your account has been deleted',
});
