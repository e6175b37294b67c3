/*
 * Tests the pure steps between what a server or the configuration sends and the card on home:
 * cleaning a promotion, checking its time windows, splitting a code line and choosing among
 * sources. None of it needs the store or a rendered screen, so each table row is plain input and
 * expected output.
 */
import { type CardSource, chooseAdvertisement, needsLiveReward } from './choose-advertisement';
import { decodeLiveRewardCardResp } from './live-reward-endpoint';
import {
  fromLiveRewardCard,
  fromRemoteAdvertisement,
  type HomePromoCard,
  toPromoCard,
  toPromoCodeLine,
} from './promo-card';

// An unusable address counts as no address. The third row therefore yields no card: "confetti" is
// dropped, and a subtitle alone isn't enough to keep one.
describe('a promotion’s card', () => {
  it.each([
    [
      'keeps a web picture, trimmed',
      { imageUrl: ' https://a.example/b.png ' },
      { imageUrl: 'https://a.example/b.png', title: '' },
    ],
    [
      'drops an animation that is a bare name',
      { lottieUrl: 'confetti', title: 'Hi' },
      { lottieUrl: undefined, title: 'Hi' },
    ],
    [
      'isn’t there without title, picture and animation',
      { lottieUrl: 'confetti', subtitle: 'Hi' },
      undefined,
    ],
    ['isn’t there without a promotion', undefined, undefined],
  ])('%s', (_, card, shown) => {
    // toMatchObject compares just the fields named in the row, so the empty defaults for the
    // others needn't be listed.
    const made = toPromoCard(card);
    if (shown) expect(made).toMatchObject(shown);
    else expect(made).toBeUndefined();
  });

  it('is none for a reward without a title', () => {
    const answer = decodeLiveRewardCardResp({ card: { image: 'https://a.example/b.png' } });
    // If decoding failed, this would be false rather than undefined and the test would fail. So it
    // also requires that an incomplete card leaves the answer as a whole valid.
    expect(answer.ok && fromLiveRewardCard(answer.value.card)).toBeUndefined();
  });

  // A fixed time passed in as an argument, so the windows below don't depend on the clock of the
  // machine.
  const now = Date.parse('2026-08-01T10:00:00Z');
  // No activeWindows at all means no limit in time, while an empty list means no window is ever
  // open. In the last row one open window of the two is enough, and a start equal to `now` is the
  // boundary.
  it.each([
    [{ enabled: false }, false],
    [{ enabled: true }, true],
    [{ enabled: true, activeWindows: [] }, false],
    [{ enabled: true, activeWindows: [{ end: '2026-07-31T10:00:00Z' }] }, false],
    [{ enabled: true, activeWindows: [{ start: 'soon' }, { start: '2026-08-01T10:00:00Z' }] }, true],
  ])('of the advertisement %j shows: %s', (advertisement, isShown) => {
    expect(!!fromRemoteAdvertisement({ ...advertisement, title: 'Hi' }, now)).toBe(isShown);
  });
});

// The code is the last word after a colon. In "From 9:30: NIGHT-20" the match can't stop at "9:",
// because "30: NIGHT-20" isn't a single word, so the label runs on to the second colon. "CITY 20"
// fails for its space, and ": CITY20" because its label would be a bare colon.
it.each([
  ['Use code: CITY20', { label: 'Use code:', code: 'CITY20' }],
  ['  From 9:30: NIGHT-20 ', { label: 'From 9:30:', code: 'NIGHT-20' }],
  ['Use code: CITY 20', undefined],
  ['CITY20', undefined],
  [': CITY20', undefined],
])('reads the code in “%s”', (line, parts) => {
  expect(toPromoCodeLine(line)).toEqual(parts);
});

const card = (title: string) => ({ title }) as HomePromoCard;
// Columns are the order, the cards that exist, whether the live reward is asked for, and the card
// shown. In the fourth row it is asked for although offers win, since it ranks first and its
// absence isn't known beforehand. In the fifth it exists but isn't in the order, so the remote
// card shows.
it.each<[CardSource[], string[], boolean, string | undefined]>([
  [['offers', 'liveRewards'], ['offers', 'liveRewards'], false, 'offers'],
  [['offers', 'liveRewards'], ['liveRewards', 'remote'], true, 'liveRewards'],
  [['liveRewards', 'offers'], ['offers', 'liveRewards'], true, 'liveRewards'],
  [['liveRewards', 'offers'], ['offers'], true, 'offers'],
  [['offers'], ['liveRewards', 'remote'], false, 'remote'],
  [['offers'], [], false, undefined],
])('in the order %j, of %j, asks for the live reward: %s, and shows %s', (order, there, asks, shown) => {
  // Each card carries its source's name as title, so the title tells which source won.
  const cards = Object.fromEntries(there.map(name => [name, card(name)]));
  expect([
    needsLiveReward(order, there.includes('offers')),
    chooseAdvertisement(order, cards)?.title,
  ]).toEqual([asks, shown]);
});
