/*
 * Turns the state of a place search into what the rider sees: a link being resolved, placeholder
 * rows, the places themselves, or a notice with or without a retry. The early returns go from the
 * most specific state to the general one, and rows and notice can also appear together. A press
 * passes through `useAimedRow`, because the rows may be exchanged under the finger, and ends in
 * `onChoose`. Alongside, a delayed announcement tells screen readers the number of places.
 */
import { useEffect } from 'react';
import { ScrollView, View } from 'react-native';
import type { LocationObject } from '@/app/session/places';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { useAimedRow } from '@/design/press/use-aimed-row';
import { StateView, type StateViewProps } from '@/design/screen/StateView';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { screenReader } from '@/platform/screen-reader/screen-reader';
import { LinkResolvingState } from '../../maps-links/LinkResolvingState';
import { mapsLinkTexts } from '../../maps-links/maps-link-texts';
import { placesLabels } from '../../places-labels';
import { type LinkState, LocationSearchOptions } from '../../predictions/use-location-predictions';
import { recentSearchesVariantOf } from '../../suggestions/recent-searches-variant';
import { CardSearch } from './CardSearch';
import { getRecentSearchIcon } from './place-icon';

interface LocationListProps {
  places: readonly LocationObject[];
  status: LocationSearchOptions;
  link?: LinkState;
  /** Where nothing is found, says that a maps link would do. */
  suggestsLink?: boolean;
  searchTerm: string;
  /** The input that the places are for, where there are several. */
  slot?: number | string;
  /**
   * Compared with the rows by identity, so it has to be the very object from `places`. An equal
   * copy would show no spinner.
   */
  resolving?: LocationObject;
  onChoose(place: LocationObject): void;
  onRetry(): void;
}

/**
 * A status without an entry here, such as RECENTS, has no notice: with no places either, the list
 * stays blank.
 */
const notices: Partial<Record<LocationSearchOptions, StateViewProps>> = {
  [LocationSearchOptions.EMPTY_INPUT]: {
    icon: 'search',
    titleKey: 'FindYourPlace',
    descriptionKey: 'FindYourPlaceDescription',
  },
  [LocationSearchOptions.LOCATIONS_NOT_FOUND]: {
    icon: 'search',
    titleKey: 'NoPlacesFound',
    descriptionKey: 'NoPlacesFoundDescription',
  },
  [LocationSearchOptions.FAILED]: {
    icon: 'wifi',
    titleKey: 'PlacesNotLoaded',
    descriptionKey: 'CheckConnection',
  },
};

function noticeFor(
  status: LocationSearchOptions,
  link: LinkState | undefined,
  suggestsLink: boolean,
): StateViewProps | undefined {
  // Goes before the status, since a link that can't be read explains the empty list better than
  // "nothing found" would.
  if (link === 'unreadable') {
    return {
      testID: 'search-link-unreadable',
      icon: 'link',
      titleKey: mapsLinkTexts.LinkUnreadable,
      descriptionKey: mapsLinkTexts.LinkUnreadableDescription,
    };
  }
  // For a search without results only the description is replaced by the hint about links. Icon
  // and title stay as they are in `notices`.
  const notice = notices[status];
  return notice && suggestsLink && status === LocationSearchOptions.LOCATIONS_NOT_FOUND
    ? { ...notice, descriptionKey: mapsLinkTexts.HaveaGoogleMapslinkPasteitinthesearchfield }
    : notice;
}

/**
 * Each share sets the widths of two bars: 0.6 gives 60% for the upper and 78% for the lower. As
 * the shares are also the keys, they have to differ, and none may go much above 0.75, or its lower
 * bar outgrows the row.
 */
const Shimmer = () => {
  const t = useTranslate();
  const theme = useTheme();
  return (
    <View
      role="progressbar"
      accessibilityLabel={t(placesLabels.LoadingPlaces)}
      style={theme.style('px-5 pt-2 gap-6')}
    >
      {[0.6, 0.45, 0.7, 0.5].map(share => (
        <View key={share} style={theme.style('flex-row items-center gap-3')}>
          <View style={theme.style('w-10 h-10 rounded-full bg-fill')} />
          <View style={theme.style('flex-1 gap-2')}>
            <View style={[theme.style('h-3 rounded bg-fill'), { width: `${share * 100}%` }]} />
            <View style={[theme.style('h-2.5 rounded bg-fill'), { width: `${share * 130}%` }]} />
          </View>
        </View>
      ))}
    </View>
  );
};

