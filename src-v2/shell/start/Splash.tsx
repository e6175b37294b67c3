import { lazy } from 'react';
import { fillPackageGaps } from '@/platform/host/package-gaps';
import { PhoneFrame } from '@/platform/phone-frame/PhoneFrame';
import { App } from './App';
import type { LaunchProperties } from './use-start-up';

fillPackageGaps();

const DeveloperPanel =
  process.env.EXPO_PUBLIC_DEVTOOLS === 'true'
    ? lazy(async () => ({ default: (await import('@/devtools/panel/DeveloperPanel')).DeveloperPanel }))
    : undefined;

/**
 * The root of the app. On a wide window the phone stands in the middle, in developer
 * builds with a panel beside it.
 */
export const Splash = (launch: LaunchProperties) => (
  <PhoneFrame Beside={DeveloperPanel}>
    <App {...launch} />
  </PhoneFrame>
);
