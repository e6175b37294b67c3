/*
 * Tests the voice recorder through its buttons, with a faked audio module and a clock moved on by
 * `pass`. The cases cover a refused microphone, a recording in several parts and one that is
 * called off, and the last checks how durations are written.
 */
import { AudioModule } from '@/platform/audio/audio-module';
import { fileStore } from '@/platform/files/file-store';
import { expoAudio } from '@/testing/fake-audio';
import { freshApp } from '@/testing/fresh-app';
import { renderInApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { pass } from '@/testing/time';
import { durationText, InlineVoiceRecorder } from './InlineVoiceRecorder';

test('a refused microphone is explained, and the rider can go back to writing', async () => {
  freshApp();
  expoAudio.requestRecordingPermissionsAsync.mockResolvedValueOnce({ granted: false, canAskAgain: true });
  const onCancel = jest.fn();
  renderInApp(<InlineVoiceRecorder onCancel={onCancel} onConfirm={jest.fn()} />);
  expect(await rider.sees(/^Allow the microphone/, 2000)).toBe(true);
  await rider.press('recorder-cancel');
  expect(onCancel).toHaveBeenCalledTimes(1);
});

test('who goes on after a pause sends all that they have said', async () => {
  freshApp();
  jest.spyOn(AudioModule, 'startRecording').mockResolvedValue({ pausesBehind: true });
  const files = ['a', 'b'].map(name => ({
    uri: `file:///${name}.mp3`,
    fileName: name,
    contentType: 'audio/mpeg',
  }));
  const stop = jest.spyOn(AudioModule, 'stopRecording');
  // Each stop hands out the next file: the first pause yields 'a' and the second 'b'.
  for (const file of files) stop.mockResolvedValueOnce(file);
  const onConfirm = jest.fn();
  renderInApp(<InlineVoiceRecorder onCancel={jest.fn()} onConfirm={onConfirm} />);
  await pass(3000);
  // Pauses after three seconds; the next press goes on, and the third pauses again five seconds
  // later.
  await rider.press('recorder-toggle');
  await rider.press('recorder-toggle');
  await pass(5000);
  await rider.press('recorder-toggle');
  // 3 + 5 seconds make 8, with one second of leeway either way.
  expect(await rider.sees(/00:0[789]/, 2000)).toBe(true);
  await rider.press('recorder-confirm');
  // Both parts are handed over, in the order they were spoken.
  expect(onConfirm).toHaveBeenCalledWith(files);
});

test('a note that is called off while it is recorded leaves nothing on the phone', async () => {
  freshApp();
  jest.spyOn(AudioModule, 'startRecording').mockResolvedValue({ pausesBehind: true });
  const note = { uri: 'file:///note.mp3', fileName: 'note.mp3', contentType: 'audio/mpeg' };
  jest.spyOn(AudioModule, 'stopRecording').mockResolvedValueOnce(note);
  const remove = jest.spyOn(fileStore, 'remove').mockResolvedValue();
  renderInApp(<InlineVoiceRecorder onCancel={jest.fn()} onConfirm={jest.fn()} />);
  await pass(3000);
  await rider.press('recorder-cancel');
  await pass(100);
  // The file is removed by its name, not its uri, and exactly once.
  expect(remove.mock.calls).toEqual([['note.mp3']]);
});

// 75 seconds are 1 × 60 + 15. Minutes run on past 59, so 6000 seconds read as 100 minutes and not
// as hours.
test.each([
  [0, '00:00'],
  [75, '01:15'],
  [6000, '100:00'],
])('%d seconds read %s', (seconds, text) => {
  expect(durationText(seconds)).toBe(text);
});
