/*
 * Shows a spinner above a title and a line of explanation. The outer View is one element for
 * screen readers: its label speaks the title, and the polite live region lets it be announced
 * without cutting off other speech.
 */
import { View } from 'react-native';
import { ActivityIndicator } from '@/design/loading/ActivityIndicator';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { mapsLinkTexts as texts } from './maps-link-texts';

/** Stands in place of the results while a pasted link is being read. */
export function LinkResolvingState() {
  // Only the spoken label is translated here; Text gets the keys themselves.
  const t = useTranslate();
  const theme = useTheme();
  return (
    <View
      testID="search-link-resolving"
      accessible
      role="progressbar"
      aria-live="polite"
      aria-label={t(texts.Findingthisplace)}
      style={theme.style('items-center gap-1 px-6 pt-12')}
    >
      <ActivityIndicator size="large" color={theme.primary} aria-hidden />
      <Text textKey={texts.Findingthisplace} type="title-3" style={theme.style('mt-4 text-center')} />
      <Text
        textKey={texts.Readingthelocationfromyourlink}
        type="body-2"
        tone="muted"
        style={theme.style('text-center')}
      />
    </View>
  );
}
