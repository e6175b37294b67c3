import type LottieView from 'lottie-react-native';
import type { LottieViewProps } from 'lottie-react-native';
import { type ReactNode, type Ref, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useReducedMotion } from 'react-native-reanimated';
import { lazyPart } from '@/app/routes/lazy-screen';
import { useAppSelector } from '@/app/store/hooks';
import { hasAssetHost } from '@/config/build-addresses';
import { Confetti } from './Confetti';
import { LoadingDots } from './LoadingDots';
import { type AnimationSource, resolveLottieSource } from './resolve-animation';

const SeenAnimation = lazyPart<LottieViewProps & { ref?: Ref<LottieView> }>(
  async () => (await import('./SeenAnimation')).SeenAnimation,
);

const HelloDrive = lazyPart(async () => (await import('./HelloDrive')).HelloDrive);
const PulsingDot = lazyPart(async () => (await import('./PulsingDot')).PulsingDot);
const ScanBusCode = lazyPart(async () => (await import('./ScanBusCode')).ScanBusCode);

/** Animations that the app draws itself, by the names that screens use for them. */
const drawnAnimations: Readonly<Record<string, (onFinish: () => void) => ReactNode>> = {
  confetti: () => <Confetti />,
  zv_ic_loading_dots_white_lottie: () => <LoadingDots />,
  zv_ic_hi_lottie2: onFinish => <HelloDrive onFinish={onFinish} />,
  'live-track-blinkers': () => <PulsingDot />,
  scan: () => <ScanBusCode />,
};

interface LottieWithFallbackProps extends Omit<LottieViewProps, 'source'> {
  /** An asset's name or an address. */
  name?: string;
  /** Takes the place of what `name` says, which shows until this has loaded. */
  source?: LottieViewProps['source'];
  /** Shown until the animation is there, and when it can't be had. */
  fallback?: ReactNode;
  lottieRef?: Ref<LottieView>;
}

/** What the asset host lacked in this run. It isn't asked for again each time that a drawing shows. */
const missing = new Set<string>();

/** Whether an edition may have an animation of its own in place of the app's. */
const mayReplaceDrawing = (source: AnimationSource) =>
  typeof source === 'string' || (hasAssetHost && !missing.has(source.uri));

/** An animation by its name. The edition's own takes the place of the app's drawing once it has loaded. */
export function LottieWithFallback({
  name,
  source,
  fallback = null,
  lottieRef,
  ...rest
}: LottieWithFallbackProps) {
  const appName = useAppSelector(state => state.session.appName);
  const [resolved, setResolved] = useState<AnimationSource>();
  const [loaded, setLoaded] = useState<unknown>();
  const [failed, setFailed] = useState<unknown>();
  const isCalm = useReducedMotion();
  const drawing = name === undefined ? undefined : drawnAnimations[name];

  useEffect(() => {
    if (!name) return;
    let isWanted = true;
    void resolveLottieSource(name, appName).then(answer => {
      if (isWanted) setResolved(!drawing || mayReplaceDrawing(answer) ? answer : undefined);
    });
    return () => {
      isWanted = false;
    };
  }, [name, appName, drawing]);

  const wanted = source ?? resolved;
  const shown = wanted === failed ? undefined : wanted;
  const player = shown && (
    <SeenAnimation
      whileLoading={drawing ? null : fallback}
      {...rest}
      {...(isCalm && { loop: false })}
      {...(drawing && { style: StyleSheet.absoluteFill })}
      // With another animation, a phone's player tells that the one before was ended.
      key={typeof shown === 'object' && 'uri' in shown ? shown.uri : name}
      ref={lottieRef}
      source={shown}
      onAnimationLoaded={() => {
        setLoaded(shown);
        rest.onAnimationLoaded?.();
      }}
      onAnimationFailure={error => {
        if (typeof shown === 'object' && 'uri' in shown) missing.add(shown.uri);
        setFailed(shown);
        if (!drawing || source) rest.onAnimationFailure?.(error);
      }}
      enableSafeModeAndroid
    />
  );
  if (!drawing) return player ?? fallback;
  const hasOwn = !!shown && loaded === shown;
  return (
    <View style={rest.style}>
      {!hasOwn && drawing(() => rest.onAnimationFinish?.(false))}
      {player}
    </View>
  );
}
