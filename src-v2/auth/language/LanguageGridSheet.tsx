/*
 * Lays out the languages as radio tiles, two to a row, in a sheet with a confirm button below
 * them. A tap on a tile goes out through onSelect and comes back as selectedLanguage, so the mark
 * moves only once the caller has stored the name. The confirm button hands that same name to
 * onConfirm. Nothing here opens or closes the sheet: that is up to whoever holds sheetRef.
 */
import type { RefObject } from 'react';
import { useWindowDimensions, View } from 'react-native';
import type { LanguageName } from '@/app/session/languages';
import type { AppLanguage } from '@/config/selectors';
import { Button } from '@/design/button/Button';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { PopUpModal } from '@/design/sheet/PopUpModal';
import type { SheetHandle } from '@/design/sheet/shared-refs/refs-context';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { useThemeColors } from '@/design/tokens/use-theme-colors';
import { LanguageOption } from './LanguageOption';

interface LanguageGridSheetProps {
  sheetRef: RefObject<SheetHandle | null>;
  languages: readonly AppLanguage[];
  /**
   * While this is undefined, no tile is marked and a press on the confirm button does nothing.
   */
  selectedLanguage?: LanguageName;
  onSelect: (name: LanguageName) => void;
  onConfirm: (name: LanguageName) => void;
}

/**
 * Starts a row at each even index: [A, B, C] gives { A, B } and { C, undefined }, and an empty
 * list gives no rows. The rendering has to check second for that reason.
 */
const inPairs = (languages: readonly AppLanguage[]) =>
  languages.flatMap((first, index) => (index % 2 === 0 ? [{ first, second: languages[index + 1] }] : []));

/** Shows all languages side by side. The caller keeps the choice until it is confirmed. */
export function LanguageGridSheet({
  sheetRef,
  languages,
  selectedLanguage,
  onSelect,
  onConfirm,
}: LanguageGridSheetProps) {
  const { bottom } = useSafeAreaInsets();
  // Caps the content at 85 % of the window, which is 680 for a height of 800, and follows the
  // window when it changes size.
  const { height } = useWindowDimensions();
  const { Button_for_modes_bg, Button_for_modes_text } = useThemeColors();

  const tile = (language: AppLanguage) => (
    <LanguageOption
      language={language}
      isSelected={language.name === selectedLanguage}
      onPress={() => onSelect(language.name)}
      showBadge
      testIDPrefix="language_grid_item"
    />
  );
  // An odd last row gets a hidden tile built from its first language. Without it the flex-1 tile
  // beside it would stretch over the whole row.
  return (
    <PopUpModal
      sheetRef={sheetRef}
      showHandle
      isScrollable
      borderRadius={24}
      maxDynamicContentSize={height * 0.85}
    >
      <View style={[tailwind.style('px-4 pt-2'), { marginBottom: bottom }]}>
        <Text
          textKey="ChooseALanguage"
          type="title-3"
          accessibilityRole="header"
          style={tailwind.style('px-2 mb-4')}
        />
        <View accessibilityRole="radiogroup" style={tailwind.style('gap-2 mb-4')}>
          {inPairs(languages).map(({ first, second }) => (
            <View key={first.name} style={tailwind.style('flex-row gap-2')}>
              {tile(first)}
              {second ? (
                tile(second)
              ) : (
                <LanguageOption
                  language={first}
                  isSelected={false}
                  onPress={() => undefined}
                  showBadge
                  testIDPrefix="language_grid_spacer"
                  hidden
                />
              )}
            </View>
          ))}
        </View>
        <Button
          type="primary"
          textKey="ConfirmAppLanguage"
          textColor={Button_for_modes_text}
          bgColor={Button_for_modes_bg}
          testID="language_grid_confirm"
          onPress={() => selectedLanguage && onConfirm(selectedLanguage)}
        />
      </View>
    </PopUpModal>
  );
}
