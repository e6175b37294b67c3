/*
 * Shows a round icon button that opens a sheet with the transit preferences. Both ends share one
 * ref: the button presents the sheet through it, and the form's onClose, called after a successful
 * save, dismisses it.
 */
import { useRef } from 'react';
import { Keyboard } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { PopUpModal } from '@/design/sheet/PopUpModal';
import type { SheetHandle } from '@/design/sheet/shared-refs/refs-context';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { EditTransit } from './EditTransit';
import { preferenceTexts } from './preference-texts';

/** Opens the transit preferences from the header of a search. */
export function EditTransitButton() {
  const theme = useTheme();
  const t = useTranslate();
  // Starts as null and is filled through the modal's sheetRef, hence the optional calls.
  const sheet = useRef<SheetHandle>(null);
  return (
    <>
      <Pressable
        testID="edit-transit-button"
        eventName="edit-transit-button"
        accessibilityRole="button"
        accessibilityLabel={t(preferenceTexts.EditTransitPreferences)}
        hitSlop={8}
        onPress={() => {
          // The search may have its field focused, so the keyboard is put away before the sheet
          // comes up.
          Keyboard.dismiss();
          sheet.current?.present();
        }}
        style={theme.style('w-10 h-10 items-center justify-center rounded-full bg-fill')}
      >
        <LineIcon name="sliders" size={20} />
      </Pressable>
      <PopUpModal sheetRef={sheet} isScrollable borderRadius={24}>
        <EditTransit onClose={() => sheet.current?.dismiss()} />
      </PopUpModal>
    </>
  );
}
