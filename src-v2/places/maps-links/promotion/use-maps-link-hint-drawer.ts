import { useState } from 'react';
import type { LayoutChangeEvent } from 'react-native';
import { Easing, useAnimatedStyle, withTiming } from 'react-native-reanimated';
import { useTheme } from '@/design/theme/theme';

/**
 * How far the drawer reaches up behind the card of the inputs, so that the card's round corners leave no gap.
 */
export const TUCK = 16;
/** How much narrower than that card it is on each side. */
export const CARD_MARGIN = 10;

const UNMEASURED_HEIGHT = 36;
const slide = { duration: 550, easing: Easing.bezier(0.22, 0.9, 0.24, 1) };

/** The drawer's movement and colours. Its slot grows by the height of its row. */
export function useMapsLinkHintDrawer({ isOpen }: { isOpen: boolean }) {
  const theme = useTheme();
  const [rowHeight, setRowHeight] = useState(UNMEASURED_HEIGHT);
  const slotStyle = useAnimatedStyle(() => ({ height: withTiming(TUCK + (isOpen ? rowHeight : 0), slide) }));
  return {
    slotStyle,
    rowHeight,
    onRowLayout: ({ nativeEvent }: LayoutChangeEvent) => setRowHeight(Math.ceil(nativeEvent.layout.height)),
    panelColor: theme.infoSoft,
    glintColor: theme.info,
  };
}
