/*
 * Renders the video player over a mocked `expo-video` and checks the fallback picture, the
 * reported errors and the mute button. The mock keeps one player per address in a shared record,
 * so a test can fetch the player by its address and call the listener that was registered on it.
 * The record isn't emptied between tests, which is why each screen here gets an address of its
 * own.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { useState } from 'react';
import { Text } from '../text/Text';
import { VideoPlayer } from './VideoPlayer';

type Listener = (event: object) => void;
interface MockPlayer {
  listeners: Record<string, Listener>;
}
/**
 * Jest lifts `jest.mock` above the imports and lets its factory use an outer variable only if the
 * name begins with "mock".
 */
const mockPlayers: Record<string, MockPlayer> = {};
jest.mock('expo-video', () => ({
  VideoView: () => null,
  useVideoPlayer({ uri }: { uri: string }) {
    mockPlayers[uri] ??= {
      listeners: {},
      duration: Number.NaN,
      addListener(name: string, listener: Listener) {
        this.listeners[name] = listener;
        return { remove: () => undefined };
      },
      play: jest.fn(),
      pause: jest.fn(),
    } as MockPlayer;
    return mockPlayers[uri];
  },
}));

const onError = jest.fn();
const STILL = 'A still picture';
function Screen({ uri }: { uri: string }) {
  const [isMuted, setIsMuted] = useState(true);
  return (
    <VideoPlayer
      source={{ uri }}
      muted={isMuted}
      showMuteControl
      handleMuteToggle={() => setIsMuted(!isMuted)}
      fallbackElement={<Text textWithoutTranslation={STILL} />}
      onError={onError}
    />
  );
}
const isStill = () => screen.queryByText(STILL) !== null;
beforeEach(() => {
  jest.useFakeTimers();
  jest.spyOn(console, 'error').mockReturnValue();
});
afterEach(() => jest.useRealTimers());

test('a video that fails, or of which nothing comes, gives way to a picture until there is another', () => {
  const { rerender } = render(<Screen uri="a" />);
  expect(isStill()).toBe(false);
  act(() => mockPlayers.a?.listeners.statusChange?.({ status: 'error', error: { message: 'gone' } }));
  expect([isStill(), onError.mock.calls]).toEqual([true, [['gone']]]);

  rerender(<Screen uri="b" />);
  expect(isStill()).toBe(false);
  // No status ever comes for "b", so waiting alone has to bring the picture and the second error.
  act(() => jest.advanceTimersByTime(20_000));
  expect([isStill(), onError.mock.calls.length]).toEqual([true, 2]);
});

test('the sound is turned on and off', () => {
  render(<Screen uri="c" />);
  fireEvent.press(screen.getByRole('button', { name: 'Turn the sound on' }));
  expect(screen.getByRole('button', { name: 'Turn the sound off' })).toBeTruthy();
});
