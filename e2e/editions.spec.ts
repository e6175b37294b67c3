/*
 * Starts one edition of the app per test, signs in and uses it as a rider would, until a driver is
 * being looked for or, in ulvo, a paid metro ticket shows as valid. An Edition record holds what
 * openTabs and findDriver expect, so the editions in otherEditions share a single test body.
 * Velkarombu, corvane and ulvo run twice, without and with starting values, and openAll also
 * presses the buttons on their profile and home. The edition is started and the Firebase answers
 * are set before the rider signs in. The helpers hand over by screen: findDriver has to begin on
 * the home.
 */
import { expect, type Locator, type Page } from '@playwright/test';
import type { AppName } from '../src-v2/app/session/app-names';
import { picture } from './kit/picture';
import { answerAsFirebase, signInToRelease, startEdition, test } from './kit/release';
import { riderAt } from './kit/rider-at';

interface Edition {
  city: string;
  /** All but the home's. */
  tabs: string[];
  /**
   * Looked for once the pickup is confirmed, so it proves both that a fare is shown and that it is
   * in the city's currency.
   */
  fare: RegExp;
  /** Leads to the saved places, where the home doesn't have them. */
  search?: string;
  book?: (page: Page) => Promise<unknown>;
}

/**
 * The usual way to book, which findDriver takes unless the edition brings its own `book`.
 */
const slide = (page: Page) => riderAt(page).slide('slide-to-confirm');
/**
 * The three digits have to follow the sign directly: ₹249 matches, but ₹99 and ₹1,299 don't.
 */
const inRupees = /₹\d{3}/;
const inEuros = /€\d\d/;
const basic = ['Live', 'Profile'];
const full = ['Services', 'Live', 'Tickets', 'Profile'];

const velkaRombu: Edition = { city: 'Bangalore', tabs: full, fare: inRupees };
const corvane: Edition = { city: 'Amsterdam', tabs: basic, fare: inEuros };
/**
 * Excluding the three editions that have tests of their own leaves a Record over the remaining
 * names, so a name added to AppName doesn't compile until it has an entry here.
 */
const otherEditions: Record<Exclude<AppName, 'velkaRombu' | 'corvane' | 'ulvo'>, Edition> = {
  pallenRombu: { city: 'Bhubaneswar', tabs: basic, fare: inRupees, search: 'transit_mode_Taxi' },
  rombuDuzar: { city: 'Kolkata', tabs: full, fare: inRupees },
  rombu: { city: 'Delhi', tabs: basic, fare: inRupees },
  vazaveTindel: { city: 'Kochi', tabs: basic, fare: inRupees },
  rizozRombu: { city: 'Hyderabad', tabs: basic, fare: inRupees },
  sarnith: { city: 'Shillong', tabs: ['Services', ...basic], fare: inRupees },
  ruzeduTaxi: { city: 'Delhi', tabs: basic, fare: inRupees },
  vHarnokRides: { city: 'Bangalore', tabs: full, fare: inRupees },
  ferrox: {
    city: 'Helsinki',
    tabs: basic,
    fare: inEuros,
    // Booked with a button here, so this replaces the slide in findDriver.
    book: page => page.getByTestId('ferrox_confirm_button').click(),
  },
};

/** The introduction to safety comes a moment after its screen. "Back" would close whichever is in front by then. */
const introduced = { hasSafetyIntroModalShown: true };

/**
 * Takes both "couldn’t be loaded" and "could not be loaded". The apostrophes are the curly ones.
 */
const NOTHING_THERE = /isn’t available here|Something went wrong|could ?n[o’]t be loaded/;

/** What has opened has something for the rider. */
async function leadsOn(page: Page, name: string) {
  // The texts below are read once, without retrying, so loading has to be over first or an excuse
  // that comes late would be missed.
  await expect(page.locator('[role=progressbar]:visible'), `"${name}" loads`).toHaveCount(0);
  const excuse = page.getByText(NOTHING_THERE).filter({ visible: true });
  // A soft check marks the test as failed but lets it go on, so one dead end doesn't hide those
  // behind the other buttons.
  expect.soft(await excuse.allTextContents(), `"${name}" leads on`).toEqual([]);
}

/** Whether a press would reach the button, since nothing has opened over it or in its place. */
const isInFront = (button: Locator) =>
  button.evaluateAll(found =>
    found.some(element => {
      // With evaluateAll a button that has left the page gives an empty list, and so false, where
      // evaluate would wait for it to return.
      const { left, top, width, height } = element.getBoundingClientRect();
      // Hit-tests the middle of the button. An icon or text inside it counts as the button, and a
      // middle outside the viewport gives null, which counts as not in front.
      return element.contains(document.elementFromPoint(left + width / 2, top + height / 2));
    }),
  );

