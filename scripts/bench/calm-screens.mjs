/** The fares for the way to work, with the clock stopped: arrival times on the cards change with it. */
async function reachFares(page) {
  await page.clock.setFixedTime(Date.now());
  await page.waitForFunction(() => globalThis.riderDevtools.calls().includes('POST /serviceability/origin'));
  await page.getByTestId('saved-place-Work').click();
  await page.getByTestId('confirm-pickup').click();
}

const rideCards = {
  story: 'home',
  reach: reachFares,
  testId: 'fare_',
  isPrefix: true,
  bodyProp: 'card',
  windowMs: 4000,
};

async function reachBoostedSearch(page) {
  for (const id of ['open-boost', 'looking_for_rides_boost_click']) await page.getByTestId(id).click();
  await page.getByTestId('boost-info').waitFor();
}

async function reachRunningCall(page) {
  await page.context().grantPermissions(['microphone']);
  for (const id of ['floating_menu_call', 'call_driver_in_app', 'call_minimise'])
    await page.getByTestId(id).click();
}

/** The end of the list's first page, with the second one waiting for "Retry". */
async function reachEndOfPage(page) {
  await page.getByTestId('ride-card').first().waitFor();
  // While the app starts, others ask for that list, too, and would take the failure.
  await page.waitForTimeout(3000);
  await page.evaluate(() => globalThis.riderDevtools.failNext('GET /rideBooking/listV2', 'expired'));
  while (!(await page.getByTestId('page-retry').isVisible()))
    await page.getByTestId('rides-list').evaluate(list => list.scrollBy(0, 200));
  await page.getByTestId('page-retry').scrollIntoViewIfNeeded();
}

const BUS_POLL_MS = 10_000;
const crowdedRoute = { story: 'bus-crowded', testId: 'bus-route-sheet' };

const reachTwentyBuses = page => page.getByText('335E| ORD').nth(19).waitFor({ state: 'attached' });

/** One poll brings the places where the buses stand, and they glide there until the next. */
async function reachStandingBuses(page) {
  await reachTwentyBuses(page);
  await page.evaluate(() => globalThis.riderDevtools.freezeBuses());
  await page.waitForTimeout(2 * BUS_POLL_MS);
}

/** The finger goes all the way round the dial, a few degrees with each frame. */
async function turnDial(page) {
  const { x, y, width } = await page.getByTestId('rental-dial').boundingBox();
  const moveTo = degrees => {
    const angle = (degrees * Math.PI) / 180;
    return page.mouse.move(x + width / 2 + 117 * Math.sin(angle), y + width / 2 - 117 * Math.cos(angle));
  };
  await moveTo(0);
  await page.mouse.down();
  for (let degrees = 2; degrees <= 340; degrees += 2) {
    await moveTo(degrees);
    await page.waitForTimeout(10);
  }
  await page.mouse.up();
  await page.getByText('120 km included').waitFor();
}

const transitHome = { story: 'transit', testId: 'drusk_service_tile_Bus' };

/** The rider is found, the hint at the map has gone, and the tutorial has been read. */
async function reachCalmTransitHome(page) {
  await page.getByTestId('nearby_buses_tutorial_got_it').click({ timeout: 120_000 });
  await page.mouse.move(200, 600);
  await page.mouse.wheel(0, -2000);
  await page.waitForTimeout(3000);
}

async function pullSheetDown(page) {
  await page.mouse.move(200, 170);
  await page.mouse.down();
  for (let y = 170; y <= 640; y += 5) {
    await page.mouse.move(200, y);
    await page.waitForTimeout(10);
  }
  await page.mouse.up();
  await page.getByTestId('drusk_map_collapse').waitFor();
}

/**
 * Screens that must stay calm while things move on them. Each feature adds its row:
 * - `story` opens the app, and `reach(page)` leads on from there; `during(page)` is done within the minute.
 * - `testId` names something that stands still, deep in the screen. Every commit in which a component around it
 *   renders counts once. With `bodyProp` only those that have this property count, each by itself.
 * - With `watchesMap`, the map's changes count instead: each frame that it draws, and each change of its pins.
 * - With `hasNoHooks`, components with that property count also when they hold no state.
 * - With `isPrefix`, all things count whose id begins so. `windowMs` takes the place of the minute.
 */
