import { FlatList, Modal, View } from 'react-native';
import type { Country } from '@/config/countries';
import { LineIcon } from '@/design/icons/LineIcon';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { Pressable, RNPressable } from '@/design/press/pressables';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';

interface CountryRowProps {
  country: Country;
  isChosen: boolean;
  onChoose: (country: Country) => void;
}

const CountryRow = ({ country, isChosen, onChoose }: CountryRowProps) => (
  <Pressable
    testID={`custom_country${country.dialCode}`}
    eventName="custom_country"
    eventProps={{ countryValue: country.dialCode }}
    accessibilityRole="button"
    accessibilityState={{ selected: isChosen }}
    onPress={() => onChoose(country)}
    style={tailwind.style('flex-row items-center gap-3 px-4 h-14 rounded-xl', isChosen && 'bg-neutral300')}
  >
    <Text textWithoutTranslation={country.flag} type="title-3" />
    <Text textWithoutTranslation={country.name} type="subhead-2" style={tailwind.style('flex-1')} />
    <Text textWithoutTranslation={country.dialCode} type="subhead-1" />
  </Pressable>
);

interface CountrySelectionProps {
  isOpen: boolean;
  countries: Country[];
  chosen: Country;
  onChoose: (country: Country) => void;
  onClose: () => void;
}

export function CountrySelectionModal({
  isOpen,
  countries,
  chosen,
  onChoose,
  onClose,
}: CountrySelectionProps) {
  const { bottom } = useSafeAreaInsets();
  return (
    <Modal visible={isOpen} transparent animationType="slide" onRequestClose={onClose}>
      <RNPressable
        accessibilityLabel="Close"
        onPress={onClose}
        style={[tailwind.style('absolute inset-0'), { backgroundColor: '#14171F66' }]}
      />
      <View
        style={[
          tailwind.style('mt-auto bg-white rounded-t-3xl px-2 pt-5'),
          { maxHeight: '75%', paddingBottom: bottom },
        ]}
      >
        <View style={tailwind.style('flex-row items-center px-4 mb-3')}>
          <Text textKey="SelectCountry" type="title-3" style={tailwind.style('flex-1')} />
          <Pressable
            accessibilityRole="button"
            accessibilityLabel="Close"
            eventName="close-countries"
            onPress={onClose}
          >
            <LineIcon name="close" />
          </Pressable>
        </View>
        <FlatList
          data={countries}
          keyExtractor={({ code }) => code}
          renderItem={({ item }) => (
            <CountryRow country={item} isChosen={item.code === chosen.code} onChoose={onChoose} />
          )}
        />
      </View>
    </Modal>
  );
}
