/*
 * Defines what banners say a press does, spoken or drawn.
 */
import { defineTexts } from '@/i18n/define-texts';

export const bannerTexts = defineTexts({
  SeeMore: 'Tap to see more',
  InviteYourFriends: 'Invite your friends',
});
