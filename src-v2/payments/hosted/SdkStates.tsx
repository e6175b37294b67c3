/*
 * Draws what stands in a hosted payment section: a spinner while the SDK starts, or a notice whose
 * button leads back. Neither component keeps state, so the screen that mounts them decides which
 * one shows and when.
 */
import { goBack } from '@/app/routes/navigate';
import { ActivityIndicator } from '@/design/loading/ActivityIndicator';
import { StateView } from '@/design/screen/StateView';
import { useTheme } from '@/design/theme/theme';
import { hostedTexts } from './hosted-texts';

export function SdkLoading() {
  const theme = useTheme();
  return <ActivityIndicator size="large" color={theme.primary} style={theme.style('grow')} />;
}

/** Stands where the payment SDK would draw a screen of its own. */
export const SdkUnavailable = () => (
  <StateView
    testID="sdk-unavailable"
    icon="grid"
    titleKey={hostedTexts.SdkSectionUnavailable}
    descriptionKey={hostedTexts.SdkSectionUnavailableDescription}
    action={{ textKey: hostedTexts.SdkSectionLeave, onPress: goBack }}
  />
);
