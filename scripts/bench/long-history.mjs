// Scrolls through a history of 1,000 rides and counts the cards that are mounted at once.
import { inExportedApp } from './exported-app.mjs';

const LIMIT_MS = 5 * 60_000;

/**
 * Playwright sends this function to the page as text, so it can't see `LIMIT_MS` and gets it as an
 * argument.
 */
async function scrollToTheEnd(list, limitMs) {
  const giveUpAt = Date.now() + limitMs;
  let most = 0;
  while (!list.querySelector('[data-testid="ride-card-mock-booking-old-1000"]')) {
    if (Date.now() > giveUpAt) throw new Error('The last ride was not reached');
    list.scrollBy(0, list.clientHeight);
    // Gives the list a frame to mount cards before they are counted.
    await new Promise(requestAnimationFrame);
    // Matches the exact id, so `ride-card-mock-booking-old-1000` doesn't count.
    most = Math.max(most, list.querySelectorAll('[data-testid="ride-card"]').length);
  }
  return most;
}

export const mostCardsMounted = () =>
  inExportedApp(async (page, address) => {
    await page.goto(`${address}/?story=thousand-rides`);
    return page.getByTestId('rides-list').evaluate(scrollToTheEnd, LIMIT_MS);
  });
