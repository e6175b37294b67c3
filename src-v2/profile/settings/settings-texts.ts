/*
 * Holds the English wording for the settings list, the channel switches and the toast shown after
 * saving.
 */
import { defineTexts } from '@/i18n/define-texts';

export const settingsTexts = defineTexts({
  Communication: 'Communication',
  CommunicationHelp: 'Choose where we may send you news and offers.',
  SMS: 'SMS',
  PushNotifications: 'Push notifications',
  WhatsApp: 'WhatsApp',
  NoChannels: 'There is nothing to choose here',
  ChannelsSaved: 'Your choice has been saved',
});
