/*
 * Turns the owner's `isOpen` flag into calls on a pop-up sheet's handle, and reports back through
 * `onClose` when the sheet has closed. A ref remembers whether the sheet is up, since the flag and
 * the sheet can change at different times. The content is built from the keys and actions given.
 */
import { type ReactNode, useEffect, useRef } from 'react';
import { View } from 'react-native';
import type { AnyTextKey } from '@/i18n/translate';
import type { TranslationArg } from '@/i18n/translation-args';
import type { ButtonProps } from '../button/Button';
import { Button } from '../button/Button';
import { IconTile, type IconTileProps } from '../icons/IconTile';
import { useSafeAreaInsets } from '../layout/use-safe-area-insets';
import { Text } from '../text/Text';
import { useTheme } from '../theme/theme';
import { PopUpModal } from './PopUpModal';
import type { SheetHandle } from './shared-refs/refs-context';

export interface OpenSheet {
  isOpen: boolean;
  /** Called when the sheet has closed, whatever closed it. */
  onClose: () => void;
}

/**
 * `args` fill both the title and the description. The `testID` of each action is also its React
 * key, so no two may be alike.
 */
interface QuestionSheetProps extends OpenSheet {
  icon?: Omit<IconTileProps, 'size'>;
  titleKey: AnyTextKey;
  descriptionKey?: AnyTextKey;
  args?: readonly TranslationArg[];
  /** The first is the main one. Each logs its press under its `testID`. */
  actions: readonly (ButtonProps & { testID: string })[];
  children?: ReactNode;
}

/** A sheet that asks one thing, with its answers as buttons. */
export function QuestionSheet({
  isOpen,
  onClose,
  icon,
  titleKey,
  descriptionKey,
  args,
  actions,
  children,
}: QuestionSheetProps) {
  const theme = useTheme();
  const { bottom } = useSafeAreaInsets();
  const sheet = useRef<SheetHandle>(null);
  // Keeps the effect from dismissing a sheet that was never presented, as on a first render with
  // `isOpen` false.
  const isShown = useRef(false);
  useEffect(() => {
    if (isOpen) sheet.current?.present();
    else if (isShown.current) sheet.current?.dismiss();
    isShown.current = isOpen;
  }, [isOpen]);

  // Resets the ref before telling the owner, so that `isOpen` turning false in answer doesn't
  // dismiss the sheet again. `onClose` also runs after the owner itself has closed the sheet. An
  // owner that leaves `isOpen` true can't reopen it, because the effect waits for a change.
  const noteClosed = () => {
    isShown.current = false;
    onClose();
  };

  return (
    <PopUpModal sheetRef={sheet} isScrollable showHandle borderRadius={24} onDismissed={noteClosed}>
      <View style={[theme.style('gap-4 px-5 pt-2'), { paddingBottom: bottom }]}>
        {icon && <IconTile look="accent" size={56} {...icon} />}
        <View style={theme.style('gap-1')}>
          <Text textKey={titleKey} args={args} type="title-3" accessibilityRole="header" />
          {descriptionKey && <Text textKey={descriptionKey} args={args} type="body-2" tone="muted" />}
        </View>
        {children}
        <View style={theme.style('gap-2 mt-1')}>
          {actions.map((action, index) => (
            <Button key={action.testID} type={index === 0 ? 'primary' : 'secondary'} {...action} />
          ))}
        </View>
      </View>
    </PopUpModal>
  );
}
