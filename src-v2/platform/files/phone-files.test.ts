/*
 * Runs the phone's picture store, form part and disk upload against a fake file system. The tests
 * follow the content and the caller's names through each of them, and check what remains on the
 * disk afterwards. The fakes echo their input, so that the expectations can read it back.
 */
import { Directory, File, Paths } from 'expo-file-system';
import { formPartOf } from './form-part';
import { pictureStoreIn } from './picture-store';
import { removeOutgoing, sendFromDisk } from './send-from-disk';

jest.mock('expo-file-system', () => require('@/testing/fake-files').expoFiles);

test('a downloaded picture is there, with its time, when the answer comes, also in place of an older one', async () => {
  const store = pictureStoreIn('pictures');
  const before = Date.now();
  // The second round downloads to the name that the first one filled, so it covers replacement. A
  // leftover part file or a duplicate would make the list longer than one picture.
  for (const address of ['https://a.example/old', 'https://a.example/new']) {
    const picture = await store.download(address, 'car.webp');
    expect(picture.savedAt).toBeGreaterThanOrEqual(before);
    expect(await store.list()).toEqual([picture]);
    // The fake download writes the address itself as the content, which tells the new picture from
    // the old one.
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
  // The name comes from the caller and not from "recording-1.m4a" on the disk; the size is the six
  // bytes of "speech".
  expect(part).toMatchObject({ name: 'safety-recording.mp3', type: 'audio/mpeg', size: 6 });
  expect(new TextDecoder().decode(await (part as unknown as File).bytes())).toBe('speech');
  expect(await formPartOf({ ...given, uri: 'file:///gone.m4a' })).toBeUndefined();
});

test('a large file goes out from the disk under the name that its caller gives, and no copy of it stays', async () => {
  const file = new File('file:///cache/Picker/4711.mp4');
  file.write(new TextEncoder().encode('film'));
  const sent = await sendFromDisk?.({
    url: 'https://a.example/upload',
    file: { uri: file.uri, fileName: 'Journey.mp4', contentType: 'video/mp4' },
    part: 'file',
    fields: { fileType: 'Video' },
    headers: { token: 't' },
    signal: new AbortController().signal,
  });
  // The fake upload answers with a description of what it was given. "Journey.mp4" in place of
  // "4711.mp4" shows that the renamed copy went out.
  expect(JSON.parse(sent?.body ?? '')).toEqual({
    url: 'https://a.example/upload',
    name: 'Journey.mp4',
    size: 4,
    isCalledOff: false,
    uploadType: 1,
    fieldName: 'file',
    mimeType: 'video/mp4',
    parameters: { fileType: 'Video' },
    headers: { token: 't' },
  });
  expect(new Directory(Paths.cache).list().map(({ name }) => name)).not.toContain('Journey.mp4');
});

test('the copy of an upload that was broken off when the app was closed goes later', () => {
  // The same layout as `sendFromDisk` uses: a folder for each upload inside "outgoing". Removing
  // the outer folder takes the copy along, whatever its id is.
  const copy = new File(Paths.cache, 'outgoing', 'some-id', 'Journey.mp4');
  copy.write('film');
  removeOutgoing();
  expect(copy.exists).toBe(false);
});
