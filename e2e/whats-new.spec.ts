/*
 * Reads through the news feed as a rider would, then tests how many posts are drawn at once and
 * when the pop-up may appear. The feed draws only the posts near the viewport, so the helpers
 * scroll until a post exists, and the long test visits posts from top to bottom. What the server
 * was told is read back through contentReceived. The pop-up tests ask for it again through the
 * developer tools and check where it is held back.
 */
import { expect, type Page } from '@playwright/test';
import { test } from './kit/kept-page';
import { picture } from './kit/picture';
import { riderAt } from './kit/rider-at';
import { startStory } from './kit/story';
import { turn } from './kit/turn';
import { markSafe, sees } from './safety-steps';

const post = (page: Page, id: string) => page.getByTestId(`post-${id}`);
const playingVideos = (page: Page) =>
  page.evaluate(() => [...document.querySelectorAll('video')].filter(video => !video.paused).length);

/** The list draws only what is near, so a post has to be scrolled to before it exists. */
async function scrollTo(page: Page, id: string) {
  // Wheel events go to whatever lies under the pointer, so it is first placed over the list.
  await page.mouse.move(160, 400);
  await expect(async () => {
    // The wheel only turns downwards, so a post above the drawn part would not be found. The short
    // timeout below gives up quickly when the list redraws the post, and the next attempt starts
    // 100 milliseconds later.
    if ((await post(page, id).count()) === 0) await page.mouse.wheel(0, 400);
    await post(page, id).scrollIntoViewIfNeeded({ timeout: 200 });
  }).toPass({ intervals: [100] });
}

async function openFromProfile(page: Page) {
  await page.getByRole('tab', { name: 'Profile' }).click();
  await page.getByTestId('profile-whatsNew').click();
  await expect(post(page, 'night-rides')).toBeVisible();
}

test('a rider reads, likes, answers, listens and watches', async ({ page }) => {
  // Blocking the player's site makes the message about YouTube further down certain to come, with
  // or without a network.
  await page.route('https://www.youtube.com/**', route => route.abort());
  await startStory(page, 'home');
  await openFromProfile(page);
  await expect.poll(() => turn(page, 'contentReceived')).toContain('Viewed night-rides: 1');
  await post(page, 'night-rides').getByTestId('media-like').click();
  await picture(page, 'whats-new-1-top');

  await scrollTo(page, 'next-feature');
  await page.getByText('Autos at metro stations').click();
  await scrollTo(page, 'chime');
  await page.getByTestId('play-pause-audio').click();
  // Matches one to four seconds, so the clock must have left zero: the clip is really playing.
  await expect(page.getByTestId('audio-timer')).toHaveText(/00:0[1-4]:\d\d/);
  await picture(page, 'whats-new-2-poll-and-clip');

  await scrollTo(page, 'new-buses');
  await page.getByTestId('horizontal-media-play').click();
  await expect.poll(() => playingVideos(page)).toBe(1);
  await scrollTo(page, 'reel-dawn');
  await picture(page, 'whats-new-3-videos');
  await post(page, 'reel-dawn').getByTestId('vertical-media-play').click();
  await expect(page.getByTestId('reel-reel-dawn').getByTestId('video-progress')).toBeInViewport();
  await page.mouse.move(160, 300);
  // One turn of the wheel moves the pager on to the next reel.
  await page.mouse.wheel(0, 700);
  await expect(page.getByTestId('reel-reel-noon').getByTestId('video-progress')).toBeInViewport();
  // Still one and not two: the reel that was left has to pause when the next one starts.
  await expect.poll(() => playingVideos(page)).toBe(1);
  await picture(page, 'whats-new-4-pager');
  await expect.poll(() => turn(page, 'contentReceived')).toContain('Viewed reel-noon: 1');
  await page.goBack();
  await expect.poll(() => playingVideos(page)).toBe(0);
  await expect(post(page, 'reel-dawn')).toBeVisible();

  await scrollTo(page, 'start-code-quiz');
  await page.getByText('When the driver calls').click();
  await scrollTo(page, 'how-to-book');
  await page.getByTestId('youtube-media-play').click();
  await expect(page.getByText('YouTube can’t be reached right now.')).toBeVisible();
  await picture(page, 'whats-new-5-quiz-and-youtube');

  // Recording begins only now, after the media have been loaded once. The empty list at the end
  // then proves that the reload and a second playback fetched no picture, clip or video under that
  // path again.
  const fetched: string[] = [];
  page.on(
    'request',
    request => /content\/media\/.*\.(jpg|mp[34])/.test(request.url()) && fetched.push(request.url()),
  );
  await page.reload();
  await page.setViewportSize({ width: 320, height: 568 });
  await openFromProfile(page);
  // The like, and the vote checked below, have to outlast the reload.
  await expect(post(page, 'night-rides').getByRole('button', { name: 'Liked' })).toBeDisabled();
  await scrollTo(page, 'next-feature');
  await expect(page.getByText('You selected this')).toBeVisible();
  await scrollTo(page, 'new-buses');
  await page.getByTestId('horizontal-media-play').click();
  await expect.poll(() => playingVideos(page)).toBe(1);
  await picture(page, 'whats-new-6-small');
  expect(fetched).toEqual([]);
});

