/*
 * Lets a developer choose where the phone is, which edition it runs and in which language, from
 * the panel or through the controls. The choices hold no state here: each reads the current value
 * from storage or the store and hands a new one to the function that applies it. Installing starts
 * the phone's movement if its switch is on.
 */
import { DeviceEventEmitter } from 'react-native';
import { navigate } from '@/app/routes/navigate';
import { type AppName, appNames } from '@/app/session/app-names';
import { type LanguageName, languageNames } from '@/app/session/languages';
import { getStringItem } from '@/app/storage/storage';
import { store } from '@/app/store/store';
import { chooseLanguage } from '@/auth/language/choose-language';
import { readableNameOf } from '@/config/selectors';
import { showToast } from '@/design/toast/show-toast';
import { selectLanguage } from '@/i18n/effective-language';
import { toEnglishName } from '@/i18n/languages';
import { MOCK_CITIES } from '@/places/location/mock-position';
import { type GalleryPage, shownPage } from '../../gallery/shown-page';
import { chooseEdition, setMockPosition } from '../../screens/mock-position';
import { MG_ROAD } from '../city/mock-places';
import type { MockFeature } from '../mock-feature';
import { button, choiceFor } from '../panel-controls';
import {
  forgetPlaceOfPhone,
  leaveForElsewhere,
  movePhone,
  phoneMoves,
  placePhone,
  staysBehind,
} from './moving-phone';

/**
 * Turns a list of names into the options of a choice, each name with its label. The cast is needed
 * because Object.fromEntries forgets which keys it was given.
 */
const labelled = <T extends string>(names: readonly T[], label: (name: T) => string) =>
  Object.fromEntries(names.map(name => [name, label(name)])) as Record<T, string>;

/**
 * Stands for having no mock city. Storage holds an empty text or nothing in that case, so the
 * getter and the setter translate between the two.
 */
const HERE = 'here';
const cityNames = MOCK_CITIES.map(({ name }) => name);

const city = choiceFor<string>({
  name: 'city',
  label: '',
  options: { ...labelled(cityNames, toEnglishName), [HERE]: 'Where I am' },
  get: () => getStringItem('mock_city') || HERE,
  set: name => void setMockPosition(name === HERE ? '' : name),
});

/** The edition's name as riders know it, followed by its name in the code where the two differ. */
function editionLabel(name: AppName) {
  // Spaces and capitals don't count as a difference: a readable "Velka Rombu" would match
  // velkaRombu and be shown alone, while any other name is followed by the one in brackets.
  const readable = readableNameOf(name);
  return readable.replaceAll(' ', '').toLowerCase() === name.toLowerCase()
    ? readable
    : `${readable} (${name})`;
}

const edition = choiceFor<AppName>({
  name: 'edition',
  label: '',
  options: labelled(appNames, editionLabel),
  get: () => store.getState().session.appName,
  // The change is not awaited, so the getter may still give the former edition right after it.
  set: name => void chooseEdition(name),
});

const language = choiceFor<LanguageName>({
  name: 'language',
  label: '',
  options: labelled(languageNames, toEnglishName),
  get: () => selectLanguage(store.getState()),
  set: name => void chooseLanguage(name),
});

/** Opens one of the developers' screens, for signed-in riders. */
export function openDeveloperScreen(screen: 'mockCity' | 'chooseTheme' | 'locateOnMap') {
  // Only the map needs parameters; the other two screens open without them. The map starts at MG
  // Road, whose lon it takes as lng.
  if (screen !== 'locateOnMap') return navigate(screen);
  navigate(screen, {
    lat: MG_ROAD.lat,
    lng: MG_ROAD.lon,
    title: 'Pick a place',
    ctaText: 'Use this place',
    // Only shows the title of the picked place: the phone is not moved there.
    onLocationConfirm: ({ title }) => showToast({ text: `Picked: ${title}` }),
  });
}

/**
 * Opens on the texts unless a page is named, as the panel's button does.
 */
const openGallery = (page: GalleryPage = 'texts') => shownPage.show(page);

/** Where the phone is, which edition it runs and in which language. */
export const phoneMock: MockFeature = {
  install: movePhone,
  panel: {
    subject: 'Phone',
    sections: {
      'The phone is in': [
        city,
        button('Choose the exact point', () => openDeveloperScreen('mockCity')),
        button('Go 4 km farther', leaveForElsewhere),
        phoneMoves,
        staysBehind,
      ],
      Edition: [edition],
      Language: [language],
      'Buttons, sheets, icons and all other controls': [button('Open the gallery', () => openGallery())],
    },
  },
  controls: {
    setEdition: edition.set,
    setMockCity: setMockPosition,
    leaveForElsewhere,
    placePhone,
    forgetPlaceOfPhone,
    setLanguage: language.set,
    openScreen: openDeveloperScreen,
    openGallery,
    /** Emits an event as a phone would: hostEvent('QuickActionTriggered', { type: 'bookRide' }). */
    hostEvent: (name: string, event?: unknown) => DeviceEventEmitter.emit(name, event),
  },
};
