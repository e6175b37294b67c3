import { expect, type Page, test } from '@playwright/test';
import { picture } from './kit/picture';
import { riderAt } from './kit/rider-at';
import { turn } from './kit/turn';

interface Edition {
  city: string;
  /** All but the home's. */
  tabs: string[];
  fare: RegExp;
  /** Leads to the saved places, where the home doesn't have them. */
  search?: string;
  /** A number that can be had in the edition's country. */
  number?: string;
  book?: (page: Page) => Promise<void>;
}

const slide = (page: Page) => riderAt(page).slide('slide-to-confirm');
const inRupees = /₹\d{3}/;
const inEuros = /€\d\d/;

const basic = ['Live', 'Profile'];
const full = ['Services', 'Live', 'Tickets', 'Profile'];

const rideEditions: Record<string, Edition> = {
  velkaRombu: { city: 'Bangalore', tabs: [...full, 'Safety'], fare: inRupees },
  pallenRombu: { city: 'Bhubaneswar', tabs: basic, fare: inRupees, search: 'transit_mode_Taxi' },
  rombuDuzar: { city: 'Kolkata', tabs: full, fare: inRupees },
  rombu: { city: 'Delhi', tabs: basic, fare: inRupees },
  corvane: { city: 'Amsterdam', tabs: basic, fare: inEuros, number: '612345678' },
  vazaveTindel: { city: 'Kochi', tabs: basic, fare: inRupees },
  rizozRombu: { city: 'Hyderabad', tabs: basic, fare: inRupees },
  sarnith: { city: 'Shillong', tabs: ['Services', ...basic], fare: inRupees },
  ruzeduTaxi: { city: 'Delhi', tabs: basic, fare: inRupees },
  vHarnokRides: { city: 'Bangalore', tabs: [...full, 'Safety'], fare: inRupees },
  ferrox: {
    city: 'Helsinki',
    tabs: basic,
    fare: inEuros,
    number: '401234567',
    book: page => page.getByTestId('ferrox_confirm_button').click(),
  },
};

async function signIn(page: Page, edition: string, phoneNumber = '9845012345') {
  // Some editions greet with news, whenever it has come.
  await page.addLocatorHandler(page.getByTestId('popup-close'), close => close.click());
  await page.goto(`/?edition=${edition}`);
  const number = page.getByTestId('mobile-number');
  const next = page.getByTestId(/^onboarding_get_started/);
  await expect(number.or(next).first()).toBeVisible();
  await picture(page, `edition-${edition}-0-start`);
  while (!(await number.isVisible())) await next.last().click();
  await number.fill(phoneNumber);
  await page.getByTestId('send-code').click();
  await page.getByTestId('otp-input').fill('1234');
  await page.getByTestId('full-name').fill('Asha Rao');
  await page.getByTestId('save-profile').click();
  await expect(page.getByTestId('tab-HomeTab')).toBeVisible();
}

async function openTabs(page: Page, edition: string, tabs: string[]) {
  for (const tab of tabs) {
    await riderAt(page).press(`tab-${tab}Tab`);
    await picture(page, `edition-${edition}-2-${tab.toLowerCase()}`);
  }
  await expect(page.getByTestId(/^tab-\w+Tab$/)).toHaveCount(tabs.length + 1);
  await riderAt(page).press('tab-HomeTab');
}

for (const [edition, own] of Object.entries(rideEditions)) {
  const { city, tabs, fare, search, number, book = slide } = own;
  test(`${edition} brings a driver in ${city}`, async ({ page }) => {
    await signIn(page, edition, number);
    await expect(page.getByTestId(search ?? 'saved-place-Work').last()).toBeVisible();
    await picture(page, `edition-${edition}-1-home`);
    await openTabs(page, edition, tabs);

    if (search) await riderAt(page).press(search);
    await riderAt(page).press('saved-place-Work');
    await expect(page.getByTestId('confirm-pickup')).toBeEnabled();
    await expect(page.getByText(new RegExp(`, ${city}`)).last()).toBeVisible();
    await page.getByTestId('confirm-pickup').click();
    await expect(page.getByText(fare).first()).toBeVisible();
    await picture(page, `edition-${edition}-3-fares`);
    await turn(page, 'setCalm', true);
    await book(page);
    await expect(page.getByTestId('looking-for-rides')).toBeVisible();
    await turn(page, 'advanceClock', 10_000);
    await expect(page.getByText(/Your driver is (on the way|almost there)/).first()).toBeVisible();
    await picture(page, `edition-${edition}-4-driver`);
  });
}

test('ulvo sells a metro ticket in Chennai', async ({ page }) => {
  await signIn(page, 'ulvo');
  await expect(page.getByTestId('drusk_service_tile_Metro')).toBeVisible();
  await picture(page, 'edition-ulvo-1-home');
  await openTabs(page, 'ulvo', ['Tickets', 'BusOTP', 'Passes', 'Profile']);
  await riderAt(page).press('home_where_are_you_going');
  await page.getByTestId('plan_ride_destination').fill('velachery');
  await riderAt(page).press(/^Velachery Metro Station/);
  await expect(page.getByTestId('journey-info-pay-button').last()).toBeEnabled();
  await picture(page, 'edition-ulvo-3-fares');
  for (const button of ['journey-info-pay-button', 'payment_page_pay', 'stand-in-paid'])
    await riderAt(page).press(button);
  await expect(page.getByText('Valid for').last()).toBeVisible();
  await picture(page, 'edition-ulvo-4-ticket');
});
