import { type ReactNode, useState } from 'react';
import { Image, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

interface PictureOrFallbackProps {
  url: string | undefined;
  resizeMode?: 'cover' | 'contain';
  style: StyleProp<ViewStyle>;
  /** Stands in until the picture has loaded, and for good when it is out of reach. */
  children: ReactNode;
}

/** A decorative picture whose address comes from a setting or the backend. */
export function PictureOrFallback({ url, resizeMode = 'contain', style, children }: PictureOrFallbackProps) {
  const [loadedUrl, setLoadedUrl] = useState<string>();
  return (
    <View aria-hidden style={[{ overflow: 'hidden' }, style]}>
      {(!url || loadedUrl !== url) && children}
      {!!url && (
        <Image
          source={{ uri: url }}
          resizeMode={resizeMode}
          onLoad={() => setLoadedUrl(url)}
          style={StyleSheet.absoluteFill}
        />
      )}
    </View>
  );
}
