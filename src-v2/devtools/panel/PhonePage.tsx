/*
 * Lets the developer choose the city, the edition and the language of the phone, or open the
 * gallery. The lists of choices are built once, when the module loads, and map each name in the
 * code to a readable label. What is chosen comes from `state`, and each press goes straight to
 * `controls`.
 */
import { appNames } from '@/app/session/app-names';
import { languageNames } from '@/app/session/languages';
import { readableNameOf } from '@/config/selectors';
import { toEnglishName } from '@/i18n/languages';
import { MOCK_CITIES } from '@/places/location/mock-position';
import { Choices } from './Choices';
import { PanelButton } from './PanelButton';
import { Section } from './Section';
import type { PanelPageProps } from './use-dev-controls';

/**
 * `Object.fromEntries` forgets which keys it was given. The cast restores them, and it holds
 * because each name gets exactly one entry.
 */
const labelled = <T extends string>(names: readonly T[], label: (name: T) => string) =>
  Object.fromEntries(names.map(name => [name, label(name)])) as Record<T, string>;

/**
 * A pill needs a key, so "no mock city" gets this one. It stays within this page: the controls
 * receive an empty name in its place, and an empty name in the state marks this pill.
 */
const HERE = 'here';
const cities = {
  ...labelled(
    MOCK_CITIES.map(({ name }) => name),
    toEnglishName,
  ),
  [HERE]: 'Where I am',
};
/** As riders know them, with the name in the code where that is another. */
const editions = labelled(appNames, name => {
  // Spaces and capitals don't count as a difference. "Good Ride" for `goodRide` would stand alone,
  // while "Good Ride" for `other` would become "Good Ride (other)".
  const readable = readableNameOf(name);
  return readable.replaceAll(' ', '').toLowerCase() === name.toLowerCase()
    ? readable
    : `${readable} (${name})`;
});
const languages = labelled(languageNames, toEnglishName);

/** Where the phone is, which edition it runs and in which language. */
export const PhonePage = ({ controls, state }: PanelPageProps) => (
  <>
    <Section title="The phone is in">
      <Choices
        options={cities}
        chosen={state.mockCity || HERE}
        onChoose={city => void controls.setMockCity(city === HERE ? '' : city)}
      />
      <PanelButton
        label="Choose the exact point"
        isDisabled={state.phase === 'IDLE'}
        onPress={() => controls.openScreen('mockCity')}
      />
    </Section>
    <Section title="Edition">
      <Choices options={editions} chosen={state.edition} onChoose={controls.setEdition} />
    </Section>
    <Section title="Language">
      <Choices options={languages} chosen={state.language} onChoose={controls.setLanguage} />
    </Section>
    <Section title="Buttons, sheets, icons and all other controls">
      <PanelButton label="Open the gallery" onPress={() => controls.openGallery()} />
    </Section>
  </>
);
