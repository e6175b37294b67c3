import { type ComponentType, type FunctionComponent, lazy, type ReactNode, Suspense } from 'react';
import { ActivityIndicator, View } from 'react-native';
import { quietly } from '../async/quietly';

const loadLater = <Props extends object>(load: () => Promise<ComponentType<Props>>, onFailure: () => void) =>
  lazy(async () => {
    try {
      return { default: await load() };
    } catch (error) {
      onFailure();
      throw error;
    }
  });

const spinner = (
  <View style={{ flex: 1, alignItems: 'center', justifyContent: 'center' }}>
    <ActivityIndicator aria-hidden color="#14171F" />
  </View>
);

/** A screen whose code is loaded when it is first opened, so that the first load stays small. */
export function lazyScreen<Props extends object>(
  load: () => Promise<ComponentType<Props>>,
  fallback: ReactNode = spinner,
): FunctionComponent<Props> {
  // React remembers a failed load for good. A new try, say once there is a connection, needs a new screen.
  const renew = () => {
    screen.Content = loadLater(load, renew);
  };
  const screen: { Content: ComponentType<Props> } = { Content: loadLater(load, renew) };
  return props => (
    <Suspense fallback={fallback}>
      <screen.Content {...props} />
    </Suspense>
  );
}

/** A component that works beside the screens and shows nothing. Without a connection the app comes up without it. */
export function lazyHelper(failure: string, load: () => Promise<ComponentType>): ComponentType {
  const Helper = lazy(async () => ({ default: (await quietly(failure, load)) ?? (() => null) }));
  return () => (
    <Suspense fallback={null}>
      <Helper />
    </Suspense>
  );
}
