/*
 * Holds the demo content: posts of several kinds, two banners, a pop-up and the details of a
 * video. Bundled files are required as asset numbers when the module loads, and their addresses
 * are worked out when one of the exported functions is called. Small helpers give posts, poll
 * options and reels a common shape.
 */
import { Asset } from 'expo-asset';
import { APP_CONFIG } from '@/config/running-edition';

// The files are made by scripts/make-demo-media.mjs.
const addressOf = (file: number) => Asset.fromModule(file).uri;

/**
 * Each scene pairs a clip with its still picture, and `reel` uses both, so a new scene needs the
 * two files.
 */
const scenes = {
  dawn: { picture: require('./media/dawn.jpg'), video: require('./media/dawn.mp4') },
  noon: { picture: require('./media/noon.jpg'), video: require('./media/noon.mp4') },
  rain: { picture: require('./media/rain.jpg'), video: require('./media/rain.mp4') },
  dusk: { picture: require('./media/dusk.jpg'), video: require('./media/dusk.mp4') },
  night: { picture: require('./media/night.jpg'), video: require('./media/night.mp4') },
};
const wide = {
  festival: require('./media/festival.jpg'),
  evening: require('./media/evening.jpg'),
  morning: require('./media/morning.jpg'),
  video: require('./media/morning.mp4'),
};
const banners = {
  tonight: require('./banners/tonight.jpg'),
  festival: require('./banners/festival.jpg'),
};
const chime = require('./media/chime.mp3');

/**
 * A function, so that the running edition's configuration is read at the time of the call and not
 * when the module loads.
 */
const linkTo = (query: string) => `${APP_CONFIG.value.constants.websiteLink}u?${query}`;
const searchLink = () => linkTo('vp=widgetSearch');

/**
 * Without a count, `view_count` is undefined. The content's fields depend on the media type and
 * are not checked here, as `content` is a plain object.
 */
const post = (id: string, media_type: string, tag: string[], content: object, view_count?: number) => ({
  id,
  media_type,
  tag,
  content,
  view_count,
});
/**
 * The right answer is found by its text, so `correct` must match one of the texts to the letter.
 * In the start code quiz the second text matches, which makes `option-2` the right one. With
 * undefined no option is correct, as suits a poll that asks for an opinion.
 */
const options = (correct: string | undefined, ...texts: string[]) =>
  texts.map((text, index) => ({ id: `option-${index + 1}`, text, isCorrect: text === correct }));

/**
 * The scene's name makes the id, as in `reel-dawn`, so a second reel of the same scene would get
 * the same id.
 */
const reel = (scene: keyof typeof scenes, title: string, description: string, views: number) =>
  post(
    `reel-${scene}`,
    'VerticalVideo',
    ['COMMUNITY'],
    { title, description, url: addressOf(scenes[scene].video), thumbnail: addressOf(scenes[scene].picture) },
    views,
  );

/**
 * The list covers each kind of post, with view counts from 840 to 2,500,000. `Panorama` is there
 * as a kind that the app does not know, and it carries no tags.
 */
export const demoPosts = () => [
  post('night-rides', 'Text', ['ALL', 'HELP'], {
    text: 'Riding home late? Check the number plate before you get in, and give your start code only to your own driver.',
  }),
  post('festival', 'Image', ['BENEFITS'], {
    title: 'More buses for the festival week',
    description: 'Extra trips leave the centre every ten minutes until one at night.',
    url: addressOf(wide.festival),
    width: 16,
    height: 9,
  }),
  post('next-feature', 'Poll', ['COMMUNITY'], {
    question: 'What would make your commute easier?',
    options: options(undefined, 'More early buses', 'Autos at metro stations', 'Cheaper monthly passes'),
  }),
  post('chime', 'Audio', ['HELP'], { title: 'Listen: the new arrival chime', url: addressOf(chime) }),
  post('new-buses', 'HorizontalVideo', ['ALL'], {
    title: 'Meet the new electric buses',
    description: 'Quiet, with low floors and room for a wheelchair.',
    url: addressOf(wide.video),
    thumbnail: addressOf(wide.morning),
  }),
  reel('dawn', 'The first bus of the day', 'Out of the depot before the city wakes.', 840),
  post('start-code-quiz', 'Poll', ['PRIZES'], {
    question: 'When do you give your start code?',
    options: options(
      'Once I am in the right vehicle',
      'When the driver calls',
      'Once I am in the right vehicle',
      'At the end',
    ),
  }),
  post('how-to-book', 'YouTube', ['HELP'], { url: 'https://youtu.be/demo-ride-1?t=12s' }),
  post('from-a-later-release', 'Panorama', [], { title: 'This release does not know this kind' }),
  reel('noon', 'Across town at noon', 'Eleven stops, no change.', 1500),
  reel('rain', 'A dry seat in the monsoon', 'See your bus coming before you step out.', 23_400),
  reel('dusk', 'The way home', 'Every ten minutes in the evening rush.', 2_500_000),
  reel('night', 'The last ride', 'Night buses run until one.', 9100),
];

/**
 * Both banners lead to the same search link and differ only in id, title and picture.
 */
export const demoBanners = () => [
  {
    id: 'book-a-ride',
    title: 'Going out tonight? Book your ride',
    imageUrl: addressOf(banners.tonight),
    link: searchLink(),
  },
  {
    id: 'festival',
    title: 'Festival week: plan your way there',
    imageUrl: addressOf(banners.festival),
    link: searchLink(),
  },
];

/**
 * The id comes from the caller, since it changes with each round of the pop-up while the content
 * stays the same.
 */
export const demoPopup = (id: string) => ({
  id,
  title: 'Festival week is here',
  text: 'More drivers are out until one at night, so there is always a way home.',
  imageUrl: addressOf(wide.festival),
  buttonText: 'Book a ride',
  link: searchLink(),
});

/**
 * The same title and picture for whichever video is asked about.
 */
export const demoYoutubeMeta = () => ({
  title: 'How to book your first ride',
  thumbnail_url: addressOf(wide.evening),
});
