import { NavigationContext } from '@react-navigation/native';
import { Component, type ReactNode, use } from 'react';
import { logger } from '@/app/log/logger';
import { isMissingCode } from '@/app/routes/lazy-screen';
import { LoadFailure } from '@/design/screen/LoadedContent';
import { Screen } from '@/design/screen/Screen';
import { StateView } from '@/design/screen/StateView';
import { recoverFromCrash } from './recover-from-crash';

/** The frame of the screen that failed, with its way back. A tab has the tab bar for that. */
function FailedScreen({ children }: { children: ReactNode }) {
  const navigation = use(NavigationContext);
  const hasWayBack = navigation?.getState().type !== 'tab' && navigation?.canGoBack();
  return <Screen header={hasWayBack ? undefined : null}>{children}</Screen>;
}

/** Code is no call to the backend: it is loaded again when calls get through again, else after a while. */
const MISSING_CODE = { status: 'FETCH_ERROR', restMs: 60_000 };

/**
 * Catches what a screen throws while it renders: the rider gets a way on instead of a white page. A screen
 * whose code could not be loaded tries again by itself when the connection is back.
 */
export class CrashBoundary extends Component<{ children: ReactNode }, { error?: Error }> {
  override state: { error?: Error } = {};
  private tryAgain = () => this.setState({ error: undefined });

  static getDerivedStateFromError = (error: Error) => ({ error });

  override componentDidCatch(error: Error) {
    logger.error('[Crash] A screen failed to render:', error);
    if (recoverFromCrash(error)) this.tryAgain();
  }

  override render() {
    const { error } = this.state;
    if (!error) return this.props.children;
    return (
      <FailedScreen>
        {isMissingCode(error) ? (
          <LoadFailure error={MISSING_CODE} onRetry={this.tryAgain} />
        ) : (
          <StateView
            icon="alert"
            isFailure
            titleKey="Somethingwentwrong"
            descriptionKey="NothingIsLost"
            action={{ textKey: 'Retry', testID: 'crash-retry', onPress: this.tryAgain }}
          />
        )}
      </FailedScreen>
    );
  }
}
