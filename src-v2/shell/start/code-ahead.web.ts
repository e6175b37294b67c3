import { quietly } from '@/app/async/quietly';
import { keyValueStore } from '@/platform/storage/key-value-store';

// This runs before the rest of the app does, so that the browser fetches a signed-in rider's first screen meanwhile. The
// store isn't there yet: a look at what it has saved must do. A wrong guess costs a download and nothing else.
const saved = (slice: string) => keyValueStore.getString(`saved_state_${slice}`) ?? '';

function firstScreen(): Promise<unknown> {
  if (/"status":"(TRIP_ASSIGNED|CONFIRMED)"/.test(saved('booking')))
    return import('../navigation/tabs/LiveTab');
  return /"appName":"ulvo"/.test(saved('session'))
    ? import('@/home/drusk/HomeScreenRevamped')
    : import('@/home/HomeScreen');
}

if (keyValueStore.getString('REGISTRATION_TOKEN'))
  void quietly('The first screen was not fetched ahead:', firstScreen);
