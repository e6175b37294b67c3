import { navigate } from '@/app/routes/navigate';

/** Brings the rider to the home map. It forgets old searches when it loads, so a new one begins after that. */
export async function openHome() {
  navigate('homeTab_homeScreen');
  await import('@/home/HomeScreen');
}
