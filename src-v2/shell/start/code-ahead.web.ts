import { quietly } from '@/app/async/quietly';
import { keyValueStore } from '@/platform/storage/key-value-store';

// Runs before the rest of the app, so that the browser fetches the first screen's code meanwhile. The store
// doesn't exist yet, so the choice of the screen rests on what the store has saved. A wrong guess costs a
// download and nothing else.
const saved = (slice: string) => keyValueStore.getString(`saved_state_${slice}`) ?? '';

async function fetchFirstScreen() {
  const isSignedIn = !!keyValueStore.getString('REGISTRATION_TOKEN');
  const isInRide = /"status":"(TRIP_ASSIGNED|CONFIRMED)"/.test(saved('booking'));
  // Its record says so as well, but isn't loaded yet.
  const isForTransit = /"appName":"ulvo"/.test(saved('session'));
  if (isSignedIn && isInRide) await import('../navigation/tabs/LiveTab');
  else if (isSignedIn && isForTransit) await import('@/home/drusk/HomeScreenRevamped');
  else if (isSignedIn) await import('@/home/home-screen-ahead');
  else if (isForTransit) await import('@/auth/getting-started/MultimodalOnboarding');
}

// The development server's `import()` comes with the rest of the app.
if (!__DEV__) void quietly('The first screen was not fetched ahead:', fetchFirstScreen);
