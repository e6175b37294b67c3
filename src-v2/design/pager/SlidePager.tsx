import { type ReactNode, useEffect, useRef, useState } from 'react';
import { type LayoutChangeEvent, type NativeScrollEvent, ScrollView, View } from 'react-native';
import { type SharedValue, useReducedMotion } from 'react-native-reanimated';
import { leftToRight } from '@/design/layout/left-to-right';

interface SlidePagerProps {
  /** The slide to show. `onIndexChange` is called when the rider swipes to another one. */
  index: number;
  onIndexChange: (index: number) => void;
  slides: ReactNode[];
  /** Follows the swipe: 0 at the first slide, 0.5 halfway to the second. */
  progress?: SharedValue<number>;
  /** Lets the slides show in the first frame, before the pager is measured. */
  expectedSize?: { width: number; height: number };
}

/** Slides side by side, each as large as the pager. */
export function SlidePager({ index, onIndexChange, slides, progress, expectedSize }: SlidePagerProps) {
  const scroll = useRef<ScrollView>(null);
  const inView = useRef(0);
  /** Where the pager is scrolling to by itself. The slides that it passes on the way weren't chosen. */
  const target = useRef<number>(undefined);
  const [size, setSize] = useState(expectedSize ?? { width: 0, height: 0 });
  const isStill = useReducedMotion();
  const placedWidth = useRef<number>(undefined);

  useEffect(() => {
    // At first, and when its width has changed, the slide is in its place at once.
    const isPlaced = placedWidth.current === size.width;
    placedWidth.current = size.width;
    if (inView.current === index && (isPlaced || index === 0)) return;
    if (inView.current !== index) target.current = index;
    scroll.current?.scrollTo({ x: index * size.width, animated: isPlaced && !isStill });
  }, [index, size.width, isStill]);

  const onScroll = ({ nativeEvent }: { nativeEvent: NativeScrollEvent }) => {
    progress?.set(nativeEvent.contentOffset.x / size.width);
    const seen = Math.round(nativeEvent.contentOffset.x / size.width);
    if (seen === inView.current || !(seen in slides)) return;
    inView.current = seen;
    if (target.current === undefined) onIndexChange(seen);
    if (target.current === seen) target.current = undefined;
  };

  return (
    <View
      style={{ flex: 1 }}
      onLayout={({ nativeEvent: { layout } }: LayoutChangeEvent) =>
        setSize({ width: layout.width, height: layout.height })
      }
    >
      {size.width > 0 && (
        <ScrollView
          ref={scroll}
          tabIndex={0}
          horizontal
          pagingEnabled
          bounces={false}
          showsHorizontalScrollIndicator={false}
          style={leftToRight}
          scrollEventThrottle={32}
          onScroll={onScroll}
          onScrollBeginDrag={() => {
            target.current = undefined;
          }}
        >
          {slides.map((slide, position) => (
            // biome-ignore lint/suspicious/noArrayIndexKey: the slides never change places
            <View key={position} style={size}>
              {slide}
            </View>
          ))}
        </ScrollView>
      )}
    </View>
  );
}
