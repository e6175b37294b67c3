import { type ImageProps, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useCachedMedia } from '../media/media-cache';
import { GlimraImage } from './GlimraImage';
import { colors } from './tokens';

interface CachedPictureProps {
  mediaId: string;
  url: string | undefined;
  resizeMode?: ImageProps['resizeMode'];
  style: StyleProp<ViewStyle>;
}

/** A picture that is kept on the device. It holds its room while it loads, and when it can't be had. */
export function CachedPicture({ mediaId, url, resizeMode = 'cover', style }: CachedPictureProps) {
  const address = useCachedMedia(mediaId, url);
  return (
    <View aria-hidden style={[styles.room, style]}>
      <GlimraImage remoteUrl={address} resizeMode={resizeMode} style={StyleSheet.absoluteFill} />
    </View>
  );
}

const styles = StyleSheet.create({ room: { overflow: 'hidden', backgroundColor: colors.neutral400 } });
