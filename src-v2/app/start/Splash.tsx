import { lazy, Suspense } from 'react';
import { PhoneFrame } from '@/platform/phone-frame/PhoneFrame';
import { App } from './App';

// Decided when the bundle is built: a build with a backend of its own holds no developer tools.
const devtools =
  process.env.EXPO_PUBLIC_DEVTOOLS === 'true'
    ? {
        App: lazy(async () => ({ default: (await import('@/devtools/DevelopersApp')).DevelopersApp })),
        Panel: lazy(async () => ({
          default: (await import('@/devtools/panel/DeveloperPanel')).DeveloperPanel,
        })),
      }
    : undefined;

/** The root of the app. In developer builds the mock backend stands ready before the app starts. */
export const Splash = () => (
  <PhoneFrame Beside={devtools?.Panel}>
    {devtools ? (
      <Suspense fallback={null}>
        <devtools.App>
          <App />
        </devtools.App>
      </Suspense>
    ) : (
      <App />
    )}
  </PhoneFrame>
);
