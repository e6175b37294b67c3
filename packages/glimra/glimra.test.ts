/*
 * Tests the package from the outside, through `GlimraAPI` and the media functions, with a host
 * made of plain memory. `start` connects the package to that host; each request is recorded in
 * `sent` and gets whatever `answer` gives at that moment. Timers are fake, so a test moves time on
 * with `pass` and then looks at requests, storage or state. `beforeEach` leaves a started package
 * with the person `asha` and an empty record.
 */
import { formatArg, GlimraAPI } from './glimra-api';
import { loadMedia, loadVideo } from './media/media-cache';
import { getPollResponse, isMediaLiked, likeMedia, savePollResponse, viewMedia } from './media/media-state';
import { getShownPopup } from './module/popup';
import type { GlimraHost } from './module/service';
import { extractYouTubeVideoId, isYouTubeVideoId } from './video/youtube';

/**
 * Holds JSON text, as a real store would, and outlives `start`, which is how the tests play a
 * reload.
 */
const stored = new Map<string, string>();
const files = new Set<string>();
const download = jest.fn<
  ReturnType<GlimraHost['files']['download']>,
  Parameters<GlimraHost['files']['download']>
>();
let sent: { call: string; person: string | null; body: Record<string, unknown> }[] = [];
/**
 * Read anew at each request, so a test can go offline or come back by assigning it.
 */
let answer: (call: string) => Response | Promise<Response>;
let connectionIsBack: () => void;

const json = (data: unknown) => new Response(JSON.stringify(data));
const offline = () => Promise.reject(new TypeError('Network request failed'));
/**
 * Even with 0 ms it lets waiting promises settle, so requests and their answers get through.
 */
const pass = (ms = 0) => jest.advanceTimersByTimeAsync(ms);
/**
 * The requests that change something, each with the person it was sent for. Reads are left out,
 * since they differ with each start.
 */
const acts = () =>
  sent.filter(({ call }) => !call.startsWith('GET')).map(({ call, person }) => `${person} ${call}`);

/** Starts the package anew on what is stored, as a reload does. */
function start(personId: string, url = 'https://content.test') {
  GlimraAPI.initializeGlimra(url, 'key', {
    async exchange(address, init = {}) {
      // Shortens an address to its method and the path after the version, such as `PUT
      // media/a/like`.
      const call = `${init.method ?? 'GET'} ${address.split('/api/v2/')[1]}`;
      sent.push({
        call,
        person: new Headers(init.headers).get('x-person-id'),
        body: JSON.parse(String(init.body ?? '{}')),
      });
      return answer(call);
    },
    storage: {
      // A missing key is parsed as the text `null`, which then gives way to the fallback.
      get: (key, fallback) => JSON.parse(stored.get(key) ?? 'null') ?? fallback,
      set: (key, value) => stored.set(key, JSON.stringify(value)),
      remove: key => stored.delete(key),
    },
    files: { find: async name => (files.has(name) ? { uri: `file:///${name}` } : undefined), download },
    openLink: jest.fn(),
    // Keeps the latest listener, so `connectionIsBack` reaches the package as it was last started.
    onConnected(listener) {
      connectionIsBack = listener;
      return () => {};
    },
  });
  GlimraAPI.setPersonId(personId);
}

// Storage is emptied before the start, which may read it, and `sent` after it, so that the start's
// own requests don't count in a test.
beforeEach(async () => {
  jest.useFakeTimers();
  stored.clear();
  files.clear();
  download.mockReset();
  answer = () => json({});
  start('asha');
  await pass();
  sent = [];
});

