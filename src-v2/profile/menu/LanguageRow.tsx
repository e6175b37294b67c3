/*
 * Puts the shown language into a settings row and lets the rider change it in a sheet. The row
 * opens the sheet through a ref, and the selector inside reports the pick and closes the sheet by
 * the same ref. Switching runs on its own after the tap, and the row's value follows the shown
 * language.
 */
import { useRef } from 'react';
import { useWindowDimensions, View } from 'react-native';
import { useAppSelector } from '@/app/store/hooks';
import { chooseLanguage } from '@/auth/language/choose-language';
import { highestLanguageSheet, LanguageSelector } from '@/auth/language/LanguageSelector';
import { useShownLanguage } from '@/auth/language/use-shown-language';
import { LineIcon } from '@/design/icons/LineIcon';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { PopUpModal } from '@/design/sheet/PopUpModal';
import type { SheetHandle } from '@/design/sheet/shared-refs/refs-context';
import { useTheme } from '@/design/theme/theme';
import { getLanguageDisplayName } from '@/i18n/languages';
import { selectOfferedLanguages } from '@/i18n/offered-languages';
import { ProfileOption } from './ProfileOption';

/** The rider's language among the settings, and the sheet that changes it. */
export function LanguageRow({ isLastItem }: { isLastItem: boolean }) {
  // The sheet's background is set from the theme directly, so that it follows the theme like the
  // rest of the row.
  const theme = useTheme();
  const languages = useAppSelector(selectOfferedLanguages);
  const shown = useShownLanguage();
  // Opening and closing go through this handle, so the row needs no open state.
  const sheet = useRef<SheetHandle>(null);
  // Added to the height limit and again as padding: for an inset of 20, both grow by 20 and the
  // list keeps its full room.
  const { bottom } = useSafeAreaInsets();
  const { height } = useWindowDimensions();
  return (
    <View>
      <ProfileOption
        testID="choose-language"
        icon={<LineIcon name="globe" />}
        textKey="Language"
        value={getLanguageDisplayName(shown)}
        onPress={() => sheet.current?.present()}
        isLastItem={isLastItem}
      />
      <PopUpModal
        sheetRef={sheet}
        showHandle
        maxDynamicContentSize={highestLanguageSheet(height) + bottom}
        backgroundStyle={{ backgroundColor: theme.surface, borderRadius: 24 }}
        contentStyle={{ paddingBottom: bottom }}
      >
        <LanguageSelector
          selectedLanguage={shown}
          allowedLanguages={languages}
          onLanguageSelect={name => void chooseLanguage(name)}
          onClose={() => sheet.current?.dismiss()}
        />
      </PopUpModal>
    </View>
  );
}
