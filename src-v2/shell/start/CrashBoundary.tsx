import { Component, type ReactNode } from 'react';
import { View } from 'react-native';
import { logger } from '@/app/log/logger';
import { StateView } from '@/design/screen/StateView';
import { tailwind } from '@/design/styling/utility-classes';
import { networkInfo } from '@/platform/network/network-info';
import { recoverFromCrash } from './recover-from-crash';

/**
 * Catches what a screen throws while it renders: the rider gets a way on instead of a white page. A screen whose code
 * could not be loaded tries again by itself when the connection is back.
 */
export class CrashBoundary extends Component<{ children: ReactNode }, { hasCrashed: boolean }> {
  override state = { hasCrashed: false };
  private stopWatching?: () => void;
  private tryAgain = () => this.setState({ hasCrashed: false });

  static getDerivedStateFromError = () => ({ hasCrashed: true });

  override componentDidCatch(error: Error) {
    logger.error('[Crash] A screen failed to render:', error);
    if (recoverFromCrash(error)) return this.tryAgain();
    if (networkInfo.get().isConnected !== false) return;
    this.stopWatching?.();
    this.stopWatching = networkInfo.subscribe(() => {
      if (!networkInfo.get().isConnected) return;
      this.stopWatching?.();
      this.tryAgain();
    });
  }

  override componentWillUnmount() {
    this.stopWatching?.();
  }

  override render() {
    if (!this.state.hasCrashed) return this.props.children;
    return (
      <View style={tailwind.style('flex-1 bg-white')}>
        <StateView
          icon="alert"
          isFailure
          titleKey="Somethingwentwrong"
          descriptionKey="NothingIsLost"
          action={{ textKey: 'Retry', testID: 'crash-retry', onPress: this.tryAgain }}
        />
      </View>
    );
  }
}
