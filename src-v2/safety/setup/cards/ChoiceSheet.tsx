/*
 * Shows a heading, a message and two buttons of equal width in a pop-up sheet. The caller holds
 * the ref and opens the sheet through it; nothing here closes it, so the handlers in decline and
 * accept have to.
 */
import type { RefObject } from 'react';
import { View } from 'react-native';
import type { ButtonProps } from '@/design/button/Button';
import { Button } from '@/design/button/Button';
import { PopUpModal } from '@/design/sheet/PopUpModal';
import { SheetFrame } from '@/design/sheet/SheetFrame';
import type { SheetHandle } from '@/design/sheet/shared-refs/refs-context';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';

/**
 * The handle may be null, for instance before the sheet has mounted, so callers use ?. on it.
 */
export type SheetRef = RefObject<SheetHandle | null>;

interface ChoiceSheetProps {
  sheetRef: SheetRef;
  testID: string;
  /**
   * Title and message are shown as they are, so they must arrive translated.
   */
  title: string;
  message: string;
  /**
   * onPress is required here, unlike in accept, because the hardware back button calls the same
   * handler. These props are spread after type="secondary", so a type given here wins.
   */
  decline: ButtonProps & { onPress(): void };
  accept: ButtonProps;
}

/** A question with two answers side by side. The back button declines. */
export function ChoiceSheet({ sheetRef, testID, title, message, decline, accept }: ChoiceSheetProps) {
  const theme = useTheme();
  return (
    <PopUpModal sheetRef={sheetRef} isScrollable onHardwareBackPress={decline.onPress}>
      <SheetFrame testID={testID}>
        <Text
          textWithoutTranslation={title}
          type="title-3"
          accessibilityRole="header"
          style={theme.style('text-center')}
        />
        <Text
          textWithoutTranslation={message}
          type="body-2"
          tone="muted"
          style={theme.style('text-center')}
        />
        <View style={theme.style('flex-row gap-3 pt-2')}>
          <View style={theme.style('flex-1')}>
            <Button type="secondary" {...decline} />
          </View>
          <View style={theme.style('flex-1')}>
            <Button {...accept} />
          </View>
        </View>
      </SheetFrame>
    </PopUpModal>
  );
}
