/*
 * Holds a sheet with two pages, the list of switches and the carousel that explains them. Switches
 * and checkbox work through `usePreferencesDraft`, and the Update button hands over to its
 * `update`. `explained` decides which page is there and `side` where it comes in from; `turnTo`
 * sets both together so that they agree.
 */
import { type ReactNode, useEffect, useState } from 'react';
import { useWindowDimensions, View } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { PreferenceItem } from '@/design/selection/PreferenceItem';
import { ShownSheet } from '@/design/sheet/ShownSheet';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { preferenceTexts } from '../../preferences/preference-table';
import { CustomCheckbox } from '../../search/preferences/CustomCheckbox';
import { usePreferencesDraft } from '../../search/preferences/use-preferences-draft';
import { RidePreferencesCarouselUI } from './RidePreferencesCarouselUI';

/** A page that comes in from one side: 1 is the right, -1 the left, and with 0 it is there at once. */
function SlidingPage({ side, children }: { side: number; children: ReactNode }) {
  // In a window 390 wide, side 1 starts at 390 and side -1 at -390. The start value counts on
  // mounting only, so the page has to be mounted anew to slide again.
  const offset = useSharedValue(side * useWindowDimensions().width);
  // The shared value stays the same object between renders, so this runs once after mounting and
  // brings the page to 0.
  useEffect(() => offset.set(withTiming(0)), [offset]);
  const sliding = useAnimatedStyle(() => ({ transform: [{ translateX: offset.get() }] }));
  return <Animated.View style={sliding}>{children}</Animated.View>;
}

/** The preferences for the search on screen. A row's text leads to the page that explains it. */
export function TripTypeSelectorModal() {
  const t = useTranslate();
  const theme = useTheme();
  const { bottom } = useSafeAreaInsets();
  // Called here and not inside a page, so what the rider has switched is still there when they
  // come back from an explanation.
  const { rows, toggle, remember, toggleRemember, update, close } = usePreferencesDraft();
  const [explained, setExplained] = useState<number>();
  const [side, setSide] = useState(0);
  // `turnTo(0)` explains the first row, and `turnTo()` goes back to the list. As 0 is a valid
  // page, the checks compare with `undefined` and don't test for a falsy value.
  const turnTo = (page?: number) => {
    setExplained(page);
    setSide(page === undefined ? -1 : 1);
  };
  // `side` is also the key of the page. It starts at 0 and then alternates between 1 and -1, as
  // the list leads only to an explanation and that only back, so each turn mounts a new page that
  // slides in.
  return (
    <ShownSheet onClose={close}>
      <View style={{ paddingTop: 8, paddingBottom: bottom, overflow: 'hidden' }}>
        <SlidingPage key={side} side={side}>
          {explained !== undefined ? (
            <RidePreferencesCarouselUI
              preferences={rows}
              firstIndex={explained}
              onBackPress={() => turnTo()}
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
                    onCardPress={() => turnTo(index)}
                  />
                ))}
              </View>
              <CustomCheckbox testID="save_preferences" value={remember} onValueChange={toggleRemember} />
              <Button textKey={preferenceTexts.Update} testID="update_preferences" onPress={update} />
            </View>
          )}
        </SlidingPage>
      </View>
    </ShownSheet>
  );
}
