import { useState } from 'react';
import { View } from 'react-native';
import Animated, { Easing, useAnimatedStyle, withTiming } from 'react-native-reanimated';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { mapsLinkTexts } from '../maps-link-texts';

const HINT = mapsLinkTexts.HaveaGoogleMapslinkPasteitinthesearchfield;
const UNMEASURED_HEIGHT = 36;
const slide = { duration: 550, easing: Easing.bezier(0.22, 0.9, 0.24, 1) };

/** Slides out from under the search's inputs for a few seconds. */
export function MapsLinkHintDrawer({ isOpen, onDismiss }: { isOpen: boolean; onDismiss(): void }) {
  const t = useTranslate();
  const theme = useTheme();
  const [rowHeight, setRowHeight] = useState(UNMEASURED_HEIGHT);
  const slot = useAnimatedStyle(() => ({ height: withTiming(isOpen ? rowHeight : 0, slide) }));
  return (
    <Animated.View aria-hidden={!isOpen} style={[theme.style('mx-8 overflow-hidden'), slot]}>
      <View
        testID="search-maps-link-drawer"
        onLayout={({ nativeEvent }) => setRowHeight(Math.ceil(nativeEvent.layout.height))}
        style={theme.style(
          'absolute bottom-0 left-0 right-0 flex-row items-center gap-2 pl-3 rounded-b-2xl bg-infoSoft',
        )}
      >
        <LineIcon name="link" size={16} color={theme.info} />
        <Text textKey={HINT} type="body-7" tone="info" style={theme.style('flex-1 py-2')} />
        <Pressable
          testID="search-maps-link-dismiss"
          eventName="search-maps-link-dismiss"
          accessibilityRole="button"
          accessibilityLabel={t('Close')}
          disabled={!isOpen}
          onPress={onDismiss}
          style={theme.style('w-10 h-10 items-center justify-center')}
        >
          <LineIcon name="close" size={16} color={theme.info} />
        </Pressable>
      </View>
    </Animated.View>
  );
}

export function MapsLinkTip() {
  const theme = useTheme();
  return (
    <View testID="search-maps-link-tip" style={theme.style('flex-row items-center gap-2 px-6 pt-2')}>
      <LineIcon name="link" size={14} strokeWidth={2.3} color={theme.muted} />
      <Text textKey={HINT} type="body-6" tone="muted" style={theme.style('flex-1')} />
    </View>
  );
}
