import { openTab } from '@/app/routes/open-tab';

/** Brings the rider to the home map. It forgets old searches when it loads, so a new one begins after that. */
export async function openHome() {
  openTab('HomeTab');
  await import('@/home/HomeScreen');
}
