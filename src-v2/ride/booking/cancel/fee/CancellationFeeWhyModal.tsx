/*
 * Lists the cases in which cancelling costs something, in the texts that operators can change,
 * with a button to close it.
 */
import { View } from 'react-native';
import { Button } from '@/design/button/Button';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { useGetRemoteConfigTexts } from './cancellation-texts';

/** Explains when cancelling costs something. */
export function CancellationFeeWhyModal({
  cancellationFee,
  onClose,
}: {
  /**
   * Shown only where the list's introduction holds `{amount}`, which the built-in wording doesn't.
   * With 25, "Up to {amount}" becomes "Up to 25"; without a fee the placeholder is removed, while
   * a fee of 0 is written as "0".
   */
  cancellationFee?: number;
  onClose(): void;
}) {
  // Any of these may be empty. Empty bullets are left out below, and the others serve as their own
  // React keys, so their wordings should differ.
  const { title, intro, listIntro, bullet1, bullet2, bullet3 } =
    useGetRemoteConfigTexts().getCancellationTexts.cancellationFeeWhyModal;
  return (
    <View testID="cancellation-fee-why" style={tailwind.style('gap-3')}>
      <Text textWithoutTranslation={title} type="subhead-800" accessibilityRole="header" />
      <Text textWithoutTranslation={intro} type="body-2" tone="muted" />
      <Text
        textWithoutTranslation={listIntro.replaceAll('{amount}', String(cancellationFee ?? ''))}
        type="body-1"
      />
      {[bullet1, bullet2, bullet3].filter(Boolean).map(bullet => (
        <View key={bullet} style={tailwind.style('flex-row gap-2')}>
          <Text textWithoutTranslation="•" type="body" aria-hidden />
          <Text textWithoutTranslation={bullet} type="body" style={{ flex: 1 }} />
        </View>
      ))}
      <Button
        textKey="GotIt"
        testID="cancellation-fee-why-got-it"
        onPress={onClose}
        style={{ marginTop: 8 }}
      />
    </View>
  );
}
