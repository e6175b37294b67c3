/*
 * Draws one language as a radio tile: a badge with a letter of its script, its own name above its
 * English name, and a round mark. The tile keeps no state; isSelected comes from the caller and
 * decides border, tint, badge and mark together, all in one accent colour. A hidden tile goes
 * through the same layout, so it takes up exactly the space of a visible one.
 */
import { View } from 'react-native';
import type { AppLanguage } from '@/config/selectors';
import { TouchableOpacity } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useThemeColors } from '@/design/tokens/use-theme-colors';
import { getScriptLetter, toEnglishName } from '@/i18n/languages';

interface LanguageOptionProps {
  language: AppLanguage;
  isSelected: boolean;
  onPress: () => void;
  showBadge?: boolean;
  /**
   * Serves as eventName too, so a change here alters the event as well as the test id, which is
   * put together as in language_grid_item_HINDI.
   */
  testIDPrefix: string;
  /** Takes its place in the row without showing. */
  hidden?: boolean;
}

interface MarkProps {
  isSelected: boolean;
  accent: string;
}

/**
 * Hidden from screen readers, since the letter would only be noise before the name of the
 * language.
 */
const ScriptBadge = ({ letter, isSelected, accent }: MarkProps & { letter: string }) => {
  const theme = useTheme();
  return (
    <View
      aria-hidden
      style={[
        theme.style('w-9 h-9 rounded-xl items-center justify-center bg-fill'),
        isSelected && { backgroundColor: accent },
      ]}
    >
      <Text
        textWithoutTranslation={letter}
        type="callout"
        accessible={false}
        tone={isSelected ? 'onPrimary' : 'text'}
      />
    </View>
  );
};

/**
 * Purely visual: the checked state is announced by the tile itself through aria-checked.
 */
const RadioMark = ({ isSelected, accent }: MarkProps) => {
  const theme = useTheme();
  return (
    <View
      aria-hidden
      style={[
        theme.style('w-5 h-5 rounded-full border-2 border-faint items-center justify-center'),
        isSelected && { borderColor: accent, backgroundColor: accent },
      ]}
    >
      {isSelected && <Text textWithoutTranslation="✓" type="micro" accessible={false} tone="onPrimary" />}
    </View>
  );
};

/** A tile for a language, half a row wide. */
export function LanguageOption({
  language,
  isSelected,
  onPress,
  showBadge,
  testIDPrefix,
  hidden = false,
}: LanguageOptionProps) {
  const theme = useTheme();
  const { Button_for_modes_bg } = useThemeColors();
  const { name, translatedName } = language;
  const mark = { isSelected, accent: Button_for_modes_bg };
  // Opacity alone would leave a hidden tile open to taps and screen readers, so it is disabled and
  // taken out of the accessibility tree as well. The tint of a selected tile comes last and
  // therefore lies over the content; pointerEvents="none" lets taps through it. The fixed height
  // keeps the tile from growing when its border gets thicker.
  return (
    <TouchableOpacity
      testID={`${testIDPrefix}_${name}`}
      eventName={testIDPrefix}
      eventProps={{ name }}
      accessibilityRole="radio"
      aria-checked={isSelected}
      accessible={!hidden}
      aria-hidden={hidden}
      importantForAccessibility={hidden ? 'no-hide-descendants' : 'auto'}
      disabled={hidden}
      onPress={onPress}
      style={[
        theme.style('flex-1 flex-row items-center gap-2.5 h-14 px-3 bg-surface rounded-2xl overflow-hidden'),
        theme.style(isSelected ? 'border-2' : 'border border-line'),
        isSelected && { borderColor: Button_for_modes_bg },
        hidden && { opacity: 0 },
      ]}
    >
      {showBadge && <ScriptBadge letter={getScriptLetter(language)} {...mark} />}
      <View style={theme.style('flex-1 items-start')}>
        <Text textWithoutTranslation={translatedName} type="body-1" numberOfLines={1} />
        <Text textWithoutTranslation={toEnglishName(name)} type="body-6" numberOfLines={1} tone="muted" />
      </View>
      <RadioMark {...mark} />
      {isSelected && (
        <View
          pointerEvents="none"
          style={[theme.style('absolute inset-0'), { backgroundColor: Button_for_modes_bg, opacity: 0.08 }]}
        />
      )}
    </TouchableOpacity>
  );
}
