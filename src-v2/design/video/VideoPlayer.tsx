/*
 * Shows a remote video with what stands over it or in its place. `useVideo` owns the player and
 * reports its state; this component turns that into the picture, a buffering layer over it, or the
 * fallback instead of it. Props that it doesn't name itself go on to `useVideo` as `options`.
 * Sound is the caller's to keep: the mute button shows `options.muted` and calls back, but changes
 * nothing itself.
 */
import { type VideoPlayer as KitPlayer, VideoView } from 'expo-video';
import { type ReactNode, type Ref, useEffect, useImperativeHandle, useState } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { useTranslate } from '@/i18n/translate';
import { ActivityIndicator } from '../loading/ActivityIndicator';
import { TouchableOpacity, TouchableWithoutFeedback } from '../press/pressables';
import { tailwind } from '../styling/utility-classes';
import { colors } from '../tokens/colors';
import { useVideo, type VideoOptions } from './use-video';
import { VolumeOff, VolumeOn } from './VolumeIcons';

interface VideoPlayerProps extends VideoOptions {
  videoRef?: Ref<KitPlayer>;
  resizeMode?: 'cover' | 'contain';
  style?: StyleProp<ViewStyle>;
  containerStyle?: StyleProp<ViewStyle>;
  /** The platform's own controls. */
  videoControls?: boolean;
  /** Stands over the video while it waits for data. */
  bufferingElement?: ReactNode;
  /**
   * Applies to the layer that holds `bufferingElement`, not to the spinner above it.
   */
  bufferingElementStyle?: StyleProp<ViewStyle>;
  /** How long the video may wait before that shows. */
  bufferingDelay?: number;
  /** Stands in place of a video that can't be played. */
  fallbackElement?: ReactNode;
  showMuteControl?: boolean;
  /**
   * Must lead to a new `muted` from the caller, or the icon and the sound stay as they are.
   */
  handleMuteToggle?: () => void;
  muteControlStyle?: StyleProp<ViewStyle>;
  /** A tap on the video pauses and resumes it. */
  enablePauseOnGesture?: boolean;
  /**
   * Called after each tap, whether it paused or resumed. It needs `enablePauseOnGesture`.
   */
  onGesturePress?: () => void;
}

type BufferingProps = Pick<VideoPlayerProps, 'bufferingElement' | 'bufferingElementStyle' | 'bufferingDelay'>;

function Buffering({ bufferingElement, bufferingElementStyle, bufferingDelay = 0 }: BufferingProps) {
  // Without a delay it is due from the first render, so no frame goes by without it.
  const [isDue, setIsDue] = useState(bufferingDelay === 0);
  useEffect(() => {
    const timer = setTimeout(() => setIsDue(true), bufferingDelay);
    // `Buffering` is unmounted as soon as data comes. With a delay of 500, a wait of 300 ms clears
    // the timer here and never shows anything.
    return () => clearTimeout(timer);
  }, [bufferingDelay]);
  if (!isDue) return null;
  return (
    <View style={[tailwind.style('absolute inset-0'), { pointerEvents: 'none' }]}>
      <View style={[tailwind.style('absolute inset-0'), bufferingElementStyle]}>{bufferingElement}</View>
      <View style={tailwind.style('absolute inset-0 items-center justify-center bg-[#00000033]')}>
        <ActivityIndicator color={colors.white} />
      </View>
    </View>
  );
}

/** A remote video inside a screen. */
export function VideoPlayer({
  videoRef,
  resizeMode = 'contain',
  style,
  containerStyle,
  videoControls = false,
  bufferingElement,
  bufferingElementStyle,
  bufferingDelay,
  fallbackElement,
  showMuteControl = false,
  handleMuteToggle,
  muteControlStyle,
  enablePauseOnGesture = false,
  onGesturePress,
  ...options
}: VideoPlayerProps) {
  const t = useTranslate();
  const { player, isBuffering, hasFailed } = useVideo(options);
  // Another source brings another player, so the ref is set anew and a caller shouldn't keep the
  // old one.
  useImperativeHandle(videoRef, () => player, [player]);

  // Asks the player itself, not the options, as it may have paused or ended since. The tap doesn't
  // change `pauseVideo`: the effect in `useVideo` takes over again when one of its inputs changes.
  const togglePlaying = () => {
    if (player.playing) player.pause();
    else player.play();
    onGesturePress?.();
  };
  const picture = (
    <View style={tailwind.style('flex-1')}>
      <VideoView
        player={player}
        nativeControls={videoControls}
        contentFit={resizeMode}
        playsInline
        style={[tailwind.style('w-full h-full'), style]}
      />
    </View>
  );

  // A failure takes the picture and the buffering layer away, and only the fallback is left on its
  // tint. The mute button doesn't depend on it and stays. The picture sits in a touchable only if
  // taps are wanted, so the platform's controls otherwise get their touches directly.
  return (
    <View style={[tailwind.style('flex-1 overflow-hidden'), containerStyle]}>
      {hasFailed && (
        <View style={tailwind.style('absolute inset-0 items-center justify-center bg-[#FF00001A]')}>
          {fallbackElement}
        </View>
      )}
      {!hasFailed && enablePauseOnGesture && (
        <TouchableWithoutFeedback
          onPress={togglePlaying}
          testID="video-surface"
          eventName="video-surface"
          accessibilityRole="button"
          accessibilityLabel={t('PauseOrPlayTheVideo')}
        >
          {picture}
        </TouchableWithoutFeedback>
      )}
      {!hasFailed && !enablePauseOnGesture && picture}
      {!hasFailed && isBuffering && (
        <Buffering
          bufferingElement={bufferingElement}
          bufferingElementStyle={bufferingElementStyle}
          bufferingDelay={bufferingDelay}
        />
      )}
      {showMuteControl && (
        <TouchableOpacity
          onPress={handleMuteToggle}
          testID="video-mute"
          eventName="video-mute"
          accessibilityRole="button"
          accessibilityLabel={options.muted ? t('TurnTheSoundOn') : t('TurnTheSoundOff')}
          style={[
            tailwind.style('absolute bottom-4 end-4 w-10 h-10 rounded-full bg-[#00000099] p-2.5'),
            { opacity: 0.6 },
            muteControlStyle,
          ]}
        >
          {options.muted ? <VolumeOff fill={colors.white} /> : <VolumeOn fill={colors.white} />}
        </TouchableOpacity>
      )}
    </View>
  );
}