describe('the outbox', () => {
  test('keeps acts across a reload, and sends them in order when the connection is back', async () => {
    answer = offline;
    likeMedia('a');
    likeMedia('a');
    savePollResponse('poll', ['yes']);
    savePollResponse('poll', ['no']);
    await pass(1000);
    start('asha');
    await pass();
    expect([isMediaLiked('a'), getPollResponse('poll')]).toEqual([true, 'yes']);

    // The id of the first, failed attempt. The repeat has to carry the same one, though a reload
    // lies between.
    const { actId } = sent[0]?.body ?? {};
    sent = [];
    answer = () => json({});
    connectionIsBack();
    await pass(600_000);
    expect(acts()).toEqual(['asha PUT media/a/like', 'asha PUT media/poll/answer']);
    expect(sent.map(({ body }) => body)).toEqual([
      { actId },
      { actId: expect.any(String), optionIds: ['yes'] },
    ]);
  });

  // A 404 is final: the like of `a` is given up and `b` follows. After 429 or 503 `a` is sent
  // again, and `b` waits until it is through, which keeps the order.
  test.each([
    [404, ['a', 'b']],
    [429, ['a', 'a', 'b']],
    [503, ['a', 'a', 'b']],
  ])('after a %i it sends %j', async (status, ids) => {
    const answers = [new Response('', { status })];
    answer = () => answers.shift() ?? json({});
    likeMedia('a');
    likeMedia('b');
    await pass(60_000);
    expect(acts()).toEqual(ids.map(id => `asha PUT media/${id}/like`));
  });

  test('when it is full, views give way and likes do not', async () => {
    answer = offline;
    likeMedia('first');
    // One like and 300 views make 301 acts for 200 places. The like is the oldest, yet it must
    // still be first in the queue.
    for (let index = 0; index < 300; index++) viewMedia(`post-${index}`);
    const waiting = JSON.parse(stored.get('glimra_outbox') ?? '[]');
    expect([waiting.length, waiting[0].path]).toEqual([200, 'media/first/like']);
  });

  test('a waiting choice of channels counts before the service’s', async () => {
    // The service says `sms: true`, but the unsent choice says false and wins. `email` isn't a
    // boolean and `fax` is no known channel, so both drop out.
    answer = call =>
      call.startsWith('GET') ? json({ sms: true, push: true, email: 'yes', fax: true }) : offline();
    GlimraAPI.setChannelOptIns({ sms: false });
    const optIns = jest.fn();
    GlimraAPI.fetchChannelOptIns(optIns, jest.fn());
    await pass();
    expect(optIns).toHaveBeenCalledWith({ sms: false, push: true });
  });

  test('without an address nothing is sent or kept for later', async () => {
    start('asha', '');
    likeMedia('a');
    await pass(60_000);
    expect([sent, stored.has('glimra_outbox')]).toEqual([[], false]);
  });
});

describe('the next rider', () => {
  // The person changes once with a logout and once directly; neither way may leave likes, answers
  // or unsent acts to the next one.
  test.each([
    ['after a logout', () => GlimraAPI.glimraLogout()],
    ['without one', () => {}],
  ])('inherits nothing %s', async (_, leave) => {
    answer = offline;
    likeMedia('a');
    savePollResponse('poll', ['yes']);
    await pass();
    leave();
    sent = [];
    answer = call => json(call === 'GET person/media' ? { liked: ['b'] } : {});
    GlimraAPI.setPersonId('ravi');
    await pass(600_000);
    expect([isMediaLiked('a'), isMediaLiked('b'), getPollResponse('poll')]).toEqual([false, true, undefined]);
    expect(acts().filter(act => act !== 'asha PUT person/device')).toEqual([]);
  });

  test('leaves the last one’s choice of channels to be sent, and gets none of their messages', async () => {
    answer = offline;
    GlimraAPI.setChannelOptIns({ sms: false });
    await pass();
    GlimraAPI.glimraLogout();
    await pass();
    start('ravi');
    sent = [];
    answer = () => json({});
    await pass(600_000);
    // Although `ravi` is now the person, both requests still go out in the name of `asha`, whose
    // choice and device they concern.
    expect(sent).toMatchObject([
      { call: 'PUT person/channels', person: 'asha', body: { sms: false } },
      { call: 'PUT person/device', person: 'asha', body: { token: '' } },
    ]);
  });

  test('does not get an answer that was on its way to the last one', async () => {
    let arrive = (_: Response) => {};
    answer = call => (call === 'GET person/media' ? new Promise(resolve => (arrive = resolve)) : json({}));
    start('asha');
    // Has to be taken before the person changes, since the request for `ravi` puts its own
    // function into `arrive`.
    const late = arrive;
    GlimraAPI.setPersonId('ravi');
    late(json({ liked: ['a'] }));
    await pass();
    expect(isMediaLiked('a')).toBe(false);
  });
});

