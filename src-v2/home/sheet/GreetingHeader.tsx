/*
 * Draws one line that greets the rider, with the name from the profile and the look from the
 * edition's home screen variants. A classic search bar goes with the title-3 type, while any other
 * gets a serif font, its own measures and wider side padding.
 */
import { View } from 'react-native';
import { selectUserProfile } from '@/app/rider/user-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { featureTailwind, tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { useThemeColors } from '@/design/tokens/use-theme-colors';
import { useTranslate } from '@/i18n/translate';
import { homeLabels } from '../home-labels';

/** Greets the rider by first name, where the edition does that. */
export function GreetingHeader() {
  const t = useTranslate();
  const { greetingHeader, searchBar } = useAppSelector(selectAppConfig).uiConfig.homeScreenVariants;
  const firstName = useAppSelector(selectUserProfile)?.firstName;
  const { Text_neutralMax } = useThemeColors();
  // An empty first name counts as none, so there is no greeting without a name. This return stands
  // after the hooks because they must run in the same order on each render.
  if (!greetingHeader || !firstName) return null;
  const isClassic = searchBar === 'classic';
  // The outer view is one element for screen readers, with its own role and label. The text inside
  // is therefore marked as not accessible.
  return (
    <View
      accessible
      accessibilityRole="header"
      accessibilityLabel={t(homeLabels.HeyRider, [firstName])}
      style={tailwind.style(isClassic ? 'px-5 pt-1 pb-3' : 'px-6 pt-1 pb-3')}
    >
      <Text
        accessible={false}
        textKey="HeyUser"
        args={[firstName]}
        numberOfLines={1}
        type={isClassic ? 'title-3' : undefined}
        style={[
          !isClassic && featureTailwind.style('font-timelessSerif-light'),
          !isClassic && { fontSize: 21, lineHeight: 26, letterSpacing: -0.5 },
          { color: Text_neutralMax },
        ]}
      />
    </View>
  );
}
