/*
 * Checks what closes an `AnimatedModal` and how long its content stays. `Owner` and `Choice` hold
 * the `visible` state as a screen would, so a request to close really starts the way out. Fake
 * timers drive the animation, and `pass` moves them on inside `act`.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { type ComponentProps, useState } from 'react';
import { ContextWrapper } from '@/shell/start/ContextWrapper';
import { Pressable } from '../press/pressables';
import { Text } from '../text/Text';
import { AnimatedModal } from './AnimatedModal';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

const onClose = jest.fn();

function Owner(props: Partial<ComponentProps<typeof AnimatedModal>>) {
  const [isVisible, setIsVisible] = useState(true);
  return (
    <AnimatedModal visible={isVisible} setVisible={setIsVisible} onClose={onClose} showCloseButton {...props}>
      <Text textWithoutTranslation="New price" />
    </AnimatedModal>
  );
}
const pass = (ms: number) => act(() => jest.advanceTimersByTime(ms));

test('its content is gone after closing, and a tap beside it closes only where that is allowed', () => {
  const { rerender } = render(<Owner />, { wrapper: ContextWrapper });
  // Longer than the default animation of 300 ms, so the panel is fully up.
  pass(500);
  // The backdrop is `aria-hidden`, and queries skip such elements unless told otherwise.
  const backdrop = () => screen.getByTestId('animated_modal_backdrop', { includeHiddenElements: true });
  fireEvent.press(backdrop());
  expect(onClose).not.toHaveBeenCalled();

  rerender(<Owner allowCloseOnBackdropPress />);
  fireEvent.press(backdrop());
  expect(onClose).toHaveBeenCalledTimes(1);
  // Right after the press the panel is still on its way out, so its content is there.
  expect(screen.getByText('New price')).toBeTruthy();
  pass(500);
  expect(screen.queryByText('New price')).toBeNull();
});

const choose = jest.fn();

function Choice() {
  const [isVisible, setIsVisible] = useState(true);
  const press = () => {
    choose();
    setIsVisible(false);
  };
  return (
    <AnimatedModal visible={isVisible} setVisible={setIsVisible} allowCloseOnBackdropPress>
      <Pressable testID="choice" onPress={press} />
    </AnimatedModal>
  );
}

test('who presses twice neither closes a modal that has just opened, nor chooses twice in one that closes', () => {
  render(<Choice />, { wrapper: ContextWrapper });
  pass(150);
  fireEvent.press(screen.getByTestId('animated_modal_backdrop', { includeHiddenElements: true }));
  // Had the press on the backdrop closed the modal, the choice would be gone by now and
  // `getByTestId` would throw.
  pass(1000);
  fireEvent.press(screen.getByTestId('choice'));
  // The button is still mounted while the modal closes, but its press no longer counts.
  fireEvent.press(screen.getByTestId('choice'));
  expect(choose).toHaveBeenCalledTimes(1);
});
