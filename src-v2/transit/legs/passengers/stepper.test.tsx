/*
 * Renders a stepper in two editions of the app and compares the spoken labels of both buttons,
 * since the edition's currency decides how `spokenFare` words the price.
 */
import { act, screen } from '@testing-library/react-native';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch } from '@/app/store/store';
import { signedInRider } from '@/testing/fresh-app';
import { renderInApp } from '@/testing/render';
import { Stepper, stepperIds } from './Stepper';

test.each([
  ['velkaRombu', 'for a fare of 15.6 rupees'],
  ['corvane', 'for a fare of €15.60'],
] as const)('a screen reader says the ticket’s fare in the money of %s', async (edition, fare) => {
  await signedInRider();
  act(() => void dispatch(sessionActions.setAppName(edition)));
  renderInApp(<Stepper label="Adult" price={15.6} />);
  // Without a `value` the count is 0, below the minimum of 1. Minus is therefore off and hidden
  // from accessibility, and the query must include hidden elements.
  const labels = [stepperIds.decrease, stepperIds.increase].map(
    id => screen.getByTestId(id, { includeHiddenElements: true }).props.accessibilityLabel,
  );
  expect(labels).toEqual([
    `decrement ticket count for Adult ${fare}`,
    `increment ticket count for Adult ${fare}`,
  ]);
});
