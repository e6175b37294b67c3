/*
 * Gives the pop-up sheets their common frame, with a title row above the contents and a close
 * button, and lets their rows enter in turn. `FerroxSheet` lays out whatever children it gets, and
 * a caller wraps each row in `EnteringRow` to have it animated.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';
import Animated from 'react-native-reanimated';
import { LineIcon } from '@/design/icons/LineIcon';
import type { LineIconName } from '@/design/icons/line-icons';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { useMountEnterStyle } from '@/design/motion/use-mount-enter-style';
import { ShownSheet } from '@/design/sheet/ShownSheet';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import type { AnyTextKey } from '@/i18n/translate';
import { useFerroxPalette } from './ferrox-palette';

interface FerroxSheetProps {
  titleKey: AnyTextKey;
  icon?: LineIconName;
  /**
   * Passed on to `ShownSheet`. The frame doesn't hide itself by any state of its own.
   */
  onClose(): void;
  children: ReactNode;
}

/** The frame of the design's pop-up sheets. */
export function FerroxSheet({ titleKey, icon, onClose, children }: FerroxSheetProps) {
  // The bottom inset becomes padding, so the last control stays clear of the system's gesture
  // area.
  const { bottom } = useSafeAreaInsets();
  const { bgCard, offerSheetTitle } = useFerroxPalette();
  return (
    <ShownSheet showCloseButton backgroundColor={bgCard} onClose={onClose}>
      <View style={[tailwind.style('gap-3 px-4 pt-6'), { paddingBottom: bottom }]}>
        <View style={tailwind.style('flex-row items-center gap-2')}>
          {icon && <LineIcon name={icon} size={20} />}
          <Text
            textKey={titleKey}
            type="title-3"
            accessibilityRole="header"
            style={{ color: offerSheetTitle }}
          />
        </View>
        {children}
      </View>
    </ShownSheet>
  );
}

/** A sheet's rows come in one after the other. */
export function EnteringRow({ index, children }: { index: number; children: ReactNode }) {
  // The first row starts after 100 ms and each further one 60 ms later, so index 3 starts after
  // 280 ms.
  const entering = useMountEnterStyle({ delay: 100 + 60 * index, fromTranslateY: 8 });
  return <Animated.View style={entering}>{children}</Animated.View>;
}
