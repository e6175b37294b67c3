/*
 * Takes a rider from the choice of places to the rating while each call fails the first time, once
 * per kind of fault. `reach` carries the ride: it goes from one screen to the next and presses the
 * app's own retry button wherever one is offered. A test passes only if the rider can get out of
 * every failure met on the way.
 */
import { expect, type Locator, type Page, test } from '@playwright/test';
import { chosenFare, slideToBook } from './ride-steps';
import { fillProfile, signIn } from './rider';
import { turn } from './turn';

/** What a rider presses when something went wrong. */
const tryAgain = (page: Page) =>
  page.getByRole('button', { name: /^(retry|try again|search again)$/i }).filter({ visible: true });

/** Does what leads on, or tries again where the app offers it, until the rider sees what comes next. */
async function reach(next: Locator, act: () => Promise<unknown> = async () => {}) {
  const page = next.page();
  // The whole block is repeated for up to a minute, so `act` may run several times and has to bear
  // that. The short timeouts inside end a futile attempt early and leave time for the next.
  await expect(async () => {
    // A step that succeeded late isn't done twice.
    if (await next.isVisible()) return;
    if ((await tryAgain(page).count()) > 0) await tryAgain(page).first().click({ timeout: 1000 });
    else await act();
    await expect(next).toBeVisible({ timeout: 3000 });
  }).toPass({ timeout: 60_000 });
}

/** As riders do it: say where to, and where from when the app couldn't find out. */
async function choosePlaces(page: Page) {
  const whereTo = page.getByTestId('home_where_are_you_going');
  if (await whereTo.isVisible()) await whereTo.click({ timeout: 3000 });
  if ((await page.getByTestId('pickup-input').inputValue({ timeout: 3000 })) === '') {
    await page.getByTestId('pickup-input').click({ timeout: 1000 });
    await page.getByText('Current location').click({ timeout: 1000 });
    // Ends this attempt with only the pickup chosen. `reach` doesn't see confirm-pickup yet and
    // calls again, and then the pickup is filled and the destination's turn comes.
    return;
  }
  await page.getByTestId('stop-input-0').fill('whitef', { timeout: 1000 });
  await page.getByTestId('place-result-0').click({ timeout: 3000 });
}

async function rideHome(page: Page) {
  // Both give back a function, so nothing is pressed or turned until `reach` finds that it's
  // needed.
  const pressed = (testId: string) => () => page.getByTestId(testId).click({ timeout: 1000 });
  const phase = (name: string) => () => turn(page, 'setPhase', name);
  await reach(page.getByTestId('confirm-pickup'), () => choosePlaces(page));
  await reach(chosenFare(page), pressed('confirm-pickup'));
  const rideScreen = page.getByTestId('ride-screen');
  // A driver may be found before the search is ever seen, so either screen will do. `first()`
  // keeps the locator to one element if both are there.
  await reach(page.getByTestId('looking-for-rides').or(rideScreen).first(), () => slideToBook(page));
  await reach(rideScreen);
  await reach(page.getByText('Your driver has arrived'), phase('DRIVER_ARRIVED'));
  await reach(page.getByText('You’re on your way'), phase('RIDE_IN_PROGRESS'));
  await reach(page.getByText('How was your ride?'), phase('RIDE_COMPLETED'));
  await page.getByTestId('rating-star-5').click();
  await reach(page.getByTestId('home_where_are_you_going'), pressed('send-rating'));
}

for (const fault of ['noNetwork', 'timeOut', 'serverError', 'garbled']) {
  test(`a ride on which every call fails the first time: ${fault}`, async ({ page }) => {
    test.setTimeout(240_000);
    await signIn(page);
    await fillProfile(page);
    await turn(page, 'setCalm', true);
    // Comes after signing in and the profile, so the faults begin with the ride.
    await turn(page, 'failEachOnce', fault);
    await rideHome(page);
  });
}
