/*
 * Runs the recorder and player hooks in a fresh app and checks how they behave as time passes.
 * Spies on the audio module and the file store answer for the microphone and the files, and
 * `finish` on a fake sound ends it as if it had played out. Tests of the recorder begin by
 * awaiting `recorder()`, which resets the spies and mounts the hook.
 */
import { act } from '@testing-library/react-native/pure';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch } from '@/app/store/store';
import { AudioModule } from '@/platform/audio/audio-module';
import { fileStore } from '@/platform/files/file-store';
import { expoAudio, playingSounds } from '@/testing/fake-audio';
import { freshApp } from '@/testing/fresh-app';
import { renderHookInApp } from '@/testing/render';
import { pass } from '@/testing/time';
import { useAudioRecorder } from './use-audio-recorder';
import { useAudioPlayer } from './use-sound';

const file = { uri: 'file:///note.mp3', fileName: 'note.mp3', contentType: 'audio/mpeg' };
const start = jest.spyOn(AudioModule, 'startRecording');
const stop = jest.spyOn(AudioModule, 'stopRecording');
const remove = jest.spyOn(fileStore, 'remove');

beforeEach(freshApp);

async function recorder() {
  start.mockReset().mockResolvedValue({ pausesBehind: true });
  stop.mockReset().mockResolvedValue(file);
  remove.mockResolvedValue();
  const rendered = renderHookInApp(() => useAudioRecorder('note', { timeLimit: 15 }));
  // The hook deletes a leftover file as it mounts. This lets that finish, and the clearing below
  // keeps it out of the deletions a test counts.
  await pass(0);
  remove.mockClear();
  return rendered;
}

test('a recording stops at its limit, plays to its end, and is deleted by a reset', async () => {
  const { result } = await recorder();
  act(() => {
    result.current.startRecording();
    // The second press comes while the first is still being handled and must be dropped, hence the
    // single start expected below.
    result.current.startRecording();
  });
  await pass(0);
  // Ticks come every 250 ms, so the last one before this point is at 14.75 seconds and shows 14.
  // The tick at 15 reaches the limit and stops the recording.
  await pass(14_900);
  expect(result.current).toMatchObject({ audioState: 'recording', time: 14 });
  await pass(2000);
  expect(result.current).toMatchObject({ audioState: 'recorded', time: 15, file });
  expect([start.mock.calls.length, stop.mock.calls.length]).toEqual([1, 1]);

  await act(async () => result.current.playRecording());
  expect(result.current).toMatchObject({ audioState: 'playing', time: 0 });
  act(() => playingSounds()[0]?.finish());
  expect(result.current.audioState).toBe('recorded');

  // Resetting during playback must also close the sound, since the file it plays is deleted.
  await act(async () => result.current.playRecording());
  await act(async () => result.current.resetRecording());
  expect([result.current.audioState, playingSounds(), remove.mock.calls]).toEqual([
    'idle',
    [],
    [['note.mp3']],
  ]);
});

// The microphone takes 500 ms to open here: at 0 the screen closes while it is still opening, at
// 1000 while it is recording.
test.each([0, 1000])('leaving %d ms after the press frees the microphone and leaves no file', async ms => {
  const { result, unmount } = await recorder();
  start.mockImplementation(() => new Promise(resolve => setTimeout(resolve, 500, { pausesBehind: true })));
  act(() => result.current.startRecording());
  await pass(ms);
  unmount();
  await pass(1000);
  expect(stop).toHaveBeenCalledTimes(1);
  // The last removal counts, not the first: in the 0 ms case one already runs on unmounting,
  // before there is a recording to stop.
  expect(remove.mock.invocationCallOrder.at(-1)).toBeGreaterThan(stop.mock.invocationCallOrder[0] ?? 0);
});

test('a phone that is put away ends the recording, which doesn’t go on when it is taken up again', async () => {
  const { result } = await recorder();
  act(() => result.current.startRecording());
  await pass(3000);
  await act(async () => void dispatch(sessionActions.setAppState('background')));
  await pass(100);
  expect(result.current).toMatchObject({ audioState: 'recorded', file });
  await act(async () => void dispatch(sessionActions.setAppState('active')));
  expect([start.mock.calls.length, stop.mock.calls.length]).toEqual([1, 1]);
});

test('a refused microphone records nothing and says so', async () => {
  const { result } = await recorder();
  expoAudio.requestRecordingPermissionsAsync.mockResolvedValueOnce({ granted: false, canAskAgain: true });
  act(() => result.current.startRecording());
  await pass(100);
  expect(result.current).toMatchObject({ audioState: 'idle', hasNoMicrophone: true });
  // Permission is asked for before the audio module is touched, so a refusal never gets as far as
  // starting.
  expect(start).not.toHaveBeenCalled();
});

test('several recordings sound one after the other, go on after a pause, and then begin anew', async () => {
  const { result } = renderHookInApp(() => useAudioPlayer('file:///one.mp3', 'file:///two.mp3'));
  const heard = () => playingSounds().map(({ source }) => source);
  const finish = () => act(() => playingSounds()[0]?.finish());
  await act(async () => result.current.toggle());
  expect(heard()).toEqual(['file:///one.mp3']);
  finish();
  expect([heard(), result.current.isPlaying]).toEqual([['file:///two.mp3'], true]);
  // A pause keeps the second sound open, so the next toggle resumes it. Once the last sound has
  // finished none is open, and a toggle begins with the first.
  await act(async () => result.current.toggle());
  expect([heard(), result.current.isPlaying]).toEqual([[], false]);
  await act(async () => result.current.toggle());
  expect(heard()).toEqual(['file:///two.mp3']);
  finish();
  expect(result.current.isPlaying).toBe(false);
  await act(async () => result.current.toggle());
  expect(heard()).toEqual(['file:///one.mp3']);
});
