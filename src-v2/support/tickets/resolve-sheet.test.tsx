/*
 * Opens the sheet at each of its starting points, leaves it with Android's back button, and counts
 * how often the issue gets closed.
 */
import { act } from '@testing-library/react-native';
import { DeviceEventEmitter } from 'react-native';
import { freshApp } from '@/testing/fresh-app';
import { renderInApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { pass } from '@/testing/time';
import { ResolveSheet } from './ResolveSheet';

beforeEach(freshApp);

// The columns are the step being left, `begins`, the buttons pressed before leaving, and the
// expected number of calls.
test.each([
  ['the question whether it is solved', 'unsaid', [], 0],
  ['the rating', 'unsaid', ['mark-resolve-btn'], 1],
  ['the rating that follows another “yes”', 'solved', [], 1],
  ['the rating that support has asked for', 'rating', [], 0],
] as const)(
  'who leaves %s closes the issue only if they called it solved',
  async (_, begins, presses, times) => {
    const [onClose, onResolve] = [jest.fn(), jest.fn(async () => undefined)];
    renderInApp(<ResolveSheet isOpen begins={begins} onClose={onClose} onResolve={onResolve} />);
    for (const button of presses) await rider.press(button);
    act(() => void DeviceEventEmitter.emit('hardwareBackPress'));
    await pass(1000);
    expect(onClose).toHaveBeenCalledTimes(1);
    // One expected call gives `[[undefined]]`, a call without a rating; none gives an empty list.
    expect(onResolve.mock.calls).toEqual(Array(times).fill([undefined]));
  },
);
