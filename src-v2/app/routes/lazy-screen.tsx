import { type ComponentType, type FunctionComponent, lazy, type ReactNode, Suspense, useState } from 'react';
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

/** What is on screen stays the same component, or it would lose its state. */
function Stay<Props extends object>({
  choose,
  passedOn,
}: {
  choose(): ComponentType<Props>;
  passedOn: Props;
}) {
  const [Shown] = useState(choose);
  return <Shown {...passedOn} />;
}

/** A component that is loaded on first use, or a little before by `load`. Once loaded, it shows without a wait. */
export function preloadable<Props extends object>(
  fetch: () => Promise<ComponentType<Props>>,
  fallback: ReactNode = null,
) {
  let loaded: ComponentType<Props> | undefined;
  const load = async () => {
    loaded ??= await fetch();
    return loaded;
  };
  const later = lazyScreen(load, fallback);
  const show = (props: Props) => <Stay choose={() => loaded ?? later} passedOn={props} />;
  return { Component: show, load };
}
