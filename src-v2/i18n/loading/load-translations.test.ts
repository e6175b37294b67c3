/*
 * Runs the loading of translations against a file store kept in memory and a content service whose
 * answers each test gives by hand. A test chooses a language, lets its file be read, answers or
 * fails the question that follows, and compares the texts shown, the files written or the
 * validators. Held texts are module state that outlasts a test, so a common setup returns to
 * English first.
 */
import { replaceExchange } from '@/app/http/exchange';
import { store } from '@/app/store/store';
import { fileStore } from '@/platform/files/file-store';
import { startGlimra } from '@/shell/start/start-glimra';
import { getTranslationString } from '../translate';
import { initTranslation } from './load-translations';

const files = new Map<string, string>();
// `jest.mock` is hoisted above the constants, so the factory makes bare mock functions and
// `beforeEach` ties them to the map.
jest.mock('@/platform/files/file-store', () => ({ fileStore: { read: jest.fn(), write: jest.fn() } }));
// Without a URL, `refresh` returns before it asks anything.
jest.mock('@/platform/settings/build-settings', () => ({ buildSetting: () => 'https://texts.test' }));

interface Question {
  language: string;
  request: Request;
  answer(texts: unknown, headers?: HeadersInit): Promise<void>;
  fail(status?: number): Promise<void>;
}
const questions: Question[] = [];
/**
 * `setImmediate` fires after the promise callbacks already queued, so a mocked file read and the
 * steps that follow it are done by then.
 */
const settle = () => new Promise<void>(resolve => setImmediate(resolve));
/** Chooses a language and lets its file be read; the content service answers when the test lets it. */
function choose(language: string) {
  void initTranslation(language);
  return settle();
}

/** The question that the content service got last. */
function question(): Question {
  const last = questions.at(-1);
  if (!last) throw new Error('The content service was not asked');
  return last;
}
const shown = () => [store.getState().glimra.currentLanguage, getTranslationString('Cancel')];
const fileOf = (language: string) => JSON.parse(files.get(`translations/${language}.json`) ?? 'null');

beforeEach(async () => {
  jest.spyOn(console, 'warn').mockImplementation();
  jest.spyOn(console, 'error').mockImplementation();
  startGlimra();
  files.clear();
  jest.mocked(fileStore.read).mockImplementation(async path => files.get(path));
  jest.mocked(fileStore.write).mockImplementation(async (path, text) => void files.set(path, String(text)));
  replaceExchange(
    request =>
      new Promise((resolve, reject) => {
        questions.push({
          language: request.url.split('/').at(-1) ?? '',
          request,
          answer(texts, headers) {
            resolve(new Response(JSON.stringify(texts), { headers }));
            return settle();
          },
          fail(status) {
            if (status) resolve(new Response(null, { status }));
            else reject(new TypeError('Network request failed'));
            return settle();
          },
        });
      }),
  );
  // English shows without an answer, and its open question is dropped so that each test counts
  // from zero.
  await choose('ENGLISH');
  questions.length = 0;
});

test('the language asked for last wins, whichever answer comes last', async () => {
  await choose('HINDI');
  const hindi = question();
  // Both spellings become TAMIL, so the second call shares the load in flight and only one
  // question is asked.
  void initTranslation('tamil');
  await choose('TAMIL');
  expect(questions.map(({ language }) => language)).toEqual(['hindi', 'tamil']);
  await question().answer({ Cancel: 'ரத்து' });
  // HINDI is no longer the requested language, so its answer is dropped before it is shown or
  // written.
  await hindi.answer({ Cancel: 'रद्द' });
  expect(shown()).toEqual(['TAMIL', 'ரத்து']);
  expect([...files.keys()]).toEqual(['translations/TAMIL.json']);

  await initTranslation('TAMIL');
  expect(questions).toHaveLength(2);
});

test('kept texts show at once, and only news of them are asked for', async () => {
  await choose('HINDI');
  expect(question().request.headers.has('If-None-Match')).toBe(false);
  await question().answer({ Cancel: 'रद्द', Done: 'हो गया' }, { etag: '"1"', 'last-modified': 'Monday' });

  // Leaving HINDI is needed, as choosing the language already in use returns at once.
  await choose('ENGLISH');
  await choose('HINDI');
  expect(shown()).toEqual(['HINDI', 'रद्द']);
  await settle();
  const { headers } = question().request;
  expect([headers.get('If-None-Match'), headers.get('If-Modified-Since')]).toEqual(['"1"', 'Monday']);
  // An incremental answer is laid over the held texts, so Done survives.
  await question().answer({ Cancel: 'रद्द करें' }, { etag: '"2"', 'x-sync-mode': 'incremental' });
  expect(fileOf('HINDI')).toEqual({ Cancel: 'रद्द करें', Done: 'हो गया' });

  await choose('ENGLISH');
  await choose('HINDI');
  expect(question().request.headers.get('If-None-Match')).toBe('"2"');
  // Without the sync header the answer replaces all held texts, so Done falls back to English.
  await question().answer({ Cancel: 'रद्द' });
  expect([shown(), getTranslationString('Done')]).toEqual([['HINDI', 'रद्द'], 'Done']);
});

test('texts that could not be kept are asked for in full the next time', async () => {
  jest.mocked(fileStore.write).mockRejectedValueOnce(new Error('The disk is full'));
  await choose('HINDI');
  await question().answer({ Cancel: 'रद्द' }, { etag: '"1"' });
  expect(shown()).toEqual(['HINDI', 'रद्द']);
  // `load` cleared the validators before asking, and the failed write keeps "1" from being stored.
  expect(store.getState().glimra.eTagByLanguage.HINDI).toBe('');
});

// None of these yields a text under a key, so the file is passed over and the service is asked in
// full.
test.each(['{"Cancel": "रद्', '[]', '{}', 'null', '{"Cancel": 7}'])(
  'a file with %s counts as none',
  async file => {
    files.set('translations/HINDI.json', file);
    await choose('HINDI');
    await question().answer({ Cancel: 'रद्द', Done: { not: 'a text' } });
    expect([shown(), getTranslationString('Done')]).toEqual([['HINDI', 'रद्द'], 'Done']);
    expect(fileOf('HINDI')).toEqual({ Cancel: 'रद्द' });
  },
);

// Here undefined makes the request itself fail, while a number is the status of an answer.
test.each([undefined, 304, 500])(
  'a language that can’t be had (%s) leaves the last one in use',
  async status => {
    await choose('HINDI');
    await question().answer({ Cancel: 'रद्द' });
    // The promise is kept so that the test can await it: it resolves on failure too, as `refresh`
    // catches the error.
    const loading = initTranslation('DUTCH');
    await settle();
    await question().fail(status);
    await loading;
    expect([shown(), fileOf('DUTCH')]).toEqual([['HINDI', 'रद्द'], null]);

    await choose('ENGLISH');
    await question().fail();
    expect(shown()).toEqual(['ENGLISH', 'Cancel']);
  },
);