/** How long the rider has to pause before the number of places is announced. */
const PAUSE_MS = 1000;

/** Announces to screen readers how many places were found. The list itself says when there are none. */
function useSpokenCount(count: number, status: LocationSearchOptions, searchTerm: string) {
  const t = useTranslate();
  const spoken =
    status === LocationSearchOptions.LOCATIONS_FOUND && t(placesLabels.NumberOfPlacesFound, [count]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: each search has its answer
  useEffect(() => {
    // `spoken` is false for every status but LOCATIONS_FOUND, and then no timer is started.
    if (!spoken) return undefined;
    // A new term or count clears the timer, so someone typing steadily hears nothing until they
    // stop. The term is a dependency because two searches in a row can both find, say, five
    // places, and the second should be announced too.
    const timer = setTimeout(() => screenReader.announce(spoken), PAUSE_MS);
    return () => clearTimeout(timer);
  }, [spoken, searchTerm]);
}

/** The same for a place used before and when it is found again, or a press on it would be lost in between. */
const idOf = (place: LocationObject) => `${place.placeId || place.lat}-${place.title}`;

/** Whoever has typed a name doesn't mean a place without it that was still listed from before. */
const hasInIt = (searchTerm: string, { title, subtitle }: LocationObject) =>
  `${title} ${subtitle}`.toLowerCase().includes(searchTerm.toLowerCase());

/** What the rider can choose from, or why there is nothing. */
export function LocationList({
  places,
  status,
  link,
  suggestsLink = false,
  searchTerm,
  slot,
  resolving,
  onChoose,
  onRetry,
}: LocationListProps) {
  const theme = useTheme();
  // The slot is part of the question, so the same words typed into another input count as a new
  // one.
  const aimed = useAimedRow({ rows: places, idOf, question: `${slot} ${searchTerm}` });
  useSpokenCount(places.length, status, searchTerm);
  const iconVariant = recentSearchesVariantOf(useAppSelector(selectAppConfig).uiConfig.homeScreenVariants);
  if (link === 'resolving') return <LinkResolvingState />;
  // Placeholders appear only while there is nothing to list. Rows from before stay on screen while
  // new ones load.
  if (status === LocationSearchOptions.LOADING && places.length === 0) return <Shimmer />;
  // After a failure the notice is shown even when there are rows, and then stands below them.
  // Otherwise it needs an empty list.
  const notice =
    status === LocationSearchOptions.FAILED || places.length === 0
      ? noticeFor(status, link, suggestsLink)
      : undefined;
  const hasFailed = status === LocationSearchOptions.FAILED;
  const retry = { textKey: 'Retry', testID: 'retry-places', onPress: onRetry } as const;
  const state = notice && (
    <View style={theme.style('pt-4')}>
      <StateView {...notice} isFailure={hasFailed} action={hasFailed ? retry : undefined} />
    </View>
  );
  return (
    <ScrollView
      keyboardShouldPersistTaps="handled"
      keyboardDismissMode="on-drag"
      contentContainerStyle={theme.style('pb-24')}
    >
      {status === LocationSearchOptions.RECENTS && places.length > 0 && (
        <Text
          textKey="RecentPlaces"
          type="body-1"
          accessibilityRole="header"
          tone="muted"
          style={theme.style('px-5 pt-2 pb-1')}
        />
      )}
      {places.map((place, index) => (
        <CardSearch
          key={idOf(place)}
          testID={`place-result-${index}`}
          place={place}
          iconFor={getRecentSearchIcon}
          iconVariant={iconVariant}
          searchTerm={searchTerm}
          isLoading={place === resolving}
          onPressIn={() => aimed.touch(index)}
          onPress={() => {
            // `meant` is the place that the press was aimed at, `place` the one in the row now.
            // With "white" typed, an aimed "Whitefield Park" is chosen even if "White Town" has
            // taken its row, but an aimed "Airport" gives way to the row's place. An empty term is
            // in every text, so then the aimed place stands.
            const meant = aimed.pressed(index);
            onChoose(meant && hasInIt(searchTerm, meant) ? meant : place);
          }}
        />
      ))}
      {state}
    </ScrollView>
  );
}
