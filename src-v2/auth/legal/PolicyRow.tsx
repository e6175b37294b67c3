/*
 * Draws one pressable line of a list of legal documents: a title, an optional subtitle and pill,
 * and an arrow. What a press does is left to the caller.
 */
import { View } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { Pill } from '@/design/text/Pill';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import type { AnyTextKey } from '@/i18n/translate';

interface PolicyRowProps {
  titleKey: AnyTextKey;
  /**
   * Shown as it is, unlike the title and the pill, which are looked up as text keys.
   */
  subtitle?: string;
  pillKey?: AnyTextKey;
  onPress: () => void;
  testID: string;
}

export function PolicyRow({ titleKey, subtitle, pillKey, onPress, testID }: PolicyRowProps) {
  const theme = useTheme();
  // The double negation matters: an empty subtitle would otherwise be rendered as a bare string
  // outside a Text, which React Native doesn't allow.
  return (
    <Pressable
      testID={testID}
      eventName="legal_policy_row"
      eventProps={{ policyKey: titleKey }}
      accessibilityRole="button"
      onPress={onPress}
      style={theme.style('flex-row items-center gap-2 py-4')}
    >
      <View style={theme.style('flex-1')}>
        <Text textKey={titleKey} type="subhead-3" />
        {!!subtitle && <Text textWithoutTranslation={subtitle} type="body-4" tone="muted" />}
      </View>
      {pillKey && <Pill textKey={pillKey} />}
      <LineIcon name="chevron-right" size={20} color={theme.faint} />
    </Pressable>
  );
}
