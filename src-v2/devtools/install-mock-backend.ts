import { replaceExchange } from '@/app/http/exchange';
import { cityPlace } from '@/maps/city/city-place';
import { incomingLinks } from '@/platform/links/incoming-links';
import { editionOfAddress, layDemoCity } from './demo-position';
import { applyDemoSettings } from './demo-settings';
import { devControls } from './dev-controls';
import { addToDeveloperMenu } from './developer-menu';
import { automaticDrive } from './mock-backend/automatic-drive';
import { allControls, allStories, mockFeatures } from './mock-backend/feature-table';
import { mockClock } from './mock-backend/mock-clock';
import { mockExchange } from './mock-backend/mock-exchange';
import { openDeveloperScreen } from './mock-backend/phone/phone-mock';
import { startRidePushes } from './mock-backend/pushes/ride-pushes';
import { openStory } from './stories/open-story';

const applySettings = () => applyDemoSettings(mockFeatures.flatMap(({ demoSettings }) => demoSettings ?? []));
// Some settings name places of the demo's city, so they are made anew when the city changes.
cityPlace.subscribe(applySettings);

/**
 * Lets the mock backend answer the app's calls, under the demo's settings. Tests call
 * it too, as often as they like.
 */
export function installMockBackend() {
  replaceExchange(mockExchange);
  mockClock.restore();
  layDemoCity();
  applySettings();
  for (const { install } of mockFeatures) install?.();
  automaticDrive.start();
  startRidePushes();
  return mockExchange;
}

/**
 * The story that the app's address names: `/?story=riding`, or in another edition
 * `/?story=home&edition=corvane`.
 */
const storyOfAddress = async () => (await incomingLinks.launch())?.match(/[?&]story=([\w-]+)/)?.[1];

/** `riderDevtools` appears last, so whoever waits for it finds the story of the address open. */
export async function offerDevtools() {
  installMockBackend();
  addToDeveloperMenu({
    'Mock city': () => openDeveloperScreen('mockCity'),
    Edition: () => openDeveloperScreen('chooseTheme'),
    ...Object.fromEntries(
      [...allStories.values()].map(({ id, title }) => [`Try this: ${title}`, () => void openStory(id)]),
    ),
  });
  try {
    const story = await storyOfAddress();
    if (story) await openStory(story, editionOfAddress());
  } finally {
    Object.assign(globalThis, { riderDevtools: { ...Object.fromEntries(allControls), ...devControls } });
  }
}
