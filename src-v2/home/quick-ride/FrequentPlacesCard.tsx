/*
 * Draws the later part of the home suggestions as a card of places, and only for the 'ferrox'
 * variant of the recent searches. Pressing a row hands its place to `goTo`; pressing its heart
 * adds an id to the card's own state or takes it out. That id ties together the row's key, its
 * heart and the toggle. The state lives in the component, so a remount empties the hearts.
 */
import { useState } from 'react';
import { View } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { LineIcon } from '@/design/icons/LineIcon';
import { cardShadow } from '@/design/lists/card-shadow';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { recentSearchesVariantOf } from '@/places/suggestions/recent-searches-variant';
import { useGoToPlace } from '@/places/suggestions/use-go-to-place';
import { useHomeSuggestions } from '../suggestions/home-suggestions';
import { FERROX_SUGGESTIONS } from '../suggestions/suggestion-list';
import { quickRideTexts as texts } from './quick-ride-texts';

interface Place {
  /**
   * Built by the card from title and coordinates; it is not an id from the backend.
   */
  id: string;
  title: string;
  subtitle: string;
  favourited: boolean;
}

interface PlaceRowProps extends Place {
  /**
   * Counted from 0. It sets the dividing line from the second row on and keeps the test ids apart.
   */
  index: number;
  onPress(): void;
  onToggle(): void;
}

/**
 * The row has two pressables side by side, not one inside the other, so a press on the heart does
 * not also start a trip. The heart's label joins a translated word and the title: "favourite
 * Cinema" before it is marked, "unfavourite Cinema" after.
 */
function PlaceRow({ title, subtitle, favourited, index, onPress, onToggle }: PlaceRowProps) {
  const theme = useTheme();
  const t = useTranslate();
  return (
    <View style={theme.style('flex-row items-center', index > 0 && 'border-t border-line')}>
      <Pressable
        testID={`frequent_place_${index}`}
        eventName="frequent_place"
        accessibilityRole="button"
        onPress={onPress}
        style={theme.style('flex-1 flex-row items-center gap-3 py-3')}
      >
        <LineIcon name="pin" size={18} color="#85878D" />
        <View style={theme.style('flex-1')}>
          <Text textWithoutTranslation={title} type="subhead-3" numberOfLines={1} />
          {!!subtitle && <Text textWithoutTranslation={subtitle} type="body-subtext" numberOfLines={1} />}
        </View>
      </Pressable>
      <Pressable
        testID={`frequent_place_favourite_${index}`}
        eventName={`frequent_place_favourite_${index}`}
        accessibilityRole="button"
        accessibilityLabel={`${t(favourited ? texts.unfavourite : texts.favourite)} ${title}`}
        onPress={onToggle}
        style={theme.style('w-11 h-11 items-center justify-center')}
      >
        <LineIcon name="heart" size={20} color={favourited ? theme.danger : theme.faint} />
      </Pressable>
    </View>
  );
}

/** The places that the rider visits often. Their hearts are not saved, and only mark them on this card. */
export function FrequentPlacesCard() {
  const theme = useTheme();
  // The selector returns a boolean, so this subscription causes a render only when the answer
  // changes, not whenever the configuration does.
  const isFerrox = useAppSelector(
    state => recentSearchesVariantOf(selectAppConfig(state).uiConfig.homeScreenVariants) === 'ferrox',
  );
  // Skips the first FERROX_SUGGESTIONS entries. Were that 3, five suggestions would leave the
  // fourth and fifth here, and three or fewer would leave no card.
  const places = useHomeSuggestions()
    .suggestions.slice(FERROX_SUGGESTIONS)
    .map(({ destination }) => destination);
  const { goTo } = useGoToPlace();
  const [favourites, setFavourites] = useState<readonly string[]>([]);
  // Comes after the hooks, because React needs the same hooks in the same order at every render.
  if (!isFerrox || places.length === 0) return null;

  // Works from the state that React passes in, so quick presses build on one another, and returns
  // a new array so that React sees a change. Toggling a in [a, b] gives [b]; toggling it again
  // gives [b, a].
  const toggle = (id: string) =>
    setFavourites(ids => (ids.includes(id) ? ids.filter(other => other !== id) : [...ids, id]));
  return (
    <View style={[theme.style('mx-5 p-4 rounded-2xl bg-surface'), cardShadow]}>
      <View style={theme.style('flex-row items-center gap-2 pb-1')}>
        <Svg width={18} height={18} viewBox="0 0 18 18" aria-hidden>
          <Path
            d="M9 0l2.3 5.2L17 4l-2.6 5L17 14l-5.7-1.2L9 18l-2.3-5.2L1 14l2.6-5L1 4l5.7 1.2z"
            fill="#FFCF23"
          />
        </Svg>
        <Text textKey={texts.visitThesePlacesOften} type="subhead-700" accessibilityRole="header" />
      </View>
      {places.map((place, index) => {
        const { title = '', subtitle = '', lat, lng } = place;
        // The coordinates keep two places of the same name apart: "Cinema 12.9,77.6" is not
        // "Cinema 13.2,77.7".
        const id = `${title} ${lat},${lng}`;
        return (
          <PlaceRow
            key={id}
            id={id}
            title={title}
            subtitle={subtitle}
            index={index}
            favourited={favourites.includes(id)}
            onPress={() => goTo(place, 'home_frequent_place')}
            onToggle={() => toggle(id)}
          />
        );
      })}
    </View>
  );
}
