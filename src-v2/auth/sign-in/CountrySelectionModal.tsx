/*
 * Shows a sheet of countries to pick a dial code from, the popular ones first and the others
 * below. The caller owns both the sheet's ref and the choice: a pressed row hands its country to
 * onChoose, and the mark moves when chosen comes back changed.
 */
import type { RefObject } from 'react';
import { View } from 'react-native';
import type { Country } from '@/config/countries';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { Pressable } from '@/design/press/pressables';
import { PopUpModal } from '@/design/sheet/PopUpModal';
import type { SheetHandle } from '@/design/sheet/shared-refs/refs-context';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import type { AnyTextKey } from '@/i18n/translate';
import type { OfferedCountries } from './offered-countries';

interface CountryRowProps {
  country: Country;
  isChosen: boolean;
  onChoose: (country: Country) => void;
}

/**
 * One row, exposed as a radio button because a single country is chosen at a time. Flag, name and
 * dial code are shown as they are, without translation.
 */
const CountryRow = ({ country, isChosen, onChoose }: CountryRowProps) => {
  const theme = useTheme();
  return (
    <Pressable
      testID={`custom_country${country.dialCode}`}
      eventName="custom_country"
      eventProps={{ countryValue: country.dialCode }}
      accessibilityRole="radio"
      aria-checked={isChosen}
      onPress={() => onChoose(country)}
      style={theme.style('flex-row items-center gap-3 px-4 h-14 rounded-xl', isChosen && 'bg-fill')}
    >
      <Text textWithoutTranslation={country.flag} type="title-3" />
      <Text textWithoutTranslation={country.name} type="subhead-2" style={theme.style('flex-1')} />
      <Text textWithoutTranslation={country.dialCode} type="subhead-1" />
    </Pressable>
  );
};

const SectionLabel = ({ textKey }: { textKey: AnyTextKey }) => (
  <Text textKey={textKey} type="body-7" tone="muted" style={tailwind.style('px-4 pt-3 pb-2 uppercase')} />
);

interface CountrySelectionProps {
  sheetRef: RefObject<SheetHandle | null>;
  countries: OfferedCountries;
  chosen: Country;
  /**
   * Nothing in here closes the sheet after a choice; the caller has to dismiss it.
   */
  onChoose: (country: Country) => void;
}

export function CountrySelectionModal({ sheetRef, countries, chosen, onChoose }: CountrySelectionProps) {
  const { bottom } = useSafeAreaInsets();
  // Rows are compared by country code and not by dial code, since countries may share one: the
  // United States and Canada both have +1, and both would be marked. Each section is an array of
  // its own, so keys need to be unique only within a section.
  const rowsOf = (section: readonly Country[]) =>
    section.map(country => (
      <CountryRow
        key={country.code}
        country={country}
        isChosen={country.code === chosen.code}
        onChoose={onChoose}
      />
    ));
  // Without popular countries both labels are left out, and the sheet is one plain list of the
  // others.
  return (
    <PopUpModal sheetRef={sheetRef} isScrollable showHandle borderRadius={24} stackBehavior="push">
      <View style={[tailwind.style('px-2 pt-2'), { paddingBottom: bottom }]}>
        <Text
          textKey="SelectCountry"
          type="title-3"
          accessibilityRole="header"
          style={tailwind.style('px-4 mb-3')}
        />
        {countries.popular.length > 0 && <SectionLabel textKey="PopularCountries" />}
        {rowsOf(countries.popular)}
        {countries.popular.length > 0 && <SectionLabel textKey="AllCountries" />}
        {rowsOf(countries.others)}
      </View>
    </PopUpModal>
  );
}
