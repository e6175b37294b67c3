/*
 * Walks through the profile tab and what hangs off it: personal details, preferences,
 * notifications, business profile, legal pages and the review question. Each test is one long path
 * in which a screen is reached from the one before, so the order of the presses matters. Several
 * stories can follow each other in one test, started afresh or opened through turn.
 */
import { expect, type Page, test } from '@playwright/test';
import { picture } from './kit/picture';
import { startStory } from './kit/story';
import { turn } from './kit/turn';
import { passCarousel } from './rider';

/**
 * Presses the ids one after another. Each click waits for its element to appear, so a single call
 * can lead through several screens.
 */
const press = async (page: Page, ...ids: string[]) => {
  for (const id of ids) await page.getByTestId(id).last().click();
};
const sees = (page: Page, id: string) => expect(page.getByTestId(id).last()).toBeVisible();

/** A headless browser refuses notifications outright; this one asks, and the rider agrees. */
const agreeToNotifications = (page: Page) =>
  page.addInitScript(() => {
    // Lives in the page, so a reload sets the permission back to "default".
    let permission = 'default';
    // The permission is a read-only property in the browser, so a plain assignment would not
    // change it; the getter returns the current value at each read.
    Object.defineProperty(Notification, 'permission', { get: () => permission });
    // The assignment is also the value of the expression, so the app receives "granted" and reads
    // the same from then on.
    Notification.requestPermission = async () => (permission = 'granted');
  });

test('a rider edits the profile, picks an icon and deletes the account', async ({ page }) => {
  await startStory(page, 'profile');
  // Without agreeToNotifications the browser refuses, so the prompt ends in the notice that
  // notifications are blocked.
  await press(page, 'notification-prompt-pill');
  await sees(page, 'notifications-blocked');
  await picture(page, 'profile-1-tab');

  await press(page, 'profile-appIcon');
  await sees(page, 'app-icon-vr_prod_logo');
  await picture(page, 'profile-2-icons');
  await press(page, 'app-icon-vr_prod_logo');
  // The choice is checked on the page's own icon link, the last one in the document.
  await expect(page.locator('link[rel=icon]').last()).toHaveAttribute('href', /night/);

  await press(page, 'view-profile', 'edit-profile');
  await page.getByTestId('email').fill('asha@example.com');
  await press(page, 'send-otp');
  await page.getByTestId('otp-input').fill('1234');
  // Once the code is confirmed its field goes, and what lies below moves up:
  // under a press, it would be missed.
  await expect(page.getByTestId('otp-input')).toBeHidden();
  await press(page, 'gender-FEMALE', 'has-disability-yes', 'disability-disability-3');
  await picture(page, 'profile-3-disability');
  await press(page, 'submit-disability');
  await picture(page, 'profile-4-edit');
  // Saving brings up a popup about the disability, which has to be closed before the details can
  // be seen.
  await press(page, 'save-profile', 'disability-popup-close');
  await expect(page.getByText('asha@example.com').last()).toBeVisible();
  await picture(page, 'profile-5-details');

  // The rest runs on a small screen, to show that the way to deleting the account still fits.
  await page.setViewportSize({ width: 320, height: 568 });
  await press(page, 'header-back', 'profile-helpAndSupport', 'delete-account', 'leaving-PRIVACY');
  await picture(page, 'profile-6-leaving-small');
  await press(page, 'confirm-delete-account');
  await expect(page.getByText('Your account has been deleted')).toBeVisible();
});

