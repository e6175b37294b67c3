/*
 * Starts the app in two stages. Loading the module runs the start-up calls below once, before App
 * first renders; App then puts the navigation, the overlays and the launch screen inside the
 * shared providers and the crash boundary.
 */
import { GlimraOverlay } from '@glimra';
import { lazy, Suspense } from 'react';
import { startTelemetry } from '@/app/analytics/telemetry/start-telemetry';
import { goBackByDefault } from '@/app/back-press/go-back-by-default';
import { loadQueuedCallsWith } from '@/app/http/connection/pending-requests';
import { afterFirstContentFrame } from '@/app/launch/first-frame';
import '@/app/push/push-intake';
import { push } from '@/platform/push/push';
import { reportCampaigns } from '../incoming-links/report-campaign';
import { RootAppNavigation } from '../navigation/RootAppNavigation';
import { ContextWrapper } from './ContextWrapper';
import { CrashBoundary } from './CrashBoundary';
import { queuedCalls } from './connection/queued-calls';
import { restoreSession } from './restore-session';
import { runFirstScreen } from './run-first-screen';
import { LaunchScreen } from './splash/LaunchScreen';
import { startGlimra } from './start-glimra';
import { type LaunchProperties, useStartUp } from './use-start-up';
import { watchFailedCalls } from './watch-failed-calls';

restoreSession();
runFirstScreen();
startGlimra();

/**
 * Undefined unless the build sets the variable to 'true', and then nothing of the gallery is
 * rendered or imported.
 */
const Gallery =
  process.env.EXPO_PUBLIC_DEVTOOLS === 'true'
    ? lazy(async () => {
        // Holds the import back until the first content is drawn, so the gallery doesn't compete
        // with the launch.
        await afterFirstContentFrame();
        return { default: (await import('@/devtools/gallery/Gallery')).Gallery };
      })
    : undefined;
startTelemetry();
goBackByDefault();
reportCampaigns();
watchFailedCalls();
push.start();
loadQueuedCallsWith(queuedCalls);

/**
 * useStartUp is called above ContextWrapper, so no context provided in there, such as the store's
 * Provider, reaches it.
 */
export function App(launch: LaunchProperties) {
  useStartUp(launch);
  return (
    <ContextWrapper>
      <CrashBoundary>
        <RootAppNavigation />
        <GlimraOverlay />
        <LaunchScreen />
        {Gallery && (
          <Suspense fallback={null}>
            <Gallery />
          </Suspense>
        )}
      </CrashBoundary>
    </ContextWrapper>
  );
}
