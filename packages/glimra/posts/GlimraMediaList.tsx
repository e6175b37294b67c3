import { FlashList } from '@shopify/flash-list';
import type { ReactElement } from 'react';
import { StyleSheet, View } from 'react-native';
import type { MediaItem } from '../media/media-item';
import { canBeDrawn, GlimraMediaItem } from './GlimraMediaItem';

interface GlimraMediaListProps {
  items: MediaItem[];
  header?: ReactElement;
  /** Stands in for the posts when none can be drawn. */
  empty?: ReactElement;
}

/** Posts one below the other. Only those near the screen are drawn. */
export function GlimraMediaList({ items, header, empty }: GlimraMediaListProps) {
  const verticalVideos = items.filter(item => item.media_type === 'VerticalVideo');
  return (
    <FlashList
      testID="media-list"
      data={items.filter(canBeDrawn)}
      keyExtractor={item => item.id}
      // Banners that arrive late push the posts down, instead of opening above the screen.
      maintainVisibleContentPosition={{ disabled: true }}
      ListHeaderComponent={header}
      ListEmptyComponent={empty}
      renderItem={({ item }) => (
        <View style={styles.cell}>
          <GlimraMediaItem item={item} verticalVideos={verticalVideos} />
        </View>
      )}
    />
  );
}

const styles = StyleSheet.create({ cell: { paddingHorizontal: 16, paddingBottom: 16 } });
