/*
 * Plays Lottie animations in the browser with the props of the phone's player. An effect creates
 * the player inside the View's element, either from the animation's own data or from an address,
 * whose content is fetched and then handed to setupAnimation. When the source or a setting such as
 * speed changes, the player is destroyed and another is made. The handle given through the ref
 * acts on the current one.
 */
import type { LottieViewProps } from 'lottie-react-native';
import lottie, { type AnimationItem } from 'lottie-web/build/player/lottie_light';
import { type Ref, useEffect, useEffectEvent, useImperativeHandle, useRef } from 'react';
import { View } from 'react-native';

type Source = LottieViewProps['source'];

interface Handle {
  play(): void;
  pause(): void;
  resume(): void;
  reset(): void;
}

/** What the player's types leave out. */
interface Loadable {
  /** The folder of the pictures that an animation names. */
  path: string;
  setupAnimation(content: unknown): void;
}

/**
 * A string and an object with "uri" are addresses to fetch; other objects are taken as the
 * animation itself.
 */
function contentOf(source: Source) {
  if (typeof source === 'string') return { address: source };
  return 'uri' in source ? { address: source.uri } : { animationData: source };
}

/**
 * The player's own loader throws where nobody can catch it when the answer is
 * something else, such as a web page.
 */
async function load(address: string): Promise<unknown> {
  const answer = await fetch(address);
  if (!answer.ok) throw new Error(`Status ${answer.status}`);
  return answer.json();
}

/** Plays animation files. */
export function AnimationPlayer(props: LottieViewProps & { ref?: Ref<Handle> }) {
  const { source, style, ref, autoPlay = false, loop = true, speed = 1, resizeMode } = props;
  const place = useRef<View>(null);
  const player = useRef<AnimationItem>(undefined);
  // The callbacks are effect events, so a new function from the parent doesn't rebuild the player
  // and start the animation over.
  const finish = useEffectEvent(() => props.onAnimationFinish?.(false));
  const tellLoaded = useEffectEvent(() => props.onAnimationLoaded?.());
  const fail = useEffectEvent(() => props.onAnimationFailure?.('The animation did not load'));

  useImperativeHandle(ref, () => ({
    // Starts from frame 0 each time, while resume goes on from where the animation stands.
    play: () => player.current?.goToAndPlay(0, true),
    pause: () => player.current?.pause(),
    resume: () => player.current?.play(),
    reset: () => player.current?.goToAndStop(0, true),
  }));

  useEffect(() => {
    let isGone = false;
    const { address, animationData } = contentOf(source);
    const animation = lottie.loadAnimation({
      container: place.current as unknown as Element,
      renderer: 'svg',
      loop,
      autoplay: autoPlay,
      rendererSettings: { preserveAspectRatio: `xMidYMid ${resizeMode === 'cover' ? 'slice' : 'meet'}` },
      ...(animationData && { animationData }),
    });
    animation.setSpeed(speed);
    animation.addEventListener('complete', finish);
    animation.addEventListener('data_failed', fail);
    player.current = animation;
    if (address) {
      const loading = animation as unknown as Loadable;
      // Keeps the address up to its last slash, so "/moves/car.json" gives "/moves/". It has to be
      // set before setupAnimation, which looks up the pictures there.
      loading.path = address.slice(0, address.lastIndexOf('/') + 1);
      load(address).then(
        content => {
          // The fetch may end after the cleanup, when the player is already destroyed.
          if (isGone) return;
          loading.setupAnimation(content);
          tellLoaded();
        },
        () => isGone || fail(),
      );
    }
    return () => {
      isGone = true;
      animation.destroy();
    };
  }, [source, loop, autoPlay, speed, resizeMode]);

  return <View ref={place} aria-hidden style={style} />;
}
