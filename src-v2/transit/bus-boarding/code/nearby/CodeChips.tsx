/*
 * Shows a title and a sideways scrolling row of codes, and hands the tapped code to `onChoose`. It
 * keeps no choice of its own. Taps count even while a keyboard is open, so a chip needs one tap
 * and not a first one to close the keyboard.
 */
import { ScrollView, View } from 'react-native';
import { ScalePressable } from '@/design/press/ScalePressable';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import type { TextKey } from '@/i18n/english';

interface ChipsProps {
  titleKey: TextKey;
  /**
   * Each code is also the React key of its chip, so the list must not hold duplicates.
   */
  codes: readonly string[];
  onChoose(code: string): void;
}

/** Codes to pick in place of typing them. */
export function CodeChips({ titleKey, codes, onChoose }: ChipsProps) {
  const theme = useTheme();
  // Without codes the title would stand alone, so nothing is drawn.
  if (codes.length === 0) return null;
  return (
    <View testID="bus-code-chips" style={theme.style('flex-row items-center gap-2 -mr-4')}>
      <Text textKey={titleKey} type="body-6" tone="muted" style={theme.style('shrink-0')} />
      <ScrollView
        horizontal
        keyboardShouldPersistTaps="always"
        showsHorizontalScrollIndicator={false}
        contentContainerStyle={theme.style('gap-2 pr-4')}
      >
        {codes.map(code => (
          <ScalePressable
            key={code}
            testID={`bus-code-chip-${code}`}
            style={theme.style('min-h-11 px-3.5 justify-center rounded-full border border-line')}
            onPress={() => onChoose(code)}
          >
            <Text textWithoutTranslation={code} type="body-1" />
          </ScalePressable>
        ))}
      </ScrollView>
    </View>
  );
}
