import type { Page } from '@playwright/test';
import { storedValues } from './stores';

/** What is stored only while a rider is signed in, and a sign of it in the browser's stores. */
const traces = {
  name: /Asha/,
  number: /9845012345/,
  token: /mock-auth-/,
  contact: /Meera/,
  place: /mock_place_koramangala/,
  ride: /mock-booking-/,
  ticket: /mock-journey-/,
  pass: /PURCHASED_PASSES/,
  photo: /pass_photo_/,
};
export const KINDS_OF_TRACES = Object.keys(traces).length;

/** What the device keeps of rides and journeys under their bare ids, whoever signs in next. */
const KEPT =
  /mock_backend_|RIDE_CHECKS|UPGRADE_SHOWN_RIDE_IDS|DISMISSED_LIVE_JOURNEY_POPUP_IDS|confirmed-boarding/;

/**
 * The traces of the rider in the browser, each with the places where it lies. The mock backend, which keeps
 * its records there too, may remember its riders.
 */
export async function tracesOfRider(page: Page) {
  const stored = Object.entries(await storedValues(page)).filter(([place]) => !KEPT.test(place));
  return Object.entries(traces).flatMap(([trace, sign]) => {
    const places = stored.filter(entry => sign.test(entry.join(' '))).map(([place]) => place);
    return places.length > 0 ? [{ trace, places }] : [];
  });
}
