/*
 * Renders posts through GlimraMediaItem with the audio, video and YouTube packages replaced, and
 * checks what a person would notice: labels, texts and which clip was stopped. Each audio player
 * the code creates goes into a shared list, so a test can send it a status by hand or count its
 * calls. Before each test that list is emptied and the API is set up again under fake timers, so
 * no timeout fires by itself. The last test calls the queue and number helpers directly, without
 * rendering.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { GlimraAPI } from '../glimra-api';
import type { MediaItem } from '../media/media-item';
import { reelQueue } from '../video/VerticalPlayer';
import { parseMediaNumber } from '../video/VideoCard';
import { GlimraMediaItem } from './GlimraMediaItem';

/**
 * Players in the order of their creation. Jest lifts `jest.mock` above the imports and lets its
 * factory use an outer variable like this one only if the name begins with `mock`.
 */
const mockPlayers: { play: jest.Mock; pause: jest.Mock; remove: jest.Mock; report(status: object): void }[] =
  [];
jest.mock('expo-audio', () => ({
  createAudioPlayer() {
    const player = {
      isLoaded: true,
      play: jest.fn(),
      pause: jest.fn(),
      remove: jest.fn(),
      report: (_: object) => {},
      addListener(_: string, listener: (status: object) => void) {
        player.report = listener;
        return { remove() {} };
      },
    };
    mockPlayers.push(player);
    return player;
  },
}));
jest.mock('expo-video', () => ({}));
jest.mock('react-native-youtube-iframe', () => () => null);

/** Every text of a post goes through the lent font, so this counts the texts that are drawn. */
const fontFor = jest.fn(() => ({}));
const item = (id: string, media_type: string, content: MediaItem['content'] = {}): MediaItem => ({
  id,
  media_type,
  tag: ['ALL'],
  content,
});
/**
 * Renders the items and returns a function that renders again with those that are left. A key
 * joins the id with the title, or with the place if there is no title. So one item can stand
 * twice, and a titled clip keeps its key, and with it its player, when the post before it goes
 * away.
 */
async function show(...items: MediaItem[]) {
  const posts = (shown: MediaItem[]) => (
    <>
      {shown.map((each, place) => (
        <GlimraMediaItem key={`${each.id}-${each.content.title ?? place}`} item={each} />
      ))}
    </>
  );
  render(posts(items));
  await act(async () => {});
  return (...left: MediaItem[]) => screen.rerender(posts(left));
}
const press = (id: string, index = 0) => fireEvent.press(screen.getAllByTestId(id)[index] ?? screen.root);
const labels = (id: string) => screen.getAllByTestId(id).map(button => button.props.accessibilityLabel);

beforeEach(() => {
  jest.useFakeTimers();
  mockPlayers.length = 0;
  GlimraAPI.initializeGlimra('', '', {
    exchange: jest.fn(),
    storage: { get: (_, fallback) => fallback, set() {}, remove() {} },
    files: { find: async name => ({ uri: `file:///${name}` }), download: jest.fn() },
    openLink() {},
    onConnected: () => () => {},
    fontFor,
  });
  GlimraAPI.setPersonId('asha');
});

test('a like shows on every post of the item, and draws none of their texts again', async () => {
  const [liked, other] = [item('a', 'Text', { text: 'One' }), item('b', 'Text', { text: 'Two' })];
  await show(liked, other, liked, item('c', 'text', { text: 'Unknown kind' }));
  // Forgets the calls of the first drawing, so that only texts drawn because of the press are
  // counted.
  fontFor.mockClear();
  press('media-like');
  // Three labels for four items: the kind 'text' in lower case isn't 'Text', and its item brings
  // no like button.
  expect(labels('media-like')).toEqual(['Liked', 'Like', 'Liked']);
  expect(fontFor).not.toHaveBeenCalled();
});

test.each([
  ['a quiz reveals its answer', true, 1],
  ['a poll does not', false, 0],
])('the first press closes the options: %s', async (_, isCorrect, revealed) => {
  const options = [
    { id: '1', text: 'Bus', isCorrect },
    { id: '2', text: 'Metro', isCorrect: false },
  ];
  await show(item('poll', 'Poll', { question: 'Which?', options }));
  press('poll-option-select', 1);
  press('poll-option-select', 0);
  expect(screen.getAllByTestId('poll-option-select')[1]).toHaveTextContent('MetroYou selected this');
  expect(screen.getAllByText('You selected this')).toHaveLength(1);
  expect(screen.queryAllByText('Correct answer')).toHaveLength(revealed);
});

describe('clips', () => {
  const first = item('a', 'Audio', { title: 'First', url: 'a.mp3' });
  const second = item('b', 'Audio', { title: 'Second', url: 'b.mp3' });

  test('one plays at a time, and a post that goes away stops only its own', async () => {
    const keep = await show(first, second);
    press('play-pause-audio', 0);
    press('play-pause-audio', 1);
    expect(labels('play-pause-audio')).toEqual(['Play', 'Pause']);
    keep(second);
    expect(mockPlayers.map(({ remove }) => remove.mock.calls.length)).toEqual([1, 0]);
    expect(mockPlayers[1]?.pause).not.toHaveBeenCalled();
  });

  test.each([
    [{ currentTime: 61.25, duration: 61.25 }, '01:01:25'],
    [{ error: 'No such file' }, 'This can’t be played right now.'],
  ])('%j stops the clip, and the next press starts it anew', async (status, text) => {
    await show(first);
    press('play-pause-audio');
    // With 61.25 of 61.25 seconds the clip is at its end though `didJustFinish` isn't sent. The
    // position reads 01:01:25: one minute, one second, 25 hundredths.
    act(() => mockPlayers[0]?.report(status));
    expect([labels('play-pause-audio'), !!screen.queryByText(text)]).toEqual([['Play'], true]);
    press('play-pause-audio');
    expect(mockPlayers[1]?.play).toHaveBeenCalledTimes(1);
  });
});

test('the pager starts at the pressed video and goes round', () => {
  const videos = [...'abcde'].map(id => item(id, 'VerticalVideo'));
  const order = (list?: MediaItem[]) =>
    reelQueue(item('c', 'VerticalVideo'), list)
      .map(({ id }) => id)
      .join('');
  // In the first list 'c' is at index 2, so c, d and e come before a and b. The last list lacks
  // 'c' and keeps its own order.
  expect([order(videos), order([]), order(videos.slice(0, 2))]).toEqual(['cdeab', 'c', 'ab']);
  expect([999, 1500, 2_500_000].map(parseMediaNumber)).toEqual(['999', '1.5K', '2.5M']);
});
