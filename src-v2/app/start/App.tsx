/*
 * Starts the app's work and puts the navigation inside its providers and crash boundary.
 */
import { RootAppNavigation } from '../navigation/RootAppNavigation';
import { ContextWrapper } from './ContextWrapper';
import { CrashBoundary } from './CrashBoundary';
import { restoreSession } from './restore-session';
import { useStartUp } from './use-start-up';

// Called as the module loads, since an effect would come after the first render.
restoreSession();

export function App() {
  useStartUp();
  return (
    <ContextWrapper>
      <CrashBoundary>
        <RootAppNavigation />
      </CrashBoundary>
    </ContextWrapper>
  );
}
