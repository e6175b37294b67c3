/*
 * Shows the allowed languages as a scrolling list of radio items, in which one tap both chooses
 * and closes. The selected name and both callbacks belong to the caller. The height of the list is
 * worked out from the window, and the limit for the sheet around it is exported from the same
 * formula, so the two stay in step.
 */
import { BottomSheetFlatList } from '@gorhom/bottom-sheet';
import { useWindowDimensions, View } from 'react-native';
import type { LanguageName } from '@/app/session/languages';
import type { AppLanguage } from '@/config/selectors';
import { TouchableOpacity } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useThemeColors } from '@/design/tokens/use-theme-colors';
import { toEnglishName } from '@/i18n/languages';

interface LanguageItemProps {
  language: AppLanguage;
  isSelected: boolean;
  onPress: () => void;
}

/**
 * The border is two wide whether selected or not and only its colour changes, so the list doesn't
 * shift when the choice moves. The label replaces the two texts for screen readers and carries the
 * name as it is stored, such as HINDI.
 */
function LanguageItem({ language: { name, translatedName }, isSelected, onPress }: LanguageItemProps) {
  const theme = useTheme();
  const { Border_primraryHigh } = useThemeColors();
  return (
    <TouchableOpacity
      testID={`language_select_item_${name}`}
      eventName="language_select_item"
      eventProps={{ name }}
      accessibilityRole="radio"
      accessibilityLabel={`${translatedName}, ${name}`}
      aria-checked={isSelected}
      onPress={onPress}
      style={[
        theme.style('items-start bg-surface border-2 border-fill rounded-2xl px-4 py-3 mb-2'),
        isSelected && { borderColor: Border_primraryHigh },
      ]}
    >
      <Text textWithoutTranslation={translatedName} type="subhead-1" />
      <Text textWithoutTranslation={toEnglishName(name)} type="body-subtext" />
    </TouchableOpacity>
  );
}

interface LanguageSelectorProps {
  selectedLanguage: LanguageName;
  onLanguageSelect: (name: LanguageName) => void;
  allowedLanguages: readonly AppLanguage[];
  onClose: () => void;
}

/**
 * A window 800 high gives 800 * 0.7 - 130 = 430 for the list.
 */
const longestList = (windowHeight: number) => windowHeight * 0.7 - 130;
/**
 * Room for what stands above the list. With the 430 from a window of 800 the sheet may be 500
 * high. A change to the padding or the title below has to be matched here, or the limit no longer
 * fits the content.
 */
const HANDLE_AND_TITLE = 70;

/**
 * The greatest height of the sheet. Without this limit it would make room for the whole list, even for what
 * is scrolled away.
 */
export const highestLanguageSheet = (windowHeight: number) => HANDLE_AND_TITLE + longestList(windowHeight);

/** The body of a sheet in which a tap chooses the language. */
export function LanguageSelector({
  selectedLanguage,
  onLanguageSelect,
  allowedLanguages,
  onClose,
}: LanguageSelectorProps) {
  const theme = useTheme();
  const { height } = useWindowDimensions();
  return (
    <View style={theme.style('bg-surface rounded-t-3xl px-4 pt-2')}>
      <Text
        textKey="SelectLanguage"
        type="subhead-700"
        accessibilityRole="header"
        style={theme.style('px-2 mb-4')}
      />
      <BottomSheetFlatList
        data={allowedLanguages}
        keyExtractor={({ name }: AppLanguage) => name}
        showsVerticalScrollIndicator={false}
        style={{ maxHeight: longestList(height) }}
        renderItem={({ item }: { item: AppLanguage }) => (
          <LanguageItem
            language={item}
            isSelected={item.name === selectedLanguage}
            onPress={() => {
              // The choice is handed over before the sheet closes, so the caller has the name by
              // the time onClose runs.
              onLanguageSelect(item.name);
              onClose();
            }}
          />
        )}
      />
    </View>
  );
}
