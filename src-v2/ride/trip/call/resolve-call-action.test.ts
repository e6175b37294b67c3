/*
 * Runs resolveCallAction over a table of situations and compares each result as one string: the
 * number and its type when it dials, 'choose' otherwise.
 */
import type { CallOption } from '@/config/editions/defaults/ride-ui';
import { resolveCallAction } from './resolve-call-action';

/**
 * The numbers differ so that the expected text tells which one was picked.
 */
const driver = { driverNumber: '111' };
const masked = { exoNumber: '222' };
const shared = { consent: true, shareNumberFeatureEnabled: true };

// With both ANONYMOUS and DIRECT on offer, consent settles it: 111 when the driver's number is
// known, 222 when it isn't, and 'choose' without consent.
test.each<[string, CallOption[], object, string]>([
  ['the code needs explaining', ['DIRECT'], { showOtpHelp: true, ...driver }, 'choose'],
  ['calls go through the app', ['IN_APP', 'DIRECT'], { ...driver, ...masked }, 'choose'],
  ['no way is named', [], masked, '222 ANONYMOUS'],
  ['no way is named, no number', [], driver, 'choose'],
  ['direct only', ['DIRECT'], { ...driver, ...masked }, '111 DIRECT'],
  ['direct only, the driver hides the number', ['DIRECT'], masked, '222 ANONYMOUS'],
  ['hidden only, but nothing to hide behind', ['ANONYMOUS'], driver, 'choose'],
  ['the rider shares the number', ['ANONYMOUS', 'DIRECT'], { ...driver, ...masked, ...shared }, '111 DIRECT'],
  ['shares it, the driver doesn’t', ['ANONYMOUS', 'DIRECT'], { ...masked, ...shared }, '222 ANONYMOUS'],
  ['the rider hasn’t been asked', ['ANONYMOUS', 'DIRECT'], { ...driver, ...masked }, 'choose'],
])('a call: %s', (_, callOptions, given, expected) => {
  // The row is spread last, so it can override the two defaults.
  const action = resolveCallAction({
    callOptions,
    showOtpHelp: false,
    shareNumberFeatureEnabled: false,
    ...given,
  });
  expect(action.type === 'dial' ? `${action.number} ${action.numberType}` : 'choose').toBe(expected);
});
