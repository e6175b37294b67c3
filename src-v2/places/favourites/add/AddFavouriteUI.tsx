/*
 * Takes the rider from a search or a map pin to a name, and saves the result as a favourite place.
 * `AddFavouriteUI` fixes the starting point once and provides the map; `AddFavourite` within it
 * draws the step that lies last in the `steps` of the `addSteps` reducer. A found place moves the
 * pin, the confirmed pin becomes `place`, and the name step hands `place` and `name` to
 * `saveFavourite`. A route with a `location` starts at the pin, one without starts at the search.
 */
import { useReducer, useState } from 'react';
import { Keyboard, View } from 'react-native';
import { HardwareBackpressHandler } from '@/app/back-press/HardwareBackpressHandler';
import { goBack } from '@/app/routes/navigate';
import type { ScreenProps } from '@/app/routes/screen-params';
import { useStillHere } from '@/app/routes/use-still-here';
import type { LatLngV2, LocationObject } from '@/app/session/places';
import { selectCurrentLocationCoords } from '@/app/session/session-selectors';
import { store } from '@/app/store/store';
import { selectAppConfig } from '@/config/selectors';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { useTranslate } from '@/i18n/translate';
import { fromLatLng } from '@/maps/geometry/spherical-geometry';
import { MapProvider } from '@/maps/MapProvider';
import { LocateOnMap } from '../../pin/LocateOnMap';
import { MapPanel } from '../../pin/MapPanel';
import { useMapPin } from '../../pin/use-map-pin';
import { useAutocomplete } from '../../predictions/use-autocomplete';
import { tagAsArg } from '../../saved/favourite-tag-rules';
import { useFreshSavedLocations } from '../../saved/use-saved-locations';
import { saveFavourite } from '../favourite-location';
import { favouritesTexts as texts } from '../favourites-texts';
import { ChooseNameScreen } from '../naming/ChooseNameScreen';
import { addSteps } from './add-steps';
import { SearchStep } from './SearchStep';

type Props = ScreenProps<'addFavourite'>;

const titles = { Home: texts.AddHome, Work: texts.AddWork, Favourite: texts.AddAFavourite };

/** The map opens at the place that is moved, else at the rider, else in the edition's city. */
function startOf(routeLocation?: LocationObject): LatLngV2 {
  // Read straight from the store, without a subscription, so a rider on the move doesn't redraw
  // the screen or shift its start.
  const state = store.getState();
  const { latitude, longitude } =
    selectCurrentLocationCoords(state)?.coords ?? selectAppConfig(state).merchantData.initialCoordinate;
  // Each coordinate falls back by itself, and `??` keeps a latitude or longitude of 0, which `||`
  // would throw away.
  return { latitude: routeLocation?.lat ?? latitude, longitude: routeLocation?.lng ?? longitude };
}

function AddFavourite({
  intendedTag = 'Favourite',
  editingTag,
  location,
  start,
}: Props & { start: LatLngV2 }) {
  const t = useTranslate();
  const isStillHere = useStillHere();
  const pin = useMapPin('destination', location ?? fromLatLng(start));
  const search = useAutocomplete();
  useFreshSavedLocations();
  // Moving a favourite whose tag is "Gym" starts with the name "Gym". A new favourite has no
  // `editingTag`, so its name starts undefined, as it does for Home and Work, which have no name
  // of their own.
  const [{ steps, place, name }, send] = useReducer(addSteps, {
    steps: [location ? 'pin' : 'search'],
    name: { tag: intendedTag, locationName: intendedTag === 'Favourite' ? editingTag : undefined },
  });
  // There is always a last step, since the reducer's `back` leaves a list of one as it is.
  const step = steps.at(-1);
  const title = editingTag ? t(texts.MoveFavourite, [tagAsArg(editingTag)]) : t(titles[intendedTag]);

  // From `['search', 'pin']` the first press gives `['search']` and the next one leaves the
  // screen. The phone's back button and the buttons on the steps share this path.
  const back = () => (steps.length > 1 ? send({ type: 'back' }) : goBack());
  // Without a found place the pin stays where it was. Coming from `['search', 'pin', 'name']`,
  // opening the pin cuts the list back to `['search', 'pin']` and keeps the name.
  const showPin = (found?: LocationObject) => {
    Keyboard.dismiss();
    if (found) pin.goTo(found);
    send({ type: 'open', step: 'pin' });
  };
  const save = async () => {
    // `saveFavourite` tells the rider of a failure itself and answers false, so the name step then
    // stays open for another try.
    const isSaved = place && (await saveFavourite(place, name, editingTag));
    // The rider may have left while the request ran, and going back then would close a screen that
    // isn't this one.
    if (isSaved && isStillHere()) goBack();
  };

  return (
    <HardwareBackpressHandler onHardwareBackPress={back}>
      {step === 'search' && (
        <SearchStep title={title} search={search} onFound={showPin} onUseMap={showPin} onBack={back} />
      )}
      {step === 'pin' && (
        <MapPanel onBack={back} onRecenter={pin.goTo}>
          <LocateOnMap
            pin={pin}
            title={t(texts.Locateonmap)}
            confirmText={t(texts.ConfirmThisPlace)}
            confirmId="favourites-confirm-button"
            onLocationPress={() => send({ type: 'open', step: 'search' })}
            onConfirmPress={confirmed => send({ type: 'placeConfirmed', place: confirmed })}
          />
        </MapPanel>
      )}
      {step === 'name' && place && (
        <MapPanel onBack={back}>
          <Text textWithoutTranslation={title} type="title-3" accessibilityRole="header" numberOfLines={1} />
          <ChooseNameScreen
            location={place}
            name={name}
            editingTag={editingTag}
            onNameChange={named => send({ type: 'named', name: named })}
            onChangeLocationPress={() => showPin()}
            onConfirm={save}
          />
        </MapPanel>
      )}
    </HardwareBackpressHandler>
  );
}

/** Saves a new place, or moves a saved one. It never touches the places of a ride search. */
export function AddFavouriteUI(props: Props) {
  // The initialiser runs at the first render only, so the map and the pin begin at the same point
  // even if the rider's position changes later.
  const [start] = useState(() => startOf(props.location));
  return (
    <View style={tailwind.style('flex-1 overflow-hidden')}>
      <MapProvider mapId="FavouritesMap" initialCoordinate={start}>
        <AddFavourite {...props} start={start} />
      </MapProvider>
    </View>
  );
}
