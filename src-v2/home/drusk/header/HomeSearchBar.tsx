/*
 * Draws the search bar as two layers: the visible bar with its cycling hints, and over it an empty
 * button that takes the press and opens the search. The map mode in the store stops the hints
 * while the map is open. `isDisabled` greys the bar, keeps the hints from fading and blocks the
 * button.
 */
import { useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useAppSelector } from '@/app/store/hooks';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { useTranslate } from '@/i18n/translate';
import { useOpenHomeSearch } from '../../search-bar/use-open-home-search';
import { selectDruskHomeMapMode } from '../drusk-home-slice';
import { SEARCH_BAR_HEIGHT } from '../sheet/home-layout';
import { transitHomeTexts as texts } from '../transit-home-texts';
import { AnimatedPlaceholderText } from './AnimatedPlaceholderText';

const LIGHT = '#F9F9F9';
const nothing = () => undefined;

/** The one search, for places, stops, stations and buses. */
export function HomeSearchBar({ isDisabled }: { isDisabled: boolean }) {
  const t = useTranslate();
  const isMapOpen = useAppSelector(selectDruskHomeMapMode) === 'header';
  const open = useOpenHomeSearch({ recenterLocation: nothing, source: 'drusk_home_search' });
  // Memoised because a new array at each render would restart the cycle; the list is rebuilt when
  // `t` changes.
  const hints = useMemo(
    () => [
      t(texts.SearchWhereTo),
      t(texts.SearchBusNumber),
      t(texts.SearchMetroStation),
      t(texts.SearchPlace),
    ],
    [t],
  );
  return (
    <View>
      <View style={[styles.bar, isDisabled && styles.disabled]}>
        <LineIcon name="search" size={22} color={LIGHT} />
        <AnimatedPlaceholderText texts={hints} enabled={!isMapOpen} disabled={isDisabled} />
      </View>
      {/* Lies over the hints, so that its name for screen readers doesn't change with them. */}
      <Pressable
        testID="home_where_are_you_going"
        eventName="home_where_are_you_going"
        accessibilityRole="button"
        accessibilityLabel={t(texts.SearchWhereTo)}
        disabled={isDisabled}
        onPress={open}
        style={({ pressed }) => [styles.button, pressed && styles.pressed]}
      />
    </View>
  );
}

/**
 * `button` repeats the bar's side margin and radius, so that the pressed tint matches the pill. It
 * is positioned absolutely, so the bar alone gives the wrapper its height. `disabled` follows
 * `bar` in the style array and replaces its colour and shadow.
 */
const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    height: SEARCH_BAR_HEIGHT,
    marginHorizontal: 16,
    paddingHorizontal: 20,
    borderRadius: SEARCH_BAR_HEIGHT / 2,
    backgroundColor: '#1F2633',
    boxShadow: '0 6px 16px rgba(20, 23, 31, 0.22)',
  },
  button: {
    ...StyleSheet.absoluteFill,
    marginHorizontal: 16,
    borderRadius: SEARCH_BAR_HEIGHT / 2,
  },
  pressed: { backgroundColor: 'rgba(255, 255, 255, 0.12)' },
  disabled: { backgroundColor: '#6B7280', boxShadow: 'none' },
});
