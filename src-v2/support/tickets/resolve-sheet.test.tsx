import { act } from '@testing-library/react-native';
import { DeviceEventEmitter } from 'react-native';
import { freshApp } from '@/testing/fresh-app';
import { renderInApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { pass } from '@/testing/time';
import { ResolveSheet } from './ResolveSheet';

beforeEach(freshApp);

test.each([
  ['the question whether it is solved', false, [], 0],
  ['the rating', false, ['mark-resolve-btn'], 1],
  ['the rating that follows another “yes”', true, [], 1],
])('who leaves %s closes the issue only if they called it solved', async (_, isConfirmed, presses, times) => {
  const [onClose, onResolve] = [jest.fn(), jest.fn(async () => undefined)];
  renderInApp(<ResolveSheet isOpen isConfirmed={isConfirmed} onClose={onClose} onResolve={onResolve} />);
  for (const button of presses) await rider.press(button);
  act(() => void DeviceEventEmitter.emit('hardwareBackPress'));
  await pass(1000);
  expect(onClose).toHaveBeenCalledTimes(1);
  expect(onResolve.mock.calls).toEqual(Array(times).fill([undefined]));
});
