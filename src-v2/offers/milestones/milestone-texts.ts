import { defineTexts } from '@/i18n/define-texts';

export const milestoneTexts = defineTexts({
  OfferMilestoneUnlockedAmount: '{0}{1} of {2}{3} cashback earned',
  OfferMilestoneCompletedAmount: 'All {0}{1} cashback earned',
  MilestonesUnlocked: '{0} of {1} milestones unlocked',
});
