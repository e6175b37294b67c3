/*
 * Offers a few languages as buttons in a bar, and the full list in a sheet behind a globe button.
 * Both ways end in chooseLanguage, but a button in the bar switches at once, while the sheet first
 * collects a pick and switches on confirmation. The highlight comes from the language in use, so
 * it moves only after the new texts have arrived.
 */
import { useRef, useState } from 'react';
import { View } from 'react-native';
import type { LanguageName } from '@/app/session/languages';
import { useAppSelector } from '@/app/store/hooks';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import type { SheetHandle } from '@/design/sheet/shared-refs/refs-context';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { getVisibleLanguages } from '@/i18n/languages';
import { selectOfferedLanguages } from '@/i18n/offered-languages';
import { useGlimraTranslation } from '@/i18n/translate';
import { chooseLanguage } from './choose-language';
import { LanguageGridSheet } from './LanguageGridSheet';
import { useShownLanguage } from './use-shown-language';

/** For riders who may not read the screen yet: the nearest languages at a tap, and a way to all others. */
export function LanguageSwitch() {
  const theme = useTheme();
  const languages = useAppSelector(selectOfferedLanguages);
  const shown = useShownLanguage();
  const sheet = useRef<SheetHandle>(null);
  // The pick inside the sheet, kept apart from the language in use so that trying out tiles
  // changes nothing in the app.
  const [picked, setPicked] = useState<LanguageName>();
  const moreLanguages = useGlimraTranslation('MoreLanguages');

  // With fewer than two languages there is nothing to choose. The return has to stay below the
  // hooks, since React needs the same hooks to run on each render.
  if (languages.length < 2) return null;
  return (
    <View style={theme.style('h-11 p-1 flex-row items-center bg-surface rounded-2xl')}>
      {getVisibleLanguages(languages, shown).map(({ name, translatedName }) => (
        <Pressable
          key={name}
          testID={`language_switch_${name}`}
          eventName="language_switch"
          eventProps={{ name }}
          accessibilityRole="radio"
          aria-checked={name === shown}
          onPress={() => void chooseLanguage(name)}
          style={theme.style('h-9 px-3 rounded-xl items-center justify-center', name === shown && 'bg-fill')}
        >
          <Text textWithoutTranslation={translatedName} type="body-5" />
        </Pressable>
      ))}
      <Pressable
        testID="language_switch_more"
        eventName="language_switch_more"
        accessibilityRole="button"
        accessibilityLabel={moreLanguages}
        onPress={() => {
          // Starts from the current language each time, so a pick left unconfirmed at the last
          // opening doesn't come back.
          setPicked(shown);
          sheet.current?.present();
        }}
        style={theme.style('h-9 w-10 items-center justify-center')}
      >
        <LineIcon name="globe" size={20} />
      </Pressable>
      <LanguageGridSheet
        sheetRef={sheet}
        languages={languages}
        selectedLanguage={picked}
        onSelect={setPicked}
        onConfirm={name => {
          // Not awaited: the sheet closes while the texts are still loading, and chooseLanguage
          // reports a failure itself.
          void chooseLanguage(name);
          sheet.current?.dismiss();
        }}
      />
    </View>
  );
}
