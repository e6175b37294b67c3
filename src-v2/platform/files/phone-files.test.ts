import { File } from 'expo-file-system';
import { formPartOf } from './form-part';
import { pictureStoreIn } from './picture-store';

jest.mock('expo-file-system', () => require('@/testing/fake-files').expoFiles);

test('a downloaded picture is there, with its time, when the answer comes, also in place of an older one', async () => {
  const store = pictureStoreIn('pictures');
  const before = Date.now();
  for (const address of ['https://a.example/old', 'https://a.example/new']) {
    const picture = await store.download(address, 'car.webp');
    expect(picture.savedAt).toBeGreaterThanOrEqual(before);
    expect(await store.list()).toEqual([picture]);
    expect(new TextDecoder().decode(await new File(picture.uri).bytes())).toBe(address);
  }
});

test('a form sends a recording under the name and type that its caller gives', async () => {
  const file = new File('file:///cache/Audio/recording-1.m4a');
  file.write(new TextEncoder().encode('speech'));
  const given = { uri: file.uri, fileName: 'safety-recording.mp3', contentType: 'audio/mpeg' };
  const part = await formPartOf(given);
  // What Expo's form reads of whatever isn't a real Blob.
  expect(part).not.toBeInstanceOf(Blob);
  expect(part).toMatchObject({ name: 'safety-recording.mp3', type: 'audio/mpeg', size: 6 });
  expect(new TextDecoder().decode(await (part as unknown as File).bytes())).toBe('speech');
  expect(await formPartOf({ ...given, uri: 'file:///gone.m4a' })).toBeUndefined();
});
