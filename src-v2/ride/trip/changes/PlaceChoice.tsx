/*
 * Joins a search field to a list of places and hands the chosen one to its parent. Typing updates
 * the autocomplete results, and a tap on a row goes through `useFoundPlace`, which calls
 * `onChoose` with the place found. If that fails, the rider gets a toast and can pick again from
 * the same list.
 */
import { Keyboard, View } from 'react-native';
import type { LocationObject } from '@/app/session/places';
import { LineIcon } from '@/design/icons/LineIcon';
import { InputField } from '@/design/inputs/InputField';
import { tailwind } from '@/design/styling/utility-classes';
import { showToast } from '@/design/toast/show-toast';
import { type AnyTextKey, useTranslate } from '@/i18n/translate';
import { useAutocomplete } from '@/places/predictions/use-autocomplete';
import { useFoundPlace } from '@/places/predictions/use-found-place';
import { LocationList } from '@/places/search/results/LocationList';
import { failureTextOf } from './change-trip';

interface PlaceChoiceProps {
  placeholderKey: AnyTextKey;
  /**
   * Searched for from the start, as if the rider had typed it.
   */
  initialText?: string;
  /** Gets a place with its point. Its row shows as busy until this is done. */
  onChoose(place: LocationObject): Promise<unknown> | void;
}

/** A search field over the places that it finds. */
export function PlaceChoice({ placeholderKey, initialText, onChoose }: PlaceChoiceProps) {
  const t = useTranslate();
  const { searchData, searchText, setSearchText, locationSearchStatus, link, retry } =
    useAutocomplete(initialText);
  const { resolving, choose, drop } = useFoundPlace({
    onFound: onChoose,
    // Worded by the same function as failed trip changes, so that a lost connection reads alike in
    // both.
    onFailed: error => showToast({ text: failureTextOf(error) }, { tone: 'danger' }),
  });

  return (
    <View style={tailwind.style('flex-1 gap-2')}>
      <View style={tailwind.style('px-4')}>
        <InputField
          testID="place-choice-input"
          type="secondary"
          placeholder={t(placeholderKey)}
          prefix={<LineIcon name="search" size={20} />}
          containerStyle={tailwind.style('gap-2')}
          value={searchText}
          onChangeText={text => {
            // A choice still being looked up is dropped as soon as the rider types on, since the
            // new text means that they want another place.
            drop();
            setSearchText(text);
          }}
        />
      </View>
      <LocationList
        places={searchData}
        status={locationSearchStatus}
        link={link}
        searchTerm={searchText}
        resolving={resolving}
        onChoose={found => {
          // The keyboard would otherwise go on covering part of the list while the row is busy.
          Keyboard.dismiss();
          choose(found);
        }}
        onRetry={retry}
      />
    </View>
  );
}
