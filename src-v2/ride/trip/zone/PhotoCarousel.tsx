/*
 * Shows a row of pictures that snaps page by page, with dots below that tell which one is in
 * sight. Scrolling sets the page number, and the dots are drawn from it; nothing scrolls the other
 * way round, from number to page.
 */
import { type ReactElement, useState } from 'react';
import { ScrollView, useWindowDimensions, View } from 'react-native';
import { Image } from '@/design/pictures/Image';
import { tailwind } from '@/design/styling/utility-classes';

interface PhotoCarouselProps {
  /** Names, addresses, or drawings that fill their page. */
  images: readonly (string | ReactElement)[];
  /**
   * Sets the height of the carousel and of each page; the width is the window's.
   */
  carouselHeight: number;
}

/** Photos as wide as the screen, one to a page. */
export function PhotoCarousel({ images, carouselHeight }: PhotoCarouselProps) {
  const { width } = useWindowDimensions();
  // Worked out from the scroll offset, rounded to the nearest page: on pages 390 wide, an offset
  // of 200 gives 0.51 and so page 1, while 190 still gives 0. A width of 0 counts as page 0, as
  // dividing by it would give no usable number.
  const [page, setPage] = useState(0);
  if (images.length === 0) return <View />;
  const size = { width, height: carouselHeight };
  // Pairs each picture with its place, which serves as key, so the same picture may come twice.
  const pages = [...images.entries()];
  return (
    <View aria-hidden style={{ height: carouselHeight }}>
      <ScrollView
        horizontal
        pagingEnabled
        showsHorizontalScrollIndicator={false}
        scrollEventThrottle={100}
        onScroll={({ nativeEvent: { contentOffset, layoutMeasurement } }) =>
          setPage(layoutMeasurement.width ? Math.round(contentOffset.x / layoutMeasurement.width) : 0)
        }
      >
        {pages.map(([place, image]) => (
          <View key={place} style={size}>
            {typeof image === 'string' ? <Image image={image} resizeMode="cover" style={size} /> : image}
          </View>
        ))}
      </ScrollView>
      <View style={tailwind.style('absolute bottom-4 self-center flex-row gap-1')}>
        {pages.length > 1 &&
          pages.map(([place]) => (
            <View
              key={place}
              style={{
                width: place === page ? 18 : 6,
                height: 6,
                borderRadius: 3,
                backgroundColor: '#FFFFFF',
                opacity: place === page ? 1 : 0.5,
              }}
            />
          ))}
      </View>
    </View>
  );
}
