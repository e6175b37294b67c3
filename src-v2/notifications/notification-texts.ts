/*
 * Holds the wording of the notification settings, the prompts and the hint about blocked
 * notifications. Components pick an entry and pass it to a text component as its key, so no
 * wording stands in the components themselves.
 */
import { defineTexts } from '@/i18n/define-texts';

/**
 * Some texts promise what the code does, so change both together. PromotionsAndOffersStaysOff
 * holds because a grant after pressing the nudge saves the transactional categories. "Tap again"
 * holds because a press on a blocked permission opens the settings where the app can do so.
 */
export const notificationTexts = defineTexts({
  NotificationPreferences: 'Notifications',
  ChooseTheUpdatesYouReceive: 'Choose the updates you receive',
  ImportantAlertsNotificationSection: 'Important alerts',
  YouChooseNotificationSection: 'You choose',
  RideUpdatesNotificationCategory: 'Ride updates',
  RideUpdatesNotificationCategoryDescription: 'When a driver accepts, arrives or messages you',
  SafetyAlertsNotificationCategory: 'Safety alerts',
  SafetyAlertsNotificationCategoryDescription: 'Ride checks, shared rides and SOS',
  PromotionalNotificationCategory: 'Offers',
  PromotionalNotificationCategoryDescription: 'Discounts, rewards and news',
  PaymentsNotificationCategory: 'Payments',
  PaymentsNotificationCategoryDescription: 'Receipts, refunds and dues',
  AccountNotificationCategory: 'Account',
  AccountNotificationCategoryDescription: 'Sign-ins and changes to your profile',
  PlaySoundNotificationLabel: 'Play a sound',
  NeverMissAnImportantUpdate: 'Never miss an important update',
  TurnOnNotification: 'Turn on notifications',
  TurnOnRideAlerts: 'Turn on ride alerts',
  PromotionsAndOffersStaysOff: 'Ride updates only, no promotions',
  YouAreAllSetNudgeTitle: 'You are all set',
  WeWillPingYouWhenADriverAcceptsNudge: 'We will tell you when a driver accepts',
  NotificationsBlockedInSettings:
    'Notifications are blocked. Tap again to allow them in your phone’s settings.',
  NotificationsBlockedInBrowser:
    'Notifications are blocked. Tap the icon next to the web address to allow them, then try again.',
});
