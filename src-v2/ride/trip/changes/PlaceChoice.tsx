import { useState } from 'react';
import { Keyboard, View } from 'react-native';
import { useOneAtATime } from '@/app/async/use-one-at-a-time';
import type { LocationObject } from '@/app/session/places';
import { LineIcon } from '@/design/icons/LineIcon';
import { InputField } from '@/design/inputs/InputField';
import { tailwind } from '@/design/styling/utility-classes';
import { showToast } from '@/design/toast/show-toast';
import { type AnyTextKey, useTranslate } from '@/i18n/translate';
import { useAutocomplete } from '@/places/predictions/use-autocomplete';
import { LocationList } from '@/places/search/results/LocationList';
import { failureTextOf } from './change-trip';

interface PlaceChoiceProps {
  placeholderKey: AnyTextKey;
  initialText?: string;
  /** Gets a place with its point. Its row shows as busy until this is done. */
  onChoose(place: LocationObject): Promise<unknown> | void;
}

/** A search field over the places that it finds. */
export function PlaceChoice({ placeholderKey, initialText, onChoose }: PlaceChoiceProps) {
  const t = useTranslate();
  const { searchData, searchText, setSearchText, locationSearchStatus, link, locationByPlaceId, retry } =
    useAutocomplete(initialText);
  const [pressed, setPressed] = useState<LocationObject>();
  const { isRunning, run } = useOneAtATime();

  const choose = async (found: LocationObject) => {
    setPressed(found);
    Keyboard.dismiss();
    const place = found.lat && found.lng ? found : await locationByPlaceId(found);
    if (!place) throw new Error('The place has no point');
    await onChoose(place);
  };
  const tellFailure = (error: unknown) => showToast({ text: failureTextOf(error) }, { tone: 'danger' });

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
          onChangeText={setSearchText}
        />
      </View>
      <LocationList
        places={searchData}
        status={locationSearchStatus}
        link={link}
        searchTerm={searchText}
        resolving={isRunning ? pressed : undefined}
        onChoose={found => run(() => choose(found).catch(tellFailure))}
        onRetry={retry}
      />
    </View>
  );
}
