/*
 * Walks through whole journeys in the app to a question that confirms something final, and checks
 * that a press made as soon as it appears sends nothing to the backend, while a later one sends
 * exactly one call.
 */
import { cleanupAsync, fireEvent, screen } from '@testing-library/react-native/pure';
import { backend } from '@/testing/backend';
import { startStory } from '@/testing/fresh-app';
import { renderApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { eventually, pass } from '@/testing/time';

afterEach(cleanupAsync);

test.each([
  [
    'deletes a place',
    'favourites',
    ['favourite-Morning run', 'edit-favourite-delete'],
    'delete-confirm-button',
    /^DELETE .*savedLocation/,
  ],
  [
    'ends a journey and its tickets',
    'live-metro',
    ['start-journey-button', 'journey-options-button', 'journey-option-complete'],
    'journey-confirm-button',
    /multimodal.*complete/,
  ],
])(
  'who presses twice %s only once the question could be read',
  async (_what, story, presses, answer, call) => {
    const calls = () => backend.calls().filter(made => call.test(made));
    await startStory(story);
    await renderApp();
    for (const button of presses) await rider.press(button);
    expect(await rider.sees(answer, 10_000)).toBe(true);
    // Fired straight away, as the second tap of a double press would be.
    fireEvent.press(screen.getByTestId(answer));
    // Leaves time for a call wrongly set off by the early press to show up.
    await pass(300);
    expect(calls()).toEqual([]);
    await rider.press(answer);
    await eventually(() => expect(calls()).toHaveLength(1));
  },
);
