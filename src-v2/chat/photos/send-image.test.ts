/*
 * Runs `sendImage` against a fake backend and a stubbed picker, from the choice of a photo to the
 * stored message. The setup before each test makes everything succeed with a photo right at the
 * size limit. The first test checks that outcome, and each row of the table then breaks one step
 * and expects no message, and a toast unless the rider backed out.
 */
import { persistor } from '@/app/store/store';
import { formPartOf } from '@/platform/files/form-part';
import { cameraPermission } from '@/platform/permissions/media-permissions';
import { photoPicker } from '@/platform/photos/photo-picker';
import { backend, noNetwork, refusal } from '@/testing/backend';
import { riderId, signedInRider, turn } from '@/testing/fresh-app';
import { pass, settled } from '@/testing/time';
import { toasts } from '@/testing/toasts';
import { startChat } from '../start-chat';
import { sendImage } from './send-image';

jest.mock('@/platform/files/form-part');

/**
 * 10 × 1024 × 1024 bytes, the largest size that the upload still takes.
 */
const TEN_MB = 10_485_760;
const UPLOAD = 'POST /files/upload';
const pick = jest.spyOn(photoPicker, 'pick');

/**
 * The blob really holds four bytes. Its own `size` property hides the real one, so a test can
 * claim any size without filling memory.
 */
function photoHas(size: number) {
  const part = Object.defineProperty(new Blob(['jpeg']), 'size', { value: size });
  jest.mocked(formPartOf).mockResolvedValue(part);
}

async function send(source: 'camera' | 'gallery') {
  await settled(sendImage(startChat({ kind: 'contact', subjectId: 'ride', partnerId: 'mother' }), source));
  await pass(1000);
}

beforeEach(async () => {
  await signedInRider();
  pick.mockResolvedValue({ uri: 'file:///gate.jpg', fileName: 'gate.jpg', contentType: 'image/jpeg' });
  photoHas(TEN_MB);
  backend.answer(UPLOAD, { filePath: 'a b/1' });
  // Denied at the check but granted on request, so the camera path has to ask before it can go on.
  jest.spyOn(cameraPermission, 'check').mockResolvedValue('denied');
  jest.spyOn(cameraPermission, 'request').mockResolvedValue('granted');
});
afterEach(persistor.purge);

test('a photo of exactly 10 MB is uploaded and sent, and pushes nobody', async () => {
  await send('camera');
  expect(backend.sent(UPLOAD)[0]?.headers.get('token')).toBe(riderId());
  // The answer holds only a `filePath`, so the file id falls back to it and the URL is built from
  // it, with the space as %20 and the slash as %2F.
  expect(turn('chatMessages')).toMatchObject([
    {
      message: '📷 Photo',
      messageType: 'Image',
      fileId: 'a b/1',
      mediaUrl: 'https://backend.test/files/media?filePath=a%20b%2F1',
    },
  ]);
  expect(backend.calls('POST /triggerFCM/message')).toEqual([]);
});

// `arrange` runs after the common setup, so it replaces just one of the working answers.
test.each<[string, () => unknown, string[]]>([
  ['the rider backs out', () => pick.mockResolvedValue(undefined), []],
  [
    'the camera is refused',
    () => jest.spyOn(cameraPermission, 'request').mockResolvedValue('blocked'),
    ['PermissionToAccessCameraIsRequired'],
  ],
  ['the camera fails', () => pick.mockRejectedValue(new Error('busy')), ['FailedToLaunchCamera']],
  ['it is a byte too large', () => photoHas(TEN_MB + 1), ['FailedToUploadImage']],
  ['it is gone', () => jest.mocked(formPartOf).mockResolvedValue(undefined), ['FailedToUploadImage']],
  ['the upload is refused', () => backend.answer(UPLOAD, refusal(500)), ['FailedToUploadImage']],
  ['there is no network', () => backend.answer(UPLOAD, noNetwork), ['FailedToUploadImage']],
  ['the answer has no path', () => backend.answer(UPLOAD, { fileId: '1' }), ['FailedToUploadImage']],
])('nothing is sent when %s', async (_, arrange, told) => {
  arrange();
  await send('camera');
  expect(toasts()).toEqual(told);
  expect(turn('chatMessages')).toEqual([]);
});