test('of 200 posts at most 15 are drawn', async ({ page }) => {
  await startStory(page, 'home');
  await turn(page, 'setSwitch', 'manyPosts', true);
  await page.getByRole('tab', { name: 'Profile' }).click();
  await page.getByTestId('profile-whatsNew').click();
  await expect(post(page, 'night-rides-0')).toBeVisible();
  const mostDrawn = await page.getByTestId('media-list').evaluate(async list => {
    // The list itself or a view inside it may be what scrolls, so the first one whose content is
    // over 1000 pixels taller than its frame is taken.
    const scroller = [list, ...list.querySelectorAll('div')].find(
      view => view.scrollHeight > view.clientHeight + 1000,
    );
    let most = 0;
    // Scrolls until the last post, number 199, is drawn. Without a scroller the loop is skipped
    // and the result stays 0.
    while (scroller && !list.querySelector('[data-testid="post-new-buses-199"]')) {
      scroller.scrollTop += 800;
      // Gives the list a frame to draw before the posts are counted.
      await new Promise(requestAnimationFrame);
      most = Math.max(most, list.querySelectorAll('[data-testid^="post-"]').length);
    }
    return most;
  });
  // The lower bound catches a count that never ran: a result of 0 would otherwise pass as few
  // posts.
  expect(mostDrawn).toBeGreaterThan(2);
  expect(mostDrawn).toBeLessThanOrEqual(15);
});

test('the pop-up shows once on the home screen, and its button follows the link', async ({ page }) => {
  const popup = page.getByTestId('content-popup');
  await startStory(page, 'content-popup');
  await expect(popup).toBeVisible();
  await picture(page, 'whats-new-7-popup');
  await page.getByTestId('popup-close').click();
  // After a reload and a change of tabs nothing closes the pop-up, so it would cover the next
  // steps if it came again.
  await page.reload();
  await page.getByRole('tab', { name: 'Profile' }).click();
  await page.getByRole('tab', { name: 'Home' }).click();

  await turn(page, 'showPopupAgain');
  await page.getByTestId('popup-button').click();
  await expect(page.getByRole('textbox').last()).toBeVisible();
  // Asked for while the search is open, it has to stay away, since it belongs to the home screen.
  await turn(page, 'showPopupAgain');
  await picture(page, 'whats-new-8-search');
  await expect(popup).toBeHidden();
});

test('the pop-up waits while it would cover the button that leads to a running SOS', async ({ page }) => {
  const rider = riderAt(page);
  const popup = page.getByTestId('content-popup');
  await startStory(page, 'content-popup');
  await rider.press('popup-close');
  await turn(page, 'openScreen', 'safetyTools');
  await rider.press('safety_sos_button');
  await sees(page, 'safety_mark_safe');
  // The pop-up is made due while the safety screen is open, so on the way back only the running
  // SOS can hold it off.
  await turn(page, 'showPopupAgain');
  await rider.press('safety_back');
  await sees(page, 'at-hand-sos');
  await picture(page, 'whats-new-9-sos-at-hand');
  await expect(popup).toBeHidden();
  await rider.press('at-hand-sos');
  await markSafe(page);
  await sees(page, 'safety_sos_button');
  await rider.press('safety_back');
  // Once the rider is marked safe, the pop-up that was held back appears without being asked for
  // again.
  await expect(popup).toBeVisible();
});
