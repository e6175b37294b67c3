import { View } from 'react-native';
import type { LocationObject } from '@/app/session/places';
import { type ClickLogging, Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { formatDistance } from '@/i18n/formats/distance';
import type { RecentSearchesVariant } from '../../suggestions/recent-searches-variant';
import { PlaceIcon } from './PlaceIcon';
import { placeIconFor } from './place-icon';
import { placeRowLines } from './place-row-lines';

interface CardSearchProps extends ClickLogging {
  place: LocationObject;
  /** Stands out in the title. */
  searchTerm?: string;
  isLoading?: boolean;
  iconFor?: typeof placeIconFor;
  iconVariant?: RecentSearchesVariant;
  onPress(): void;
  accessibilityHint?: string;
  testID?: string;
}

/** What the rider typed is set off wherever it occurs. */
function HighlightedTitle({ title, term }: { title: string; term: string }) {
  const typed = term.trim().replace(/[.*+?^${}()|[\]\\]/g, '\\$&');
  // Every second piece is one that was typed.
  const pieces = typed ? title.split(new RegExp(`(${typed})`, 'i')) : [title];
  return (
    <Text textWithoutTranslation={pieces[0]} type="subhead-3" numberOfLines={1}>
      {pieces.slice(1).map((piece, index) => {
        const tone = index % 2 ? undefined : 'muted';
        // biome-ignore lint/suspicious/noArrayIndexKey: the pieces have no names
        return <Text key={index} textWithoutTranslation={piece} type="subhead-3" tone={tone} />;
      })}
    </Text>
  );
}

/** One place to choose. */
export function CardSearch(props: CardSearchProps) {
  const { place, searchTerm = '', isLoading = false, iconFor = placeIconFor, iconVariant, ...press } = props;
  const theme = useTheme();
  const { heading: title = '', subheading: subtitle } = placeRowLines(place);
  const { distanceFromCurrentLocation } = place;
  return (
    <Pressable
      eventName="place_search_result"
      accessibilityRole="button"
      {...press}
      style={({ pressed }) => [
        theme.style('flex-row items-center gap-3 px-5 py-3'),
        pressed && theme.style('bg-page'),
      ]}
    >
      <PlaceIcon icon={iconFor(place)} variant={iconVariant} isLoading={isLoading} />
      <View style={theme.style('flex-1')}>
        <HighlightedTitle title={title} term={searchTerm} />
        {!!subtitle && <Text textWithoutTranslation={subtitle} type="body-subtext" numberOfLines={1} />}
      </View>
      {distanceFromCurrentLocation && (
        <Text
          textWithoutTranslation={formatDistance(Number.parseFloat(distanceFromCurrentLocation), 'Kilometer')}
          type="sub-body-600"
          tone="muted"
        />
      )}
    </Pressable>
  );
}