test('preferences, and notifications once they are allowed', async ({ page }) => {
  // Has to come before the story, because an init script takes effect from the next page load.
  await agreeToNotifications(page);
  await startStory(page, 'profile');
  await press(page, 'profile-preferences', 'preferences-pet-switch');
  await expect(page.getByTestId('preferences-transit-switch')).toBeDisabled();
  await press(page, 'preferences-specialAssistance-switch', 'disability-disability-1', 'submit-disability');
  await expect(page.getByTestId('preferences-specialAssistance-switch')).toBeChecked();
  await picture(page, 'profile-7-preferences');
  // Without a business profile, pressing this switch leads to an offer to create one.
  await press(page, 'preferences-business-switch');
  await sees(page, 'create-business-profile');
  await picture(page, 'profile-21-business-offer');
  // Declines the offer, then turns assistance off, which asks for a confirmation.
  await press(
    page,
    'create-business-profile-later',
    'preferences-specialAssistance-switch',
    'turn-off-assistance',
  );
  // The confirmation must be gone before the switch is pressed again, or it could take the click
  // meant for the switch.
  await expect(page.getByTestId('turn-off-assistance')).toBeHidden();
  // Turning assistance on again offers to apply it instead of asking for the disability anew.
  await press(page, 'preferences-specialAssistance-switch');
  await sees(page, 'apply-assistance');
  await picture(page, 'profile-22-assistance');
  await press(page, 'apply-assistance', 'preferences-pet-switch-card');
  await picture(page, 'profile-8-preference-page');

  await press(page, 'header-back', 'preferences-notification-preferences-switch');
  // The safety category is locked even while notifications are off.
  await expect(page.getByTestId('notification-category-SAFETY')).toBeDisabled();
  await picture(page, 'profile-9-notifications-off');
  // The pill obtains the permission first, and after that a single press switches the promotional
  // messages off.
  await press(page, 'notification-prompt-pill', 'notification-category-PROMOTIONAL');
  await expect(page.getByTestId('notification-category-PROMOTIONAL')).not.toBeChecked();
  await picture(page, 'profile-10-notifications');

  await startStory(page, 'looking-for-driver');
  await sees(page, 'notification-nudge-card');
  await picture(page, 'profile-11-nudge');
});

test('a business address is verified across a reload, and new terms are accepted', async ({ page }) => {
  await startStory(page, 'profile');
  await press(page, 'profile-businessProfile');
  await page.getByTestId('business-email').fill('asha@works.example');
  await picture(page, 'profile-12-business');
  await press(page, 'business-verify');
  await sees(page, 'business-waiting');

  // The pending check has to outlast a reload, so that the rider can open the mail in the
  // meantime.
  await page.reload();
  await page.getByRole('tab', { name: 'Profile' }).click();
  await press(page, 'profile-businessProfile');
  await sees(page, 'business-waiting');
  await picture(page, 'profile-13-business-waiting');
  // Plays the rider's click on the link in the mail, which turns the waiting state into a verified
  // one.
  await turn(page, 'openMailLink');
  await press(page, 'business-book');
  // Booking leaves the profile, so the tab and the business row are opened again to find the
  // overview.
  await page.getByRole('tab', { name: 'Profile' }).click();
  await press(page, 'profile-businessProfile');
  await sees(page, 'business-overview');
  await picture(page, 'profile-20-business-verified');
  await press(page, 'header-back');

  // The terms change while the app is running, so the notice has to appear without a new start.
  await turn(page, 'publishNewTerms');
  await press(page, 'profile-about');
  await expect(page.getByText('Read new terms')).toBeVisible();
  await picture(page, 'profile-14-about');
  await press(page, 'legal-row-TERMS_OF_SERVICE');
  await expect(page.frameLocator('iframe').getByText('1. The service')).toBeVisible();
  await picture(page, 'profile-15-terms');
  await press(page, 'legal-accept-button');
  // Seeing the row first proves that the list is back; otherwise the missing notice might just
  // mean that the terms are still open.
  await sees(page, 'legal-row-TERMS_OF_SERVICE');
  await expect(page.getByText('Read new terms')).toBeHidden();
});

test('legal pages before sign-in, the channels in Amsterdam, and the question after five stars', async ({
  page,
}) => {
  await page.setViewportSize({ width: 320, height: 568 });
  await startStory(page, 'first-start');
  await passCarousel(page);
  await page.getByRole('link', { name: 'Privacy policy' }).last().click();
  await expect(page.frameLocator('iframe').getByText('1. What we keep')).toBeVisible();
  await picture(page, 'profile-16-before-sign-in');

  // Moves on to another story in the running app, from the signed-out start to a rider in
  // Amsterdam.
  await turn(page, 'openStory', 'profile-amsterdam');
  await press(page, 'profile-settings', 'settings-row-Communication', 'communications-sms-switch');
  await picture(page, 'profile-17-channels');
  await press(page, 'communications-save');
  await expect(page.getByText('Your choice has been saved')).toBeVisible();

  await turn(page, 'openStory', 'rate-ride');
  // The switch is set before the rating is sent, as the question follows directly on the five
  // stars.
  await turn(page, 'setSwitch', 'showReviewPrePrompt', true);
  await press(page, 'rating-star-5', 'send-rating');
  await sees(page, 'review-yes');
  await picture(page, 'profile-18-review');
  // A "no" leads to an apology with its own close button, not straight out of the question.
  await press(page, 'review-no');
  await sees(page, 'review-close');
  await picture(page, 'profile-19-review-sorry');
  await press(page, 'review-close');
  await expect(page.getByTestId('review-close')).toBeHidden();
});