test('a pop-up that arrives after it was hidden stays away, and a closed one never returns', async () => {
  answer = call => (call.startsWith('GET') ? json({ popup: { id: 'p', title: 'News' } }) : offline());
  const shownAfter = async (...steps: (() => void)[]) => {
    // The steps run without a pause, so hiding comes before the answer to the request that `show`
    // made.
    for (const step of steps) step();
    await pass();
    return getShownPopup()?.popup.id;
  };
  const show = () => GlimraAPI.showInAppPopup('Home');
  expect(await shownAfter(show, GlimraAPI.hideInAppPopup)).toBeUndefined();
  expect(await shownAfter(show)).toBe('p');
  expect(await shownAfter(() => GlimraAPI.markInAppPopupViewed('p'))).toBeUndefined();
  // The service was never told that `p` was closed, as changes fail here, and it offers `p` again
  // after the reload. The package has to remember it by itself.
  expect(await shownAfter(() => start('asha'), show)).toBeUndefined();
});

describe('the media cache', () => {
  // Each of the four characters in `/../` becomes an underscore, so an id can't lead out of the
  // folder. The ending comes from the address's path, not from its query, and is `bin` where there
  // is none.
  test.each([
    ['a/../b', 'https://cdn.test/v/clip.mp4?sig=a.b', 'a____b.mp4'],
    ['a', 'https://cdn.test/v/clip', 'a.bin'],
    ['a', 'clip', 'a.bin'],
  ])('%s at %s is the file %s', async (id, url, name) => {
    files.add(name);
    expect(await loadMedia(id, url)).toBe(`file:///${name}`);
    expect(download).not.toHaveBeenCalled();
  });

  test('two callers share one download, which reports at most every 200 ms and falls back to the address', async () => {
    download.mockImplementation(async (_url, _name, onProgress) => {
      // Reports come at 100, 200, 300 and 400 ms. The first passes as 10 / 80 = 12.5 %, the third
      // as 37.5 %; the others come only 100 ms after one that passed.
      for (const written of [10, 20, 30, 40]) {
        await new Promise(resolve => setTimeout(resolve, 100));
        onProgress?.(written, 80);
      }
      throw new Error('404');
    });
    const [onProgress, onDownloading] = [jest.fn(), jest.fn()];
    const both = Promise.all([loadMedia('a', 'x.mp4'), loadVideo('a', 'x.mp4', onProgress, onDownloading)]);
    await pass(400);
    expect(await both).toEqual(['x.mp4', 'x.mp4']);
    expect(download).toHaveBeenCalledTimes(1);
    expect([onProgress.mock.calls.flat(), onDownloading.mock.calls.flat()]).toEqual([
      [12.5, 37.5],
      [true, false],
    ]);
  });
});

test.each([
  ['https://youtu.be/aB_1-c?t=42s', 'aB_1-c', true],
  ['https://www.youtube.com/watch?list=x&v=abc&start=5', 'abc', true],
  ['https://www.youtube.com/watch?t=10s&v=abc', 'abc', true],
  ['https://youtu.be/abc?t=1m30s', 'abc', true],
  ['https://www.youtube.com/live/abc?t=5', 'abc', true],
  ['https://m.youtube.com/shorts/abc#top', 'abc', true],
  ['https://videos.test/abc', 'https://videos.test/abc', false],
  ["https://youtu.be/a');alert(1);('", "a');alert(1);('", false],
  [undefined, '', false],
])('%s has the video id %s', (url, id, isPlayable) => {
  // The id is cut out first and judged separately: one with quotes or brackets is found but
  // doesn't count as playable.
  expect([extractYouTubeVideoId(url), isYouTubeVideoId(id)]).toEqual([id, isPlayable]);
});

test('arguments are written the Indian way unless told otherwise', async () => {
  answer = () => json({ Fare: '{0} for {1}, {0}' });
  GlimraAPI.downloadTranslations('ENGLISH', jest.fn());
  await pass();
  const args = [
    { type: 'CURRENCY', value: 125_000 },
    { type: 'DISTANCE', value: 2.5, distanceUnit: 'km' },
  ];
  // A placeholder is filled once, so the second `{0}` stays as it is. Digits are grouped as
  // 1,25,000, not 125,000.
  expect(GlimraAPI.getTranslation('ENGLISH', 'Fare', args)).toBe('₹1,25,000 for 2.5 km, {0}');
  expect(formatArg({ type: 'CURRENCY_SYMBOL' }, { currencyCode: 'EUR' })).toBe('€');
  expect([formatArg(true), formatArg({ type: 'DATE' })]).toEqual(['', '']);
});
