/*
 * Shows videos as pages of a snapping list inside a full-screen modal. The height measured for the
 * window goes to the list and to each card alike, so that one snap step is exactly one page.
 * Scrolling reports the page in view to `turnTo`, and the page number kept there decides which
 * card plays. Hiding the modal takes the play flag from every card.
 */
import { FlashList } from '@shopify/flash-list';
import { useState } from 'react';
import { StatusBar, StyleSheet, useWindowDimensions, View } from 'react-native';
import { GlimraModal } from '../kit/GlimraModal';
import { colors } from '../kit/tokens';
import { words } from '../kit/words';
import type { MediaItem } from '../media/media-item';
import { viewMedia } from '../media/media-state';
import { useSolePlayback } from '../media/use-sole-playback';
import { VideoCard } from './VideoCard';

interface ReelPlayerModalProps {
  videos: MediaItem[];
  visible: boolean;
  onClose: () => void;
}

/**
 * A page is in view once half of it shows, with no minimum time, so the next video starts while
 * the page is still sliding in.
 */
const viewabilityConfig = { itemVisiblePercentThreshold: 50, minimumViewTime: 0 };

/** Portrait videos in full screen, one on each page. Only the page in view plays. */
export function ReelPlayerModal({ videos, visible, onClose }: ReelPlayerModalProps) {
  // The window's height serves for the first drawing; the layout event then puts the height really
  // available in its place.
  const [pageHeight, setPageHeight] = useState(useWindowDimensions().height);
  // Paging begins at the first entry, so the caller has to put the pressed video at the front of
  // `videos`.
  const [currentPage, setCurrentPage] = useState(0);
  useSolePlayback(visible, onClose);

  /** Each start of a video is a view. The card that opened the pager has counted the first. */
  function turnTo(page: number) {
    // The list may report the current page again, which mustn't count as a view. Turning back to
    // an earlier page does count.
    const video = videos[page];
    if (video && page !== currentPage) viewMedia(video.id);
    setCurrentPage(page);
  }

  return (
    <GlimraModal visible={visible} animationType="slide" aria-label={words.videos} onClose={onClose}>
      <StatusBar barStyle="light-content" />
      <View style={styles.window} onLayout={event => setPageHeight(event.nativeEvent.layout.height)}>
        <FlashList
          testID="reel-pager"
          data={videos}
          keyExtractor={video => video.id}
          extraData={[pageHeight, currentPage, visible]}
          pagingEnabled
          snapToAlignment="start"
          snapToInterval={pageHeight > 0 ? pageHeight : undefined}
          decelerationRate="fast"
          disableIntervalMomentum
          bounces={false}
          showsVerticalScrollIndicator={false}
          drawDistance={pageHeight}
          viewabilityConfig={viewabilityConfig}
          onViewableItemsChanged={({ viewableItems: [first] }) =>
            first?.isViewable && turnTo(first.index ?? 0)
          }
          renderItem={({ item, index }) => (
            <VideoCard
              key={item.id}
              video={item}
              listHeight={pageHeight}
              isPlaying={visible && index === currentPage}
              onBackPress={onClose}
            />
          )}
        />
      </View>
    </GlimraModal>
  );
}

const styles = StyleSheet.create({ window: { flex: 1, backgroundColor: colors.neutral1000 } });