/** Presses each button and comes back. */
async function openEach(page: Page, buttons: Locator) {
  // `all()` doesn't wait, so without this a list still being drawn could yield no buttons and pass
  // untested.
  await expect(buttons.first()).toBeVisible();
  // The locators go by position and are looked up anew at each use, so the list has to come back
  // in the same order after each return.
  for (const button of await buttons.all()) {
    const name = (await button.textContent()) ?? '';
    await test.step(name, async () => {
      await button.click();
      // Without this wait, leadsOn could judge the old screen before the new one has opened.
      await expect.poll(() => isInFront(button), `"${name}" opens something`).toBe(false);
      await leadsOn(page, name);
      await page.goBack();
      await expect(button).toBeVisible();
    });
  }
}

async function openTabs(page: Page, tabs: string[]) {
  // The one more is the home, which `tabs` leaves out: the four of `full` make five. An unexpected
  // tab fails here too.
  await expect(page.getByTestId(/^tab-\w+Tab$/)).toHaveCount(tabs.length + 1);
  for (const tab of tabs) {
    await riderAt(page).press(`tab-${tab}Tab`);
    await leadsOn(page, tab);
  }
}

/**
 * Ends with the home and what its tiles open, so the home is in front again for the booking that
 * follows. `tiles` is only looked up once the home is open.
 */
async function openAll(page: Page, tabs: string[], tiles: Locator) {
  await openTabs(page, tabs);
  await riderAt(page).press('tab-ProfileTab');
  await openEach(page, page.getByTestId(/^profile-/));
  if (tabs.includes('Services')) {
    await riderAt(page).press('tab-ServicesTab');
    await openEach(page, page.getByTestId(/^services-/));
  }
  await riderAt(page).press('tab-HomeTab');
  await openEach(page, tiles);
}

async function findDriver(page: Page, { city, fare, search, book = slide }: Edition) {
  // Has to come first, as the saved place pressed next isn't on the home of such an edition.
  if (search) await riderAt(page).press(search);
  await riderAt(page).press('saved-place-Work');
  await expect(page.getByTestId('confirm-pickup')).toBeEnabled();
  // The comma ties the match to an address such as "…, Kochi", so that the city's name alone
  // elsewhere doesn't pass for the pickup.
  await expect(page.getByText(new RegExp(`, ${city}`)).last()).toBeVisible();
  await page.getByTestId('confirm-pickup').click();
  await expect(page.getByText(fare).first()).toBeVisible();
  await book(page);
  await expect(page.getByTestId('looking-for-rides')).toBeVisible();
}

for (const [name, own] of Object.entries(otherEditions)) {
  test(`${name} looks for a driver in ${own.city}`, async ({ page, backend }) => {
    await startEdition(page, backend, name);
    await answerAsFirebase(page, false);
    await signInToRelease(page, name);
    await openTabs(page, own.tabs);
    // The lists of tabs end with Profile, so the home has to be brought back for the picture and
    // for findDriver.
    await riderAt(page).press('tab-HomeTab');
    await picture(page, `edition-${name}`);
    await findDriver(page, own);
  });
}

for (const hasStartingValues of [false, true]) {
  const state = hasStartingValues ? 'with the starting values' : 'as it is built';
  const cards = (page: Page) => page.getByTestId('home_services').getByRole('button');

  test(`velkaRombu ${state} leads everywhere, and to a driver`, async ({ page, backend }) => {
    await startEdition(page, backend, 'velkaRombu', introduced);
    await answerAsFirebase(page, hasStartingValues);
    await signInToRelease(page);
    // The starting values add a Safety tab to velkaRombu, so openTabs then expects six tabs
    // instead of five.
    await openAll(page, hasStartingValues ? [...full, 'Safety'] : full, cards(page));
    await findDriver(page, velkaRombu);
  });

  test(`corvane ${state} leads everywhere, and to a driver`, async ({ page, backend }) => {
    await startEdition(page, backend, 'corvane', introduced);
    await answerAsFirebase(page, hasStartingValues);
    await signInToRelease(page, 'corvane');
    await openAll(page, corvane.tabs, cards(page));
    await findDriver(page, corvane);
  });

  test(`ulvo ${state} leads everywhere, and sells a metro ticket`, async ({ page, backend }) => {
    await startEdition(page, backend, 'ulvo', introduced);
    await answerAsFirebase(page, hasStartingValues);
    await signInToRelease(page);
    // No Services among these, so openAll skips that part.
    await openAll(page, ['Tickets', 'BusOTP', 'Passes', 'Profile'], page.getByTestId(/^drusk_service_tile_/));
    await riderAt(page).press('home_where_are_you_going');
    await page.getByTestId('plan_ride_destination').fill('velachery');
    await riderAt(page).press(/^Velachery Metro Station/);
    await expect(page.getByTestId('journey-info-pay-button').last()).toBeEnabled();
    await riderAt(page).press('journey-info-pay-button');
    // Listens before the press, since the new page could open before a later wait began. It is
    // awaited only when its own button is needed.
    const paymentPage = page.context().waitForEvent('page');
    await riderAt(page).press('payment_page_pay');
    await (await paymentPage).getByRole('button', { name: 'Pay', exact: true }).click();
    await expect(page.getByText('Valid for').last()).toBeVisible();
  });
}
