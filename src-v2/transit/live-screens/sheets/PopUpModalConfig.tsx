import type { ReactNode, RefObject } from 'react';
import { View } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { Pressable } from '@/design/press/pressables';
import { PopUpModal } from '@/design/sheet/PopUpModal';
import { ShownSheet } from '@/design/sheet/ShownSheet';
import type { SheetHandle } from '@/design/sheet/shared-refs/refs-context';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';

const YELLOW = '#FFDF6A';

function CloseButton({ onPress }: { onPress(): void }) {
  const theme = useTheme();
  const t = useTranslate();
  return (
    <Pressable
      testID="close-button"
      eventName="close-button"
      accessibilityRole="button"
      accessibilityLabel={t('Close')}
      hitSlop={4}
      onPress={onPress}
      style={theme.style('absolute top-4 right-4 w-10 h-10 items-center justify-center rounded-full bg-fill')}
    >
      <LineIcon name="close" size={18} />
    </Pressable>
  );
}

interface PopUpModalConfigProps {
  testID: string;
  /** Without it, the sheet is open for as long as it is rendered. */
  sheetRef?: RefObject<SheetHandle | null>;
  /** Called once the sheet has closed, whatever closed it. */
  onClosePress?(): void;
  /** True for a pop-up that interrupts the rider: it is yellow. Sheets that the rider opens are white. */
  isNotice?: boolean;
  picture?: ReactNode;
  title: string;
  message?: string;
  children?: ReactNode;
}

/** The frame of every sheet of the live journey. */
export function PopUpModalConfig({
  testID,
  sheetRef,
  onClosePress,
  isNotice = false,
  picture,
  title,
  message,
  children,
}: PopUpModalConfigProps) {
  const theme = useTheme();
  const { bottom } = useSafeAreaInsets();
  const close = () => (sheetRef ? sheetRef.current?.dismiss() : onClosePress?.());
  const align = theme.style(picture ? 'text-center' : 'pr-12');
  const look = {
    showHandle: false,
    backgroundStyle: { backgroundColor: isNotice ? YELLOW : theme.surface, borderRadius: 28 },
  };
  const content = (
    <View testID={testID} style={[theme.style('gap-3 px-4 pt-6'), { paddingBottom: bottom }]}>
      {picture}
      <View style={theme.style('gap-1 pb-2')}>
        <Text
          textWithoutTranslation={title}
          type={picture ? 'title-2' : 'title-3'}
          accessibilityRole="header"
          style={align}
        />
        {!!message && (
          <Text
            textWithoutTranslation={message}
            type="body-2"
            tone={isNotice ? 'text' : 'muted'}
            style={align}
          />
        )}
      </View>
      {children}
      <CloseButton onPress={close} />
    </View>
  );
  return sheetRef ? (
    <PopUpModal sheetRef={sheetRef} isScrollable stackBehavior="replace" onDismissed={onClosePress} {...look}>
      {content}
    </PopUpModal>
  ) : (
    // A ticket that is open stays below it.
    <ShownSheet stackBehavior="push" onClose={close} {...look}>
      {content}
    </ShownSheet>
  );
}
