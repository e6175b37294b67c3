/*
 * Lays out terms as rows with a bullet; the text of a term doubles as its React key, so the terms
 * passed in one list need to differ from each other.
 */
import { View } from 'react-native';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';

/** Terms, a dot before each. */
export const TermsList = ({ terms }: { terms: readonly string[] }) => {
  const theme = useTheme();
  return (
    <View style={theme.style('gap-2')}>
      {terms.map(term => (
        <View key={term} style={theme.style('flex-row gap-2.5')}>
          <View style={theme.style('w-1.5 h-1.5 mt-2 rounded-full bg-faint')} />
          <Text textWithoutTranslation={term} type="body-2" tone="muted" style={theme.style('flex-1')} />
        </View>
      ))}
    </View>
  );
};
