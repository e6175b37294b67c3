import { clearFront } from '@/app/routes/hold-front';
import { navigate } from '@/app/routes/navigate';

/**
 * Opens the home map and waits until it has loaded. Loading it clears earlier searches, so begin a new one
 * only then.
 */
export async function openHome() {
  clearFront();
  navigate('homeTab_homeScreen');
  await import('@/home/HomeScreen');
}