export const calmScreens = [
  {
    what: 'Renders of the transit home in a minute at rest, with its hints typing and buses on their way',
    limit: 5,
    ...transitHome,
    reach: reachCalmTransitHome,
  },
  {
    what: 'Renders of the transit home while its sheet is pulled down, from touch to rest',
    limit: 2,
    ...transitHome,
    reach: reachCalmTransitHome,
    during: pullSheetDown,
    windowMs: 12_000,
  },
  {
    what: 'Renders of the live journey’s detail screen in a minute of one fix a second',
    limit: 20,
    story: 'live-metro',
    testId: 'live-header',
    bodyProp: 'context',
    async reach(page) {
      for (const id of ['start-journey-button', 'view-details'])
        await page.getByTestId(id).click({ timeout: 90_000 });
    },
  },
  {
    what: 'Renders of a card in the history when a new page comes',
    limit: 0,
    story: 'thousand-rides',
    testId: 'ride-card-mock-booking-old-10',
    bodyProp: 'onOpenRefund',
    windowMs: 4000,
    reach: reachEndOfPage,
    async during(page) {
      await page.getByTestId('page-retry').click();
      await page.getByTestId('ride-card-mock-booking-old-11').waitFor({ state: 'attached' });
    },
  },
  {
    what: 'Renders of bus tracking in a minute of 20 moving buses',
    limit: 12,
    ...crowdedRoute,
    reach: reachTwentyBuses,
  },
  {
    what: 'Changes on the map of bus tracking by answers that change nothing',
    limit: 0,
    ...crowdedRoute,
    watchesMap: true,
    windowMs: 2 * BUS_POLL_MS,
    reach: reachStandingBuses,
  },
  {
    what: 'Ride cards drawn again by results that change nothing',
    limit: 0,
    ...rideCards,
    during: page => page.evaluate(() => globalThis.riderDevtools.askForResultsAgain()),
  },
  {
    what: 'Changes on the map by results that change nothing',
    limit: 0,
    ...rideCards,
    watchesMap: true,
    during: page => page.evaluate(() => globalThis.riderDevtools.askForResultsAgain()),
  },
  {
    what: 'Ride cards drawn again by choosing another one',
    limit: 2,
    ...rideCards,
    during: page => page.getByTestId('fare_sedan').click(),
  },
  {
    what: 'Renders of the waiting sheet in a minute, with its texts, bar and ring',
    limit: 10,
    story: 'boost',
    testId: 'searched-fare',
    reach: reachBoostedSearch,
  },
  {
    what: 'Renders of the ride screen in a minute of driving',
    limit: 20,
    story: 'riding',
    testId: 'ride-title',
    bodyProp: 'bookingId',
  },
  {
    what: 'Renders of the shuttle’s ticket in a minute of its coming',
    limit: 5,
    story: 'shuttle-ticket',
    async reach(page) {
      await page.getByTestId('shuttle-ticket').waitFor({ timeout: 90_000 });
      // Its shuttle may not have set out yet.
      await page.evaluate(() => globalThis.riderDevtools.moveShuttle('far'));
      await page.getByTestId('shuttle-ticket-arriving').waitFor();
    },
    testId: 'ticket-fact-riders',
    bodyProp: 'canManage',
  },
  {
    what: 'Renders of the ride screen in a minute with a chat and a call',
    limit: 20,
    story: 'driver-on-the-way',
    testId: 'ride-title',
    bodyProp: 'bookingId',
    reach: reachRunningCall,
    during: page => page.evaluate(() => globalThis.riderDevtools.driverWrites()),
  },
  {
    what: 'Bubbles drawn again in a chat with support of 300 messages, in a minute of polls and typing',
    limit: 0,
    story: 'long-support-chat',
    testId: 'support-message',
    isPrefix: true,
    bodyProp: 'entry',
    hasNoHooks: true,
    reach: page => page.getByTestId('support-message').first().waitFor(),
    during: page => page.getByTestId('issue-chat-input').pressSequentially('It was at noon, I think.'),
  },
  {
    what: 'Renders of a ticket that is left open for a minute',
    limit: 2,
    story: 'cancel-ticket',
    testId: 'ticket-title',
    bodyProp: 'ticket',
  },
  {
    what: 'Renders of a pass that is left open for a minute',
    limit: 2,
    story: 'my-pass',
    reach: page => page.getByTestId('pass-activated').waitFor(),
    testId: 'pass-name',
    bodyProp: 'pass',
  },
  {
    what: 'Renders of the rental dial in a full turn',
    limit: 12,
    story: 'rentals',
    // The rider's address comes a while after the screen, and is drawn above the dial.
    reach: page => page.getByTestId('rental-pickup').getByText('Bangalore').waitFor({ timeout: 120_000 }),
    testId: 'rental-dial',
    windowMs: 8000,
    during: turnDial,
  },
];
