/*
 * Shows a reward's terms as plain text on a single card under a translated title. The text arrives
 * through the route, so the screen loads nothing itself.
 */
import { View } from 'react-native';
import type { ScreenProps } from '@/app/routes/screen-params';
import { cardShadow } from '@/design/lists/card-shadow';
import { Screen } from '@/design/screen/Screen';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { rewardTexts as texts } from './reward-texts';

/** A reward's terms, in the words that the backend sent. */
function TermsAndConditionsScreen({ termsText }: { termsText: string }) {
  const theme = useTheme();
  return (
    <Screen titleKey={texts.TermsandConditions} background="page">
      <View style={[theme.style('rounded-2xl bg-surface p-4'), cardShadow]}>
        <Text textWithoutTranslation={termsText} type="body-2" />
      </View>
    </Screen>
  );
}

/**
 * Unpacks the route parameters, which leaves the screen above with a plain text prop and no tie to
 * a route.
 */
export const MyRewardsTermsFlow = ({ termsText }: ScreenProps<'myRewardsTermsScreen'>) => (
  <TermsAndConditionsScreen termsText={termsText} />
);
