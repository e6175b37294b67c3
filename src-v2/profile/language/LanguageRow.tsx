/*
 * Shows the current language in a row and opens a bottom sheet to pick another. The row and the
 * sheet meet in one ref: a press presents the sheet, and the selector dismisses it through the
 * same ref. A pick goes to chooseLanguage, which works in the background, so the row changes when
 * the shown language does and not at the tap.
 */
import { useRef } from 'react';
import { useWindowDimensions, View } from 'react-native';
import { useAppSelector } from '@/app/store/hooks';
import { getAppLanguages } from '@/config/selectors';
import { LineIcon } from '@/design/icons/LineIcon';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { Pressable } from '@/design/press/pressables';
import { PopUpModal } from '@/design/sheet/PopUpModal';
import type { SheetHandle } from '@/design/sheet/shared-refs/refs-context';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { colors } from '@/design/tokens/colors';
import { getLanguageDisplayName } from '@/i18n/languages';
import { chooseLanguage } from './choose-language';
import { highestLanguageSheet, LanguageSelector } from './LanguageSelector';
import { useShownLanguage } from './use-shown-language';

/** The rider's language among the settings, and the sheet that changes it. */
export function LanguageRow() {
  const languages = useAppSelector(getAppLanguages);
  const shown = useShownLanguage();
  // Null until the sheet has mounted, hence the optional calls; a press before that does nothing.
  const sheet = useRef<SheetHandle>(null);
  // Counted twice on purpose: with an inset of 34 the sheet may grow 34 higher and its content
  // gets 34 of padding, so the inset takes no room from the list.
  const { bottom } = useSafeAreaInsets();
  // The hook follows the window, so the limit is worked out again after a rotation.
  const { height } = useWindowDimensions();
  return (
    <View>
      <Pressable
        testID="choose-language"
        eventName="choose-language"
        accessibilityRole="button"
        onPress={() => sheet.current?.present()}
        style={tailwind.style('flex-row items-center gap-3 bg-white rounded-3xl p-5')}
      >
        <LineIcon name="globe" />
        <Text textKey="Language" type="subhead-1" style={tailwind.style('flex-1')} />
        <Text
          textWithoutTranslation={getLanguageDisplayName(shown)}
          type="subhead-2"
          style={tailwind.style('text-neutral700')}
        />
        <LineIcon name="chevron-right" size={20} color={colors.neutral600} />
      </Pressable>
      <PopUpModal
        sheetRef={sheet}
        showHandle
        maxDynamicContentSize={highestLanguageSheet(height) + bottom}
        backgroundStyle={{ backgroundColor: colors.white, borderRadius: 24 }}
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
