/*
 * A button that likes a media item and bounces as it does so. A press runs `like`, which starts
 * the animation and records the like in the shared media state. That state then re-renders the
 * button as filled and disabled, so nothing about the like is kept here.
 */
import { StyleSheet } from 'react-native';
import Animated, {
  useAnimatedStyle,
  useSharedValue,
  withSequence,
  withSpring,
  withTiming,
} from 'react-native-reanimated';
import { likeMedia, useIsLiked } from '../media/media-state';
import { GlimraImage } from './GlimraImage';
import { GlimraPressable } from './GlimraPressable';
import { colors } from './tokens';
import { words } from './words';

/** `tag` names the kind of post that holds the button. A like can't be taken back. */
export function LikeButton({ mediaId, tag }: { mediaId: string; tag: string }) {
  const isLiked = useIsLiked(mediaId);
  const scale = useSharedValue(1);
  const bounce = useAnimatedStyle(() => ({ transform: [{ scale: scale.get() }] }));

  function like() {
    const spring = { damping: 4, stiffness: 300, mass: 1, overshootClamping: true };
    // `overshootClamping` ends the spring at 1.5 instead of letting it swing past; the timing then
    // brings the scale back to 1 within 200 ms.
    scale.set(withSequence(withSpring(1.5, spring), withTiming(1, { duration: 200 })));
    // Notifies the subscribers of the media state, which is what turns `isLiked` true.
    likeMedia(mediaId);
  }

  return (
    <GlimraPressable
      tag="media-like"
      eventProps={{ media_id: mediaId, source: tag }}
      label={isLiked ? words.liked : words.like}
      disabled={isLiked}
      onPress={like}
      style={styles.button}
    >
      <Animated.View style={bounce}>
        {isLiked ? (
          <GlimraImage icon="vr_ic_love_filled" width={22} height={20} />
        ) : (
          <GlimraImage icon="vr_ic_love_unfilled" width={16} height={14} tintColor={colors.neutral900} />
        )}
      </Animated.View>
    </GlimraPressable>
  );
}

const styles = StyleSheet.create({
  button: {
    width: 44,
    height: 44,
    borderRadius: 22,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.neutral100,
  },
});
