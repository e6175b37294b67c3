import {
  Component,
  type ComponentType,
  type FunctionComponent,
  lazy,
  type ReactNode,
  Suspense,
  useEffect,
  useState,
} from 'react';
import { ActivityIndicator, View } from 'react-native';
import { networkInfo } from '@/platform/network/network-info';
import { latch } from '../async/latch';
import { afterFirstContentFrame } from '../launch/first-frame';
import { logger } from '../log/logger';

/** Whether code didn't arrive. The name is the bundler's. */
export const isMissingCode = (error: unknown) => error instanceof Error && error.name === 'AsyncRequireError';

interface WhileLoading {
  whileLoading?: ReactNode;
}

/**
 * React remembers a failed load for good. A new try, say once there is a connection, needs a new component.
 */
function loadLater<Props extends object>(
  load: () => Promise<ComponentType<Props>>,
): FunctionComponent<Props & WhileLoading> {
  const renewed = () =>
    lazy(async () => {
      try {
        return { default: await load() };
      } catch (error) {
        later.Content = renewed();
        throw error;
      }
    });
  const later: { Content: ComponentType<Props> } = { Content: renewed() };
  return ({ whileLoading = null, ...props }) => (
    <Suspense fallback={whileLoading}>
      <later.Content {...(props as unknown as Props)} />
    </Suspense>
  );
}

export const spinner = (
  <View style={{ flex: 1, alignItems: 'center', justifyContent: 'center' }}>
    <ActivityIndicator aria-hidden color="#14171F" />
  </View>
);

/**
 * A screen whose code is loaded when it is first opened, so that the first load stays small. React shows what
 * was waited for only once it has nothing else to do, which takes a slow phone ten seconds after a start. A
 * change of the fallback has it look again at once.
 */
export function lazyScreen<Props extends object>(
  load: () => Promise<ComponentType<Props>>,
  fallback: ReactNode = spinner,
): FunctionComponent<Props> {
  const code = latch();
  const Content = loadLater(async () => {
    const content = await load();
    code.open();
    return content;
  });
  return props => {
    const [isLoaded, setIsLoaded] = useState(code.isOpen);
    useEffect(() => code.whenOpen(() => setIsLoaded(true)), []);
    return <Content {...props} whileLoading={isLoaded ? null : fallback} />;
  };
}

const NEXT_TRY_MS = 3000;

interface PartPlaceProps extends WhileLoading {
  children: ReactNode;
}

/** Keeps the place of a part whose code is missing, and tries again while there is a connection. */
class PartPlace extends Component<PartPlaceProps, { error?: unknown }> {
  override state: { error?: unknown } = {};
  private timer?: ReturnType<typeof setInterval>;

  static getDerivedStateFromError = (error: unknown) => ({ error });

  override componentDidCatch() {
    clearInterval(this.timer);
    this.timer = setInterval(() => {
      if (networkInfo.get().isConnected === false) return;
      clearInterval(this.timer);
      this.setState({ error: undefined });
    }, NEXT_TRY_MS);
  }

  override componentWillUnmount() {
    clearInterval(this.timer);
  }

  override render() {
    const { error } = this.state;
    if (error && !isMissingCode(error)) throw error;
    return error ? this.props.whileLoading : this.props.children;
  }
}

/**
 * A part of a screen whose code is loaded when it first shows. Without a
 * connection the screen does without it.
 */
export function lazyPart<Props extends object>(
  load: () => Promise<ComponentType<Props>>,
): FunctionComponent<Props & WhileLoading> {
  const Content = loadLater(load);
  return props => (
    <PartPlace whileLoading={props.whileLoading}>
      <Content {...props} />
    </PartPlace>
  );
}

/**
 * A component that belongs to no screen, so it loads after the first one. `failure` is logged if it doesn't.
 */
export const lazyHelper = <Props extends object = object>(
  failure: string,
  load: () => Promise<ComponentType<Props>>,
): ComponentType<Props> =>
  lazyPart(async () => {
    await afterFirstContentFrame();
    try {
      return await load();
    } catch (error) {
      logger.warn(failure, error);
      throw error;
    }
  });

/** Chooses its component once: another one in its place would start without its state. */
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

/**
 * A component that is loaded on first use, or a little before by `load`. Once
 * loaded, it shows without a wait.
 */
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
