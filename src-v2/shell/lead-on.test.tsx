/*
 * Checks whether a lead that is ready only after about five seconds still opens its target. Each
 * row sets a starting point, begins the lead, lets the rider turn elsewhere, and expects either
 * one opening and no toast, or no opening and a toast that offers it.
 */
import { act, cleanupAsync } from '@testing-library/react-native';
import { holdFront, noteShownCode, releaseFront } from '@/app/routes/hold-front';
import { navigate } from '@/app/routes/navigate';
import { sharerTexts } from '@/ride/safety/follow/sharers/sharer-texts';
import { startStory } from '@/testing/fresh-app';
import { renderApp } from '@/testing/render';
import { pass } from '@/testing/time';
import { toasts } from '@/testing/toasts';
import { beginLead } from './lead-on';

const stay = () => {};
/**
 * Undoes a row's hold on the front, which outlives the rendered app. It is reset after each test,
 * so that no row releases another's.
 */
let putBack = stay;
afterEach(async () => {
  putBack();
  putBack = stay;
  await cleanupAsync();
});

const openTickets = () => navigate('ticketsTab_homeScreen');
const showCode = () => {
  putBack = noteShownCode();
};
const raiseSos = () => {
  putBack = releaseFront;
  holdFront();
};

// What counts is the turn after the press: a code already shown when the lead begins doesn't hold
// it back, but one shown later does.
test.each([
  ['from home', stay, stay, true],
  ['from their tickets', openTickets, stay, true],
  ['from a ticket’s code', showCode, stay, true],
  ['and opens their tickets', stay, openTickets, false],
  ['from their tickets, and shows a code', openTickets, showCode, false],
  ['from their tickets, and raises an SOS', openTickets, raiseSos, false],
])(
  'who presses %s is led on late only where they haven’t turned to what holds the screen',
  async (...row) => {
    const [, begin, turnTo, isLed] = row;
    await startStory('home');
    await renderApp();
    act(begin);
    const lead = beginLead();
    const open = jest.fn();
    await pass(100);
    act(turnTo);
    await pass(5000);
    act(() => void lead(sharerTexts.SharedWithYou, 'Retry', open));
    expect([open.mock.calls.length, toasts()]).toEqual(isLed ? [1, []] : [0, ['SharedWithYou']]);
  },
);
