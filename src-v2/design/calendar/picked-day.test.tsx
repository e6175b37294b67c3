/*
 * Presses a day in the rendered calendar while the process runs in India's time zone, and compares
 * the date handed to `onPick` with midnight there.
 */
import { runInThisContext } from 'node:vm';
import { cleanupAsync, fireEvent, screen } from '@testing-library/react-native/pure';
import { signedInRider } from '@/testing/fresh-app';
import { renderInApp } from '@/testing/render';
import { pass } from '@/testing/time';
import { Calendar } from './Calendar';

/** The tests' own `process` is a copy, whose zone moves no clock. */
const setZone: (zone?: string) => void = runInThisContext(
  'zone => { if (zone) process.env.TZ = zone; else delete process.env.TZ; }',
);
/**
 * May be undefined; `setZone` then deletes the variable, as assigning undefined would store the
 * text "undefined".
 */
const machineZone = process.env.TZ;
afterEach(async () => {
  setZone(machineZone);
  await cleanupAsync();
});

test('on a phone in India, the day that is pressed is the one that is picked', async () => {
  setZone('Asia/Kolkata');
  await signedInRider();
  const picked = jest.fn();
  renderInApp(<Calendar day={new Date(2026, 11, 26)} onPick={picked} />);
  await pass(500);
  fireEvent.press(screen.getByText('28'));
  // Midnight in India is 18:30 UTC on the 27th, so a slip between zones changes this text.
  expect(picked.mock.calls.map(String)).toEqual([String(new Date('2026-12-28T00:00+05:30'))]);
});
