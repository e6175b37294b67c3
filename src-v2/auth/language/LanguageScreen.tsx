/*
 * Lists the offered languages one below the other, and a tap switches at once, without a step to
 * confirm. The mark follows the language now in use rather than the tap, so it stays where it was
 * if the texts can't be loaded.
 */
import { View } from 'react-native';
import { useAppSelector } from '@/app/store/hooks';
import { Screen } from '@/design/screen/Screen';
import { tailwind } from '@/design/styling/utility-classes';
import { selectOfferedLanguages } from '@/i18n/offered-languages';
import { chooseLanguage } from './choose-language';
import { LanguageOption } from './LanguageOption';
import { useShownLanguage } from './use-shown-language';

/** The choice of language as a screen, for links that lead to it. */
export function LanguageScreen() {
  const languages = useAppSelector(selectOfferedLanguages);
  const shown = useShownLanguage();
  // Each option needs a row around it, because its flex-1 is meant to fill the width; straight in
  // the column it would act on the height.
  return (
    <Screen titleKey="SelectLanguage" background="page">
      <View accessibilityRole="radiogroup" style={tailwind.style('gap-2')}>
        {languages.map(language => (
          <View key={language.name} style={tailwind.style('flex-row')}>
            <LanguageOption
              language={language}
              isSelected={language.name === shown}
              onPress={() => void chooseLanguage(language.name)}
              showBadge
              testIDPrefix="language_screen_item"
            />
          </View>
        ))}
      </View>
    </Screen>
  );
}
