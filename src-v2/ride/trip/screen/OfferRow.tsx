import type { ReactNode } from 'react';
import { View } from 'react-native';
import { Button } from '@/design/button/Button';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import type { AnyTextKey } from '@/i18n/translate';

interface OfferRowProps {
  testID?: string;
  icon: ReactNode;
  titleKey: AnyTextKey;
  hintKey?: AnyTextKey;
  /** A second line that needs no translation. */
  hint?: string;
  /** Its test id names its click event, too. */
  action?: { testID: string; textKey: AnyTextKey; onPress(): void };
}

/** A card in the ride's sheet that offers one thing to do. */
export function OfferRow({ testID, icon, titleKey, hintKey, hint, action }: OfferRowProps) {
  const theme = useTheme();
  return (
    <View
      testID={testID}
      style={theme.style('flex-row items-center gap-3 p-3 rounded-2xl border border-line')}
    >
      <View style={theme.style('w-10 h-10 rounded-full bg-fill items-center justify-center')}>{icon}</View>
      <View aria-live="polite" style={theme.style('flex-1')}>
        <Text textKey={titleKey} type="body-1" />
        <Text textKey={hintKey} textWithoutTranslation={hint} type="body-4" tone="muted" />
      </View>
      {action && <Button type="secondary" size="md" {...action} />}
    </View>
  );
}
