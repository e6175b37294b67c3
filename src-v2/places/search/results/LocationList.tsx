import { ScrollView, View } from 'react-native';
import type { LocationObject } from '@/app/session/places';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import type { LineIconName } from '@/design/icons/line-icons';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import type { AnyTextKey } from '@/i18n/translate';
import { useTranslate } from '@/i18n/translate';
import { placesLabels } from '../../places-labels';
import { LocationSearchOptions } from '../../predictions/use-location-predictions';
import { CardSearch } from './CardSearch';

interface LocationListProps {
  places: readonly LocationObject[];
  status: LocationSearchOptions;
  searchTerm: string;
  resolving?: LocationObject;
  onChoose(place: LocationObject): void;
  onRetry(): void;
}

interface Notice {
  icon: LineIconName;
  title: AnyTextKey;
  description: AnyTextKey;
}

const notices: Partial<Record<LocationSearchOptions, Notice>> = {
  [LocationSearchOptions.EMPTY_INPUT]: {
    icon: 'search',
    title: 'FindYourPlace',
    description: 'FindYourPlaceDescription',
  },
  [LocationSearchOptions.LOCATIONS_NOT_FOUND]: {
    icon: 'search',
    title: 'NoPlacesFound',
    description: 'NoPlacesFoundDescription',
  },
  [LocationSearchOptions.FAILED]: { icon: 'wifi', title: 'PlacesNotLoaded', description: 'CheckConnection' },
};

const Shimmer = () => {
  const t = useTranslate();
  const theme = useTheme();
  return (
    <View accessibilityLabel={t(placesLabels.LoadingPlaces)} style={theme.style('px-5 pt-2 gap-6')}>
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

/** What the rider can choose from, or why there is nothing. */
export function LocationList({
  places,
  status,
  searchTerm,
  resolving,
  onChoose,
  onRetry,
}: LocationListProps) {
  const theme = useTheme();
  if (status === LocationSearchOptions.LOADING && places.length === 0) return <Shimmer />;
  const notice = status === LocationSearchOptions.FAILED || places.length === 0 ? notices[status] : undefined;
  if (notice) {
    return (
      <View style={theme.style('items-center px-10 pt-12')}>
        <View style={theme.style('w-16 h-16 rounded-full bg-fill items-center justify-center mb-4')}>
          <LineIcon name={notice.icon} size={26} color={theme.muted} />
        </View>
        <Text textKey={notice.title} type="subhead-700" style={theme.style('text-center')} />
        <Text textKey={notice.description} type="body" tone="muted" style={theme.style('mt-1 text-center')} />
        {status === LocationSearchOptions.FAILED && (
          <Button
            testID="retry-places"
            eventName="retry-places"
            type="secondary"
            size="md"
            textKey="Retry"
            onPress={onRetry}
            style={theme.style('mt-5')}
          />
        )}
      </View>
    );
  }
  return (
    <ScrollView
      keyboardShouldPersistTaps="handled"
      keyboardDismissMode="on-drag"
      contentContainerStyle={theme.style('pb-24')}
    >
      {status === LocationSearchOptions.RECENTS && (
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
          key={`${place.placeId}-${place.title}-${place.lat}`}
          testID={`place-result-${index}`}
          place={place}
          searchTerm={searchTerm}
          isLoading={place === resolving}
          onPress={() => onChoose(place)}
        />
      ))}
    </ScrollView>
  );
}
