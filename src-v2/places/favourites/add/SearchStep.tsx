/*
 * Lets the rider type a text, pick one of the places found for it, or turn to the map instead. The
 * text and the results live in `search`, which the parent holds, so they are still there when the
 * rider comes back from the pin step. A picked row goes through `useFoundPlace`, and the place
 * reaches the parent by `onFound`.
 */
import { View } from 'react-native';
import type { LocationObject } from '@/app/session/places';
import { Header } from '@/design/header/Header';
import { LineIcon } from '@/design/icons/LineIcon';
import { InputField } from '@/design/inputs/InputField';
import { useTheme } from '@/design/theme/theme';
import { tellFailure } from '@/design/toast/tell-failure';
import { useTranslate } from '@/i18n/translate';
import type { useAutocomplete } from '../../predictions/use-autocomplete';
import { useFoundPlace } from '../../predictions/use-found-place';
import { FloatingMapButton } from '../../search/FloatingMapButton';
import { LocationList } from '../../search/results/LocationList';
import { favouritesTexts } from '../favourites-texts';

interface SearchStepProps {
  title: string;
  /**
   * The input shows the text just as typed, while the list gets it trimmed: " gym " is passed on
   * as "gym".
   */
  search: ReturnType<typeof useAutocomplete>;
  onFound(place: LocationObject): void;
  onUseMap(): void;
  onBack(): void;
}

/** Finds the place to save by its name. It covers the map. */
export function SearchStep({ title, search, onFound, onUseMap, onBack }: SearchStepProps) {
  const t = useTranslate();
  const theme = useTheme();
  const { resolving, choose, drop } = useFoundPlace({
    onFound,
    // A failure brings only a message. The step and its results stay, so the rider can pick again.
    onFailed: () => tellFailure('PlaceNotLoaded'),
  });

  return (
    <View style={theme.style('flex-1 bg-surface')}>
      <Header title={title} onBackPress={onBack} />
      <InputField
        testID="favourite-search"
        type="secondary"
        autoFocus
        placeholder={t(favouritesTexts.SearchForAnAddress)}
        prefix={<LineIcon name="search" size={20} color={theme.muted} />}
        value={search.searchText}
        onChangeText={text => {
          // Lets go of an earlier choice before the text changes, so that a place from the old
          // results doesn't open the pin while the rider is typing.
          drop();
          search.setSearchText(text);
        }}
        containerStyle={theme.style('mx-4 mb-2 gap-3')}
      />
      <LocationList
        places={search.searchData}
        status={search.locationSearchStatus}
        link={search.link}
        searchTerm={search.searchText.trim()}
        resolving={resolving}
        onChoose={choose}
        onRetry={search.retry}
      />
      <FloatingMapButton handleOnPress={onUseMap} />
    </View>
  );
}
