/*
 * Lists the steps as bullets under a title and, below a divider, the disclaimer and the link to
 * the terms. Empty strings stand for missing texts: the divider is drawn only if one of the two
 * lower texts is there, and the space between them only if both are.
 */
import { View } from 'react-native';
import { Divider } from '@/design/lists/Divider';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { openOutside } from '@/platform/links/incoming-links';

interface RedeemStepsCardProps {
  title: string;
  steps: readonly string[];
  disclaimer: string;
  termsLabel: string;
  termsUrl: string;
}

/** How to get what an ad promises, in the advertiser's words. */
export function RedeemStepsCard({ title, steps, disclaimer, termsLabel, termsUrl }: RedeemStepsCardProps) {
  const theme = useTheme();
  // The label can be there while termsUrl is empty; a press then does nothing. The catch keeps a
  // link that fails to open from ending as an unhandled rejection.
  const openTerms = () => {
    if (termsUrl) openOutside(termsUrl).catch(() => {});
  };
  return (
    <View style={theme.style('rounded-2xl bg-surface p-4 gap-3')}>
      <Text textWithoutTranslation={title} type="subhead-700" numberOfLines={1} accessibilityRole="header" />
      {steps.map(step => (
        <View key={step} style={theme.style('flex-row gap-2.5')}>
          <View style={theme.style('w-1.5 h-1.5 mt-2 rounded-full bg-text')} />
          <Text textWithoutTranslation={step} type="body-2" style={theme.style('flex-1')} />
        </View>
      ))}
      {(disclaimer || termsLabel) && (
        <>
          <Divider />
          <Text type="body-4" tone="muted">
            {disclaimer && <Text textWithoutTranslation={disclaimer} type="body-4" tone="muted" />}
            {disclaimer && termsLabel ? ' ' : ''}
            {termsLabel && (
              <Text
                textWithoutTranslation={termsLabel}
                type="body-4"
                accessibilityRole="link"
                onPress={openTerms}
                style={{ textDecorationLine: 'underline' }}
              />
            )}
          </Text>
        </>
      )}
    </View>
  );
}
