/*
 * Takes one input through focus, blur and typing while its place changes from outside, to check
 * when a name may fill the field. A name that comes by itself waits in the placeholder, while one
 * that the rider has chosen is shown as the value.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import type { LocationObject } from '@/app/session/places';
import { freshApp } from '@/testing/fresh-app';
import { renderInApp } from '@/testing/render';
import { StopInput } from './StopInput';

const found = { title: 'MG Road', lat: 12.97, lon: 77.61 } as LocationObject;

test('an address that comes after the rider turned to the pickup leaves the field to what they type', () => {
  freshApp();
  // No `text` is passed, so what the field shows depends only on the place and on what has
  // happened to the input.
  const pickup = (place: LocationObject | null, followsRider = true) => (
    <StopInput
      testID="pickup-input"
      place={place}
      placeholder="PickupLocation"
      isActive
      isPassed={false}
      followsRider={followsRider}
      onOpen={jest.fn()}
      onChangeText={jest.fn()}
    />
  );
  const { rerender } = renderInApp(pickup(null));
  const input = () => screen.getByTestId('pickup-input').props;
  fireEvent(screen.getByTestId('pickup-input'), 'focus');
  rerender(pickup(found));
  expect(input()).toMatchObject({ value: '', placeholder: 'MG Road' });
  fireEvent(screen.getByTestId('pickup-input'), 'blur');
  // Once the rider leaves the field, the name is no longer in their way and becomes the value.
  expect(input().value).toBe('MG Road');

  rerender(pickup(null));
  fireEvent(screen.getByTestId('pickup-input'), 'focus');
  rerender(pickup(found, false)); // chosen from the list, without typing
  expect(input().value).toBe('MG Road');
  fireEvent(screen.getByTestId('pickup-input'), 'blur');

  // Who has typed and then chosen a place sees it in the field, which keeps the
  // focus where the place isn't served.
  rerender(pickup(null));
  fireEvent(screen.getByTestId('pickup-input'), 'focus');
  // Typing ends the state of having been opened empty, so the name shows although the focus hasn't
  // left.
  fireEvent.changeText(screen.getByTestId('pickup-input'), 'MG');
  rerender(pickup(found));
  expect(input().value).toBe('MG Road');
});
