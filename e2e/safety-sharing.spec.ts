/*
 * Four tests cover what others see of a rider and what the rider sees of a friend: sharing a
 * location, following a ride, sharing on board, and the safety centre that calls the police. The
 * page is pressed as a rider would, while turn plays the friend, the ride alert and the shaken
 * phone. What counts in the end is mostly read from the backend's alarms, since the screen alone
 * doesn't prove that a sharing or a call was recorded.
 */
import { expect } from '@playwright/test';
import { test } from './kit/kept-page';
import { picture } from './kit/picture';
import { riderAt } from './kit/rider-at';
import { startStory } from './kit/story';
import { turn } from './kit/turn';
import { alarms, dialled, sees, stretchSeconds } from './safety-steps';

test('the rider shares the live location and stops, then follows a friend’s', async ({ page }) => {
  const rider = riderAt(page);
  await startStory(page, 'safety');
  await rider.press('safety_share_live_location');
  await rider.press('duration-option-15_MINUTES');
  await picture(page, 'safety-duration');
  await rider.press('share-live-location-confirm-button');
  await rider.press('share-location-all');
  await expect
    .poll(() => alarms(page))
    .toMatchObject([{ sosState: 'LiveTracking', notified: ['9999911111'] }]);
  await picture(page, 'safety-sharing-sheet');
  // Escape closes only the sheet. The sharing goes on, which is why it can be opened from its
  // status and stopped there.
  await page.keyboard.press('Escape');
  await rider.press('sharing-status');
  await sees(page, 'live-location-stop');
  await picture(page, 'safety-sharing');
  await rider.press('live-location-stop');
  // A stopped sharing stays in the list as Resolved. It isn't removed, so an empty list would
  // fail.
  await expect.poll(() => alarms(page)).toMatchObject([{ status: 'Resolved' }]);

  await rider.press('tab-HomeTab');
  await turn(page, 'friend', 'raisesSos');
  await sees(page, 'home_shared_location_book_now');
  await picture(page, 'safety-home-card');
  await rider.press('home_shared_location_book_now');
  await sees(page, 'banner_FollowRideSosOn');
  await picture(page, 'safety-follow-location');
});

test('a friend’s ride is followed through an SOS to its end', async ({ page }) => {
  await startStory(page, 'follow');
  await riderAt(page).press('home_shared_rides_book_now');
  await expect(page.getByText(/driven by/)).toBeVisible();
  await picture(page, 'safety-follow');
  await turn(page, 'friend', 'raisesSos');
  await sees(page, 'banner_FollowRideSosOn');
  await picture(page, 'safety-follow-sos');
  // The SOS is still on when the friend arrives, so the end of the ride has to take the place of
  // its banner.
  await turn(page, 'friend', 'arrives');
  await sees(page, 'end-info');
  await picture(page, 'safety-follow-end');
  await riderAt(page).press('end-info-done');
  // Once the end has been confirmed, home may no longer offer the ride to follow.
  await expect(page.getByTestId('home_shared_rides_book_now')).toBeHidden();
});

test('on board: sharing the ride, an alert, and a gesture over an open sheet', async ({ page }) => {
  const rider = riderAt(page);
  await startStory(page, 'safety-ride');
  await sees(page, 'safety-banner-close');
  await picture(page, 'safety-ride');
  await turn(page, 'rideAlert', 'DEVIATION');
  await sees(page, 'safety-alert');
  await picture(page, 'safety-alert');
  await rider.press('safety_help_share');
  await rider.press('share-with-contact');
  await expect(page.getByText('Can follow your ride')).toHaveCount(2);
  await picture(page, 'safety-live-tracking');
  // This has to come before the shake, as a countdown that has begun keeps its pace. With 60, a
  // tick of 1000 ms takes 60000 ms, which leaves ample time to cancel.
  await page.evaluate(stretchSeconds, 60);
  await turn(page, 'shakePhone');
  await rider.press('safety_cancel_sos');
  await rider.press('safety_back');
  await sees(page, 'ride_confirmed_safety');
  // A countdown cancelled in time leaves no alarm behind, and neither does sharing the ride with a
  // contact.
  expect(await alarms(page)).toEqual([]);
});

test('the safety centre of an edition without SOS calls the police, and stays', async ({ page }) => {
  const rider = riderAt(page);
  await startStory(page, 'safety-centre');
  await sees(page, 'trusted-contacts-section');
  await picture(page, 'safety-contacts-on-board');
  await rider.press('ride_confirmed_safety');
  await sees(page, 'safety_centre_call_police');
  await picture(page, 'safety-centre');
  await rider.press('safety_centre_call_police');
  await expect.poll(() => alarms(page)).toMatchObject([{ flow: { tag: 'Police' } }]);
  // The whole list is compared, so dialling twice would fail as well.
  expect(await dialled(page)).toEqual(['112']);
  // The button is looked for again after the call, because calling must not lead the rider away
  // from the safety centre.
  await sees(page, 'safety_centre_call_police');
});
