/*
 * Draws the home screen's suggested places in three designs, which take the same props and share
 * `Rows`. Each design puts a header with a view-more action above the rows, then picks the look
 * and the event name that the rows hand to `CardSearch`. The two card designs cut the list before
 * they pass it on, so distances are worked out only for places that show. A press hands the place
 * back through `onItemPress`, while `resolving` puts the row of the same place in its loading
 * state.
 */
import { View } from 'react-native';
import { isSamePlace } from '@/app/session/places';
import { cardShadow } from '@/design/lists/card-shadow';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { modifyLocationArrayDistance } from '@/places/predictions/distance-text';
import { CardSearch } from '@/places/search/results/CardSearch';
import { suggestionTexts } from '@/places/suggestions/suggestion-texts';
import { SectionHeader } from '../content/section/SidewaysSection';
import { favouriteTexts } from '../favourites/favourite-texts';
import { useSeenPosition } from '../seen-position';
import { FERROX_SUGGESTIONS, type SuggestionListProps } from './suggestion-list';

/**
 * Takes in all the list props so that a design can spread its own into `Rows`, though the rows
 * read only some of them.
 */
interface RowsProps extends SuggestionListProps {
  variant: 'ferrox' | 'sivrel' | 'sivrelLocationMemory';
  eventName: string;
}

function Rows({ locations, resolving, onItemPress, variant, eventName }: RowsProps) {
  const t = useTranslate();
  const rider = useSeenPosition();
  // The key joins id, title and latitude, so places that share an id still get keys of their own
  // when one of the others differs. The index counts from 0 within the list as passed in, after
  // any cut.
  return modifyLocationArrayDistance(locations, rider).map((place, index) => (
    <CardSearch
      key={`${place.placeId}-${place.title}-${place.lat}`}
      testID={`home-recent-${index}`}
      eventName={eventName}
      eventProps={{ index }}
      accessibilityHint={t('tapToBookRideA11yHint')}
      place={place}
      iconVariant={variant}
      isLoading={isSamePlace(place, resolving)}
      onPress={() => onItemPress(place)}
    />
  ));
}

/**
 * The test id is a parameter because the location memory card has one of its own, while the other
 * two designs share theirs.
 */
const viewMore = (onPress: () => void, testID: string) => ({
  textKey: suggestionTexts.ViewMore,
  testID,
  onPress,
});

/** The suggestions as plain rows. */
export const SuggestedLocationsSivrel = (props: SuggestionListProps) => (
  <View style={{ paddingTop: 16 }}>
    <SectionHeader titleKey={props.titleKey} action={viewMore(props.onViewAll, 'home-view-more')} />
    <Rows {...props} variant="sivrel" eventName="home_recent_trip_item" />
  </View>
);

/** The suggestions as rows on a card. */
export function SuggestedLocationsFerrox(props: SuggestionListProps) {
  const theme = useTheme();
  return (
    <View style={{ paddingTop: 16 }}>
      <SectionHeader titleKey={props.titleKey} action={viewMore(props.onViewAll, 'home-view-more')} />
      <View style={[theme.style('mx-5 rounded-2xl bg-surface overflow-hidden'), cardShadow]}>
        <Rows
          {...props}
          locations={props.locations.slice(0, FERROX_SUGGESTIONS)}
          variant="ferrox"
          eventName="home_recent_trip_item"
        />
      </View>
    </View>
  );
}

/**
 * Kept apart from `FERROX_SUGGESTIONS`, though both are 2, so that either card can change its
 * length alone.
 */
const MOST_REMEMBERED = 2;

/** The two likeliest places on a card. When there is only one, the card also invites to save a favourite. */
export function LocationMemorySuggestions(props: SuggestionListProps) {
  const theme = useTheme();
  // Both the rows and the invitation below go by this cut list. Three places give two rows and no
  // invitation, one place gives a row with the invitation under it, and an empty list gives
  // neither.
  const locations = props.locations.slice(0, MOST_REMEMBERED);
  return (
    <View style={{ paddingTop: 16 }}>
      <SectionHeader
        titleKey={props.titleKey}
        action={viewMore(props.onViewAll, 'recent_searches_view_more_location_memory')}
      />
      <View style={theme.style('mx-5 rounded-2xl border border-line bg-surface overflow-hidden')}>
        <Rows
          {...props}
          locations={locations}
          variant="sivrelLocationMemory"
          eventName="home_suggestion_location_memory"
        />
        {locations.length === 1 && (
          <Pressable
            testID="home_suggestion_add_favourite"
            eventName="home_suggestion_add_favourite"
            accessibilityRole="button"
            onPress={props.onAddFavouritePress}
            style={theme.style('border-t border-dashed border-line px-5 py-3')}
          >
            <Text textKey={favouriteTexts.AddFavourites} type="subhead-3" tone="info" />
            <Text textKey={favouriteTexts.Getroutesfasterinaclick} type="body-subtext" />
          </Pressable>
        )}
      </View>
    </View>
  );
}
