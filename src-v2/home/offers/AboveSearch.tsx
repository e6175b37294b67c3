import type { ReactNode } from 'react';
import { type LayoutChangeEvent, View } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withDelay, withTiming } from 'react-native-reanimated';
import { dispatch } from '@/app/store/store';
import { useAnimatedContextValues } from '@/design/sheet-position/AnimatedValuesProvider';
import { homeCardMeasured } from './home-card-slice';

/** After this time the card opens even if the sheet hasn't risen, as at a height that no card changes. */
const RISING_MS = 600;
const OPENING_MS = 260;

const UNKNOWN = -1;

interface AboveSearchProps {
  /** What stands there without a card, and until the card's code has come. */
  plain: ReactNode;
  card(place: { whileLoading: ReactNode; onLayout(event: LayoutChangeEvent): void }): ReactNode;
}

/**
 * The room above "Where are you going?". A card mostly comes when the rider can press already: the
 * sheet then rises by the card's height, and the card opens just as far as the sheet has risen, so that
 * all below it stays where it is.
 */
export function AboveSearch({ plain, card }: AboveSearchProps) {
  const { sheetAnimatedPosition: sheetTop } = useAnimatedContextValues();
  const plainHeight = useSharedValue(UNKNOWN);
  const cardHeight = useSharedValue(UNKNOWN);
  const startTop = useSharedValue(0);
  const opened = useSharedValue(0);

  const onPlain = ({ nativeEvent: { layout } }: LayoutChangeEvent) => {
    plainHeight.set(layout.height);
    cardHeight.set(UNKNOWN);
    opened.set(0);
    dispatch(homeCardMeasured({ plain: layout.height }));
  };
  const onCard = ({ nativeEvent: { layout } }: LayoutChangeEvent) => {
    if (cardHeight.get() === UNKNOWN) {
      startTop.set(sheetTop.get());
      opened.set(withDelay(RISING_MS, withTiming(1, { duration: OPENING_MS })));
    }
    cardHeight.set(layout.height);
    dispatch(homeCardMeasured({ card: layout.height }));
  };

  const room = useAnimatedStyle(() => {
    const least = plainHeight.get();
    if (least === UNKNOWN || opened.get() === 1) return { height: 'auto', overflow: 'visible' };
    const more = Math.max(0, cardHeight.get() - least);
    const risen = Math.max(startTop.get() - sheetTop.get(), opened.get() * more);
    return { height: least + Math.min(more, Math.max(0, risen)), overflow: 'hidden' };
  });
  return (
    <Animated.View style={room}>
      {card({ whileLoading: <View onLayout={onPlain}>{plain}</View>, onLayout: onCard })}
    </Animated.View>
  );
}
