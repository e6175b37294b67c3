import { type ComponentProps, useRef } from 'react';
import { type NativeScrollEvent, type NativeSyntheticEvent, ScrollView } from 'react-native';

/** The rider counts as being at the end while so little is below. */
const NEAR_END = 40;

/**
 * A conversation from its oldest entry to the newest, which is also how a screen reader reads it. It opens at
 * its end and stays there as more comes, unless the rider reads further up.
 */
export function ConversationLog(props: ComponentProps<typeof ScrollView>) {
  const list = useRef<ScrollView>(null);
  const isAtEnd = useRef(true);
  const knownHeight = useRef<number>(undefined);
  const showEnd = () => {
    if (isAtEnd.current) list.current?.scrollToEnd({ animated: false });
  };
  const noteScroll = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    const { contentOffset, contentSize, layoutMeasurement } = nativeEvent;
    // What has just come below isn't shown yet. That doesn't mean that the rider has gone further up.
    if (Math.abs(contentSize.height - (knownHeight.current ?? contentSize.height)) > 1) return;
    isAtEnd.current = contentOffset.y + layoutMeasurement.height >= contentSize.height - NEAR_END;
  };
  return (
    <ScrollView
      ref={list}
      role="log"
      tabIndex={0}
      keyboardShouldPersistTaps="handled"
      scrollEventThrottle={100}
      onScroll={noteScroll}
      onContentSizeChange={(_width, height) => {
        knownHeight.current = height;
        showEnd();
      }}
      onLayout={showEnd}
      {...props}
    />
  );
}
