/*
 * Sets up the bus pass feature of the mock backend: its routes, panel switches, stories and the
 * values that tests can read. A story gives the rider paid passes, skipping the order, and then
 * opens the passes tab, where the app fetches them through the routes.
 */
import { navigate } from '@/app/routes/navigate';
import { DAY_MS, istMidnightOf } from '@/transit/passes/pass-dates';
import { needsPhoto } from '@/transit/passes/pass-rules';
import { mockClock } from '../mock-clock';
import type { MockFeature, Story } from '../mock-feature';
import { addPeriod, heldPasses, paidTransactionsOf } from './held-passes';
import {
  passIsElsewhere,
  passRoutes,
  passVerifications,
  SAMPLE_PHOTO_ID,
  verificationIsRefused,
} from './pass-routes';
import { productOf } from './passes-on-sale';

/** Gives the rider a paid pass that starts so many days from today. */
export const givePass = (code: string, inDays: number) =>
  addPeriod(
    code,
    istMidnightOf(mockClock.now()) + inDays * DAY_MS,
    needsPhoto(productOf(code)) ? { mediaId: SAMPLE_PHOTO_ID } : {},
    true,
  );

/**
 * The stories all open the same screen; what `prepare` has stored makes them differ.
 */
const inPassesTab = (id: string, title: string, hint: string, prepare?: () => unknown): Story => ({
  id,
  title,
  hint,
  prepare,
  edition: 'ulvo',
  open: () => navigate('passesTab_homeScreen'),
});

/**
 * Days count from today's midnight. GOLD at -9 is in its tenth day and running, while DIAMOND at 4
 * is still PreBooked, which `activateToday` demands.
 */
export const passesMock: MockFeature = {
  routes: passRoutes,
  demoSettings: {
    editions: { default: { screenConfig: { helpAndSupport: { DUVSupportNumber: '1800000149' } } } },
  },
  panel: { subject: 'Tickets', sections: { Passes: [passIsElsewhere, verificationIsRefused] } },
  stories: [
    inPassesTab('buy-pass', 'Buy a bus pass', 'It takes a photo. Under Network, the upload can be refused'),
    inPassesTab('my-pass', 'A running bus pass', 'Renew it, change its photo, or set your routes', () =>
      givePass('GOLD', -9),
    ),
    inPassesTab(
      'other-passes',
      'A tourist pass and an upcoming one',
      'The upcoming one can be activated today',
      () => [givePass('TOURIST', 0), givePass('DIAMOND', 4)],
    ),
    inPassesTab('pass-elsewhere', 'A pass on another phone', 'Move it to this one', () => [
      givePass('DIAMOND', -3),
      passIsElsewhere.set(true),
    ]),
  ],
  controls: {
    // Includes paid periods that are over, but neither unpaid ones nor the generated past
    // purchases.
    paidPassPeriods: () => heldPasses.all().flatMap(paidTransactionsOf),
    passVerifications: () => passVerifications.get().buses,
  },
};
