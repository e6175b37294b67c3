/*
 * Checks that the ride which gets booked is the one the screen showed, for two designs, seven
 * kinds of ride, and with or without a reload before booking: 28 tests in all. Two tables supply
 * the cases, and one loop body opens the fares, applies the wish, chooses the sedan and reads fare
 * and pickup from the page. Only then does it book, and it compares what it read with the answer
 * of bookedRide.
 */
import { expect, type Page } from '@playwright/test';
import { changePreferences, openFares } from './choose-ride-steps';
import { test } from './kit/kept-page';
import { turn } from './kit/turn';
import { chosenFare, slideToBook } from './ride-steps';

/**
 * The loop treats the designs alike, so both need a story for the city, one for the airport, and a
 * function that confirms the chosen fare.
 */
const designs = {
  classic: { stories: { city: 'business-rider', airport: 'airport' }, book: slideToBook },
  ferrox: {
    stories: { city: 'ferrox-business', airport: 'ferrox-airport' },
    book: (page: Page) => page.getByTestId('ferrox_confirm_button').click(),
  },
};

/**
 * Describes how one case differs from a plain ride in the city. A field left out means that this
 * difference doesn't exist.
 */
interface Ride {
  /** Done among the fares, before the sedan is chosen. */
  wish?(page: Page): Promise<void>;
  /** At the airport: drivers are asked, or the rider takes a cab from the queue. */
  tripMode?: 'DynamicOffer' | 'RideOtp';
  booked?: { isPetRide?: true; isBusiness?: true; isQueued?: true; isWalked?: true };
}

async function walk(page: Page) {
  await page.getByTestId('suggested_pickup_segment_suggested').click();
  await expect(page.getByTestId('suggested_pickup_segment_suggested')).toHaveAttribute(
    'aria-selected',
    'true',
  );
  // The pickup is read from this pill later, so the walk isn't done until the old text has gone.
  await expect(page.getByTestId('ride_header_pill')).not.toContainText('Near ');
}

/**
 * Chooses to walk and then goes back to the original pickup. The case lists nothing under booked,
 * so the walk must leave no trace in the booking.
 */
async function walkBack(page: Page) {
  await walk(page);
  await page.getByTestId('suggested_pickup_view_all').click();
  await page.getByTestId('walk_option_both').click();
  await page.getByTestId('walk_and_save_confirm').click();
  await expect(page.getByTestId('walk_and_save_sheet')).toBeHidden();
  await page.getByTestId('map_focus_drop').click();
  await page.getByTestId('suggested_pickup_segment_original').click();
}

const rides: Record<string, Ride> = {
  plain: {},
  pet: { wish: page => changePreferences(page, 'pet'), booked: { isPetRide: true } },
  business: { wish: page => changePreferences(page, 'business'), booked: { isBusiness: true } },
  walked: { wish: walk, booked: { isWalked: true } },
  'walked back': { wish: walkBack },
  gate: { tripMode: 'DynamicOffer' },
  queue: { tripMode: 'RideOtp', booked: { isQueued: true } },
};

/** The mock books the lower end of a range. */
const lowerEnd = (fare: string) => Number(/[\d,]+/.exec(fare)?.[0].replace(',', ''));

async function reload(page: Page) {
  await page.reload();
  await page.waitForFunction(() => 'riderDevtools' in globalThis);
}

for (const [designName, { stories, book }] of Object.entries(designs)) {
  for (const [rideName, { wish, tripMode, booked }] of Object.entries(rides)) {
    for (const reloads of [false, true]) {
      test(`what is shown is booked: ${designName}, ${rideName}${reloads ? ', after a reload' : ''}`, async ({
        page,
      }) => {
        await openFares(page, tripMode ? stories.airport : stories.city, ['nobodyAnswers']);
        await wish?.(page);
        await page.getByTestId('fare_sedan').click();
        // At the airport, book only opens the choice between the trip modes, and the booking
        // itself waits for confirm_trip_mode. In the city, book makes the booking, so it is held
        // back until fare and pickup have been read.
        if (tripMode) {
          await book(page);
          await page.getByTestId(`choose_trip_mode_option_${tripMode}`).click();
        }
        if (reloads) await reload(page);

        // From "₹1,120–1,300" the first run of digits and commas is "1,120", which gives 1120. A
        // text without digits gives NaN, which equals no booked fare.
        const fare = lowerEnd(
          await chosenFare(page)
            .getByTestId(`fare_${tripMode ?? 'sedan'}`)
            .innerText(),
        );
        // Only the first line of the pill is the pickup; the rest is dropped.
        const [pickup] = (await page.getByTestId('ride_header_pill').innerText()).split('\n');
        await (tripMode ? page.getByTestId('confirm_trip_mode').click() : book(page));
        if (booked?.isPetRide) await page.getByTestId('pet-ride-confirm-button').click();

        await expect(page.getByTestId(booked?.isQueued ? 'ride-title' : 'looking-for-rides')).toBeVisible();
        // There is no false for isWalked here. toEqual treats an undefined property like a missing
        // one, so a ride without a walk may leave it out, but may not report false.
        const nothingElse = { isPetRide: false, isBusiness: false, isQueued: false };
        expect(await turn(page, 'bookedRide')).toEqual({
          option: 'Sedan',
          fare,
          pickup,
          ...nothingElse,
          ...booked,
        });
      });
    }
  }
}
