/*
 * Shows preferences as swipeable pages under a header with a back button, title and icon. The
 * current index is the one piece of state: the pager changes it, and header, pager and dots all
 * read it, so they agree on the page.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import { PaginationDots } from '@/design/pager/PaginationDots';
import { SlidePager } from '@/design/pager/SlidePager';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { PreferencePicture } from '../../preferences/PreferenceExplanation';
import type { Preference } from '../../preferences/preference-table';

const HEIGHT = 343;

interface CarouselProps {
  preferences: readonly Preference[];
  /**
   * Read on mount only, as the starting value of the state. Changing it later does not turn the
   * page; the caller gets a new start by unmounting and mounting again.
   */
  firstIndex: number;
  onBackPress(): void;
}

/** The preferences one at a time, each with its picture. */
export function RidePreferencesCarouselUI({ preferences, firstIndex, onBackPress }: CarouselProps) {
  const t = useTranslate();
  const theme = useTheme();
  const [index, setIndex] = useState(firstIndex);
  // Undefined when the index lies outside the list, for instance when it is empty. The header then
  // has no title key and leaves the icon out.
  const shown = preferences[index];
  // Slides keep the order of `preferences`, since the index counts positions in that list.
  const slides = preferences.map(preference => (
    <View key={preference.id} style={theme.style('flex-1 justify-between px-4 py-4')}>
      <Text textKey={preference.headlineKey} type="title-3" numberOfLines={3} />
      <PreferencePicture preference={preference} />
    </View>
  ));
  // The fixed height bounds the header, the pager and the dots together, so pages with shorter or
  // longer headlines do not change it.
  return (
    <View style={{ height: HEIGHT }}>
      <View style={theme.style('flex-row items-center gap-3 px-4')}>
        <Pressable
          testID="carousel_go_back_button"
          eventName="carousel_go_back_button"
          accessibilityRole="button"
          accessibilityLabel={t('BackButton')}
          onPress={onBackPress}
          style={theme.style('w-10 h-10 rounded-full bg-fill items-center justify-center')}
        >
          <LineIcon name="arrow-left" size={20} />
        </Pressable>
        <Text
          textKey={shown?.titleKey}
          type="callout"
          accessibilityRole="header"
          style={theme.style('flex-1')}
        />
        {shown && <LineIcon name={shown.icon} />}
      </View>
      <SlidePager index={index} onIndexChange={setIndex} slides={slides} />
      <PaginationDots count={preferences.length} index={index} />
    </View>
  );
}
