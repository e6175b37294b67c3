import type { ComponentType } from 'react';
import { lazyScreen } from '@/app/routes/lazy-screen';
import { ComingSoon } from './ComingSoon';
import { HomeScreenFlow } from './HomeScreenFlow';
import type { MainTab } from './main-tabs';

/** What each tab shows. */
export const tabScreens: Record<MainTab, ComponentType> = {
  HomeTab: HomeScreenFlow,
  ServicesTab: ComingSoon,
  LiveTab: lazyScreen(async () => (await import('@/ride/trip/LiveTab')).LiveTab),
  TicketsTab: ComingSoon,
  BusOTPTab: ComingSoon,
  PassesTab: ComingSoon,
  ProfileTab: lazyScreen(async () => (await import('@/profile/ProfileTab')).ProfileTab),
};
