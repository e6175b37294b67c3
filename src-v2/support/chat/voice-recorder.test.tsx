import { expoAudio } from '@/testing/fake-audio';
import { freshApp } from '@/testing/fresh-app';
import { renderInApp } from '@/testing/render';
import { rider } from '@/testing/rider';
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

test.each([
  [0, '00:00'],
  [75, '01:15'],
  [6000, '100:00'],
])('%d seconds read %s', (seconds, text) => {
  expect(durationText(seconds)).toBe(text);
});
