/*
 * Lets the rider change preferences in a sheet that switches between a list of toggles and pages
 * explaining them. The values live in the draft from `usePreferencesDraft`, which the sheet holds
 * above both views, so going to an explanation and back keeps them. The update button hands over
 * to the draft's `update`, and closing the sheet calls its `close`.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { PreferenceItem } from '@/design/selection/PreferenceItem';
import { ShownSheet } from '@/design/sheet/ShownSheet';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { preferenceTexts } from '../../preferences/preference-table';
import { RememberCheckbox } from '../preferences/RememberCheckbox';
import { usePreferencesDraft } from '../preferences/use-preferences-draft';
import { RidePreferencesCarouselUI } from './RidePreferencesCarouselUI';

/** The preferences for the search on screen. A row's text leads to the page that explains it. */
export function TripTypeSelectorModal() {
  const t = useTranslate();
  const theme = useTheme();
  const { bottom } = useSafeAreaInsets();
  // `rows` feeds both the list and the carousel. That shared order is what makes a row's index
  // valid as the carousel's first page.
  const { rows, toggle, remember, toggleRemember, update, close } = usePreferencesDraft();
  // Undefined means the list is shown. The check below compares with undefined and not for truth,
  // because 0 is the index of the first row and must open its page too.
  const [explained, setExplained] = useState<number>();
  // In gesture terms, the sheet's drag starts after 8 points up or down and gives up after 8
  // points sideways, which leaves sideways swipes to the carousel. Going back unmounts the
  // carousel, so the next row pressed opens at its own page.
  return (
    <ShownSheet onClose={close} activeOffsetY={[-8, 8]} failOffsetX={[-8, 8]}>
      <View style={{ paddingTop: 8, paddingBottom: bottom }}>
        {explained !== undefined ? (
          <RidePreferencesCarouselUI
            preferences={rows}
            firstIndex={explained}
            onBackPress={() => setExplained(undefined)}
          />
        ) : (
          <View style={theme.style('px-4 gap-2')}>
            <Text textKey={preferenceTexts.RidePreferences} type="title-3" accessibilityRole="header" />
            <View>
              {rows.map(({ id, icon, titleKey, subtitleKey, value, disabled }, index) => (
                <PreferenceItem
                  key={id}
                  testID={`preference_${id}`}
                  icon={
                    <View style={theme.style('w-10 h-10 rounded-full bg-fill items-center justify-center')}>
                      <LineIcon name={icon} size={20} />
                    </View>
                  }
                  label={titleKey}
                  subtitle={t(subtitleKey)}
                  value={value}
                  disabled={disabled}
                  showChevron
                  onToggle={() => toggle(id)}
                  onCardPress={() => setExplained(index)}
                />
              ))}
            </View>
            <RememberCheckbox testID="save_preferences" value={remember} onValueChange={toggleRemember} />
            <Button
              textKey={preferenceTexts.Update}
              testID="update_preferences"
              eventName="update_preferences"
              onPress={update}
            />
          </View>
        )}
      </View>
    </ShownSheet>
  );
}
