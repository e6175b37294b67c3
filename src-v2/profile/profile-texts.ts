/*
 * Holds the English wording of the profile screens, keyed by name, so that components refer to a
 * key instead of writing the sentence themselves.
 */
import { defineTexts } from '@/i18n/define-texts';

/**
 * `{0}` in a text is a slot for a value, here the smallest number of characters. A changed wording
 * must keep it.
 */
export const profileTexts = defineTexts({
  User: 'User',
  ViewProfile: 'View profile',
  EditProfileName: 'Edit profile name',
  MyProfile: 'My profile',
  EditProfile: 'Edit profile',
  MyRides: 'My rides',
  Email: 'E-mail',
  NotAdded: 'Not added',
  Safety: 'Safety',
  Preferences: 'Preferences',
  About: 'About',
  AppIcon: 'App icon',
  AppIconHelp: 'Choose how the app looks on your device.',
  AppIconWillUpdateAfterYouLeaveTheApp: 'Icon chosen. It may change only after you leave the app',
  BusinessProfile: 'Business profile',
  NewTag: 'New',
  Nameisrequired: 'Name is required',
  Enteratleast_characters: 'Enter at least {0} characters',
  PleaseVerifyEmailBeforeContinuing: 'Please verify your e-mail before you continue',
  ProfileUpdateSuccessful: 'Your profile has been updated',
});
