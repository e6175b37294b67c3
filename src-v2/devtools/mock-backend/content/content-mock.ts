/*
 * Serves the mock backend's posts, banners and pop-up, and adds switches, buttons and a readout to
 * the developer panel. The demo content is imported only when a route needs it. What a person has
 * viewed, liked, answered or closed is kept by the person routes; the pop-up and the readout here
 * read that same record.
 */
import { GlimraAPI } from '@glimra';
import { navigate } from '@/app/routes/navigate';
import type { MockFeature } from '../mock-feature';
import { createRoute } from '../mock-routes';
import { button, mockSwitch, readout } from '../panel-controls';
import { storedRecord } from '../stored-record';
import { contentPeople, personOf, personRoutes } from './person-routes';
import { translationRoutes } from './translation-routes';

const LONG_LIST = 200;

/**
 * The round is part of the pop-up's id. People close a pop-up by id, so a higher round makes one
 * that nobody has closed yet.
 */
const popupRound = storedRecord('content_popup', { round: 1 });
const mediaIsMissing = mockSwitch('mediaIsMissing', 'The next media file is missing', {
  hint: 'Pictures, clips and videos of the next list of posts lead nowhere',
});
const manyPosts = mockSwitch('manyPosts', `There are ${LONG_LIST} posts`);

async function listPosts() {
  const demo = (await import('./posts')).demoPosts();
  // Goes round the demo posts until the list is full. The index keeps the ids apart: with 13 demo
  // posts, entry 13 is the first post again, as `night-rides-13`.
  const posts = manyPosts.get()
    ? Array.from({ length: LONG_LIST }, (_, index) => demo[index % demo.length]).flatMap((post, index) =>
        post ? { ...post, id: `${post.id}-${index}` } : [],
      )
    : demo;
  if (!mediaIsMissing.take()) return posts;
  // Each post gets another id, since its file may be in the cache under its own.
  return posts.map(post =>
    ['Image', 'Audio', 'HorizontalVideo', 'VerticalVideo'].includes(post.media_type)
      ? { ...post, id: `${post.id}-missing`, content: { ...post.content, url: '/missing.mp4' } }
      : post,
  );
}

function showPopupAgain() {
  // The round must rise before the push, so that a request it causes already gets the new id.
  popupRound.update({ round: popupRound.get().round + 1 });
  GlimraAPI.simulateOverlayPush();
}

/**
 * Likes and answers are listed one by one, so a repeated one shows as a second line, while views
 * show as a count.
 */
const receivedLines = () =>
  Object.values(contentPeople.get()).flatMap(({ views, likes, answers }) => [
    ...Object.entries(views).map(([id, count]) => `Viewed ${id}: ${count}`),
    ...likes.map(id => `Liked ${id}`),
    ...answers.map(([id, option]) => `Answered ${id}: ${option}`),
  ]);

export const contentMock: MockFeature = {
  routes: [
    ...translationRoutes,
    ...personRoutes,
    createRoute('GET', '/api/v2/media', listPosts),
    createRoute('GET', '/api/v2/banners', async () => (await import('./posts')).demoBanners()),
    createRoute('GET', '/api/v2/popup', async request => {
      const id = `festival-${popupRound.get().round}`;
      // Due only on the home screen, and only until this person has closed this very id.
      const isDue = request.query.get('screen') === 'Home' && !personOf(request).closedPopups.includes(id);
      return { popup: isDue ? (await import('./posts')).demoPopup(id) : null };
    }),
    // YouTube's address for a video's title and picture.
    createRoute('GET', '/oembed', async () => (await import('./posts')).demoYoutubeMeta()),
  ],
  panel: {
    subject: 'Content',
    sections: {
      Posts: [mediaIsMissing, manyPosts],
      'Pop-up': [button('Show the pop-up again', showPopupAgain)],
      'What the content service has received': [readout(receivedLines)],
    },
  },
  stories: [
    { id: 'whats-new', title: 'News, videos and polls', open: () => navigate('whatsNew') },
    { id: 'content-popup', title: 'The operator’s pop-up on the home screen', edition: 'rizozRombu' },
  ],
  controls: { showPopupAgain, contentReceived: receivedLines },
};
