/*
 * Three walks go through the safety setup: the newer one from the profile, its videos, and the
 * classic one on a small window. Each walk is a single chain in which a screen is reached only by
 * the presses before it, so steps can't be reordered or left out. The helpers press by test id, by
 * a button's name or inside a dialog, and look takes a picture once its element is visible.
 */
import { expect, type Page } from '@playwright/test';
import { test } from './kit/kept-page';
import { picture } from './kit/picture';
import { startStory } from './kit/story';
import { turn } from './kit/turn';

const press = async (page: Page, ...ids: string[]) => {
  // Each click waits until its element can be pressed, so a list of ids can lead across several
  // screens. Where more than one element has the id, the last in the page is taken.
  for (const id of ids) await page.getByTestId(id).last().click();
};
/**
 * The name matches as a part and in any case, so a button whose label goes on after these words is
 * found too. Two matching buttons would make the click fail.
 */
const open = (page: Page, name: string) => page.getByRole('button', { name }).click();
/**
 * Looking only inside the dialog keeps a button with the same name on the page behind from being
 * pressed.
 */
const answer = (page: Page, name: string) => page.locator('dialog').getByRole('button', { name }).click();

async function look(page: Page, id: string, name: string) {
  // Without this wait the picture could still show the screen before.
  await expect(page.getByTestId(id).last()).toBeVisible();
  await picture(page, `safety-setup-${name}`);
}

test('a rider goes from the profile through the newer safety setup', async ({ page }) => {
  await startStory(page, 'profile');
  await press(page, 'profile-safety');
  await look(page, 'safety-intro', '00-intro');
  await press(page, 'safety-intro-start');
  await look(page, 'safety-stage-item', '01-overview');

  await open(page, 'Emergency contacts');
  await look(page, 'add-first-contact', '02-nobody');
  await press(page, 'add-first-contact', 'add-contact-manually');
  await page.getByTestId('mobile-number-input').fill('9999911111');
  await page.getByTestId('name-input').fill('Meera Rao');
  await look(page, 'manual-contact', '03-typed');
  await press(page, 'save-contact-button');
  await answer(page, 'OK');
  // The second contact comes from the address book, so both ways of adding one are walked.
  await press(page, 'add-more-contacts-button', 'choose-from-contacts', 'contact-0');
  await look(page, 'contact-picker', '04-picker');
  await press(page, 'add-selected-contacts');
  await answer(page, 'OK');
  await press(page, 'option-bar');
  await look(page, 'option-NEVER_SHARE', '05-contacts');
  // The option is pressed only after its picture, which needs the list of options still open.
  await press(page, 'option-NEVER_SHARE', 'stage-continue');

  await open(page, 'Safety check-ins');
  await press(page, 'safety-check-ins-get-started');
  await page.getByRole('switch', { name: 'unexpected' }).click();
  await look(page, 'dropdown-card', '06-check-ins');
  await press(page, 'stage-continue');

  await open(page, 'Emergency actions');
  await look(page, 'emergency-actions-intro', '07-gestures');
  await press(
    page,
    'emergency-actions-get-started',
    'toggle-card',
    'allow-motion-sensor',
    'accessibility-consent-allow',
  );
  await look(page, 'gestures-card', '08-shake');
  // The fourth stage isn't opened by name: stage-continue leaves the gestures, and the next press
  // is already on the switch for the default contact.
  await press(page, 'stage-continue', 'toggle-setting', 'contact-selector-9999955551');
  await expect(page.getByTestId('default-contact')).toContainText('Amma');
  await look(page, 'default-contact', '09-call');
  await press(page, 'stage-continue');
  await expect(page.getByText('4 of 4 set up')).toBeVisible();
});

test('the safety videos play one after another', async ({ page }) => {
  await startStory(page, 'safety-setup');
  await press(page, 'safety-intro-start', 'safety-tab-measures');
  await open(page, 'Safety videos');
  await look(page, 'safety-videos', '10-videos');
  await press(page, 'safety-video-emergencyContacts', 'next-video-button');
  // One press on the next button has to bring the player to a video after which there is no other
  // to go to.
  await expect(page.getByTestId('next-video-button')).toBeDisabled();
  await expect
    .poll(() => page.locator('video').evaluate((video: HTMLVideoElement) => video.currentTime))
    .toBeGreaterThan(0.5);
  await look(page, 'safety-video-player', '11-player');
  await press(page, 'close-video-button');
  await expect(page.getByTestId('safety-videos')).toBeVisible();
});

test('the classic setup on a small phone, with a refused address book and a contact abroad', async ({
  page,
}) => {
  await page.setViewportSize({ width: 320, height: 568 });
  await startStory(page, 'safety-setup-classic');
  await press(page, 'safety-intro-start');
  await look(page, 'safety-stage-item', '12-classic');
  // The refusal is set before the address book is asked for, which happens only after the rider
  // presses Continue.
  await turn(page, 'setSwitch', 'addressBook', 'refused');
  await open(page, 'Trusted contacts');
  await press(page, 'add-first-contact', 'choose-from-contacts');
  await answer(page, 'Continue');
  await expect(page.locator('dialog')).toContainText('Permission Denied');
  await answer(page, 'OK');
  // After the refusal the list has to be as empty as before, with the button for a first contact
  // still offered. The contact is then typed by hand.
  await look(page, 'add-first-contact', '13-nobody');

  await press(page, 'add-first-contact', 'add-contact-manually');
  await page.getByTestId('name-input').fill('Omar');
  await press(page, 'choose-country', 'custom_country+971');
  await page.getByTestId('mobile-number-input').fill('501234567');
  await look(page, 'manual-contact', '14-abroad');
  await press(page, 'save-contact-button');
  await answer(page, 'OK');
  await press(page, 'delete-button');
  await look(page, 'delete-contact', '15-remove');
  // Going back closes the question without removing anybody. The contact is still offered as the
  // default one below, under its number without the country code.
  await page.goBack();
  await expect(page.getByTestId('delete-contact')).toBeHidden();
  await press(page, 'stage-continue');
  await look(page, 'contact-selector-501234567', '16-default');
  await press(page, 'stage-continue');
  await expect(page.getByText('2 of 4 set up')).toBeVisible();
});
