/*
 * Chooses the city, or the exact point in it, that the app takes as the phone's position. The
 * choice is kept twice: in storage through setMockPosition, which also tells the running app, and
 * in local state, which redraws the rows. The two have to change together, as the state is read
 * from storage only when the screen first mounts. A point can be chosen only after a city, because
 * the map opens at that city's coordinates. A separate button copies the app's signatures.
 */
import { useNavigation } from '@react-navigation/native';
import { setStringAsync } from 'expo-clipboard';
import { useState } from 'react';
import { ScrollView, View } from 'react-native';
import { safeJsonParse } from '@/app/log/safe-json-parse';
import type { LocationObject } from '@/app/session/places';
import { getStringItem } from '@/app/storage/storage';
import { Button } from '@/design/button/Button';
import { Header } from '@/design/header/Header';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { toEnglishName } from '@/i18n/languages';
import { getMockCity, MOCK_CITIES } from '@/places/location/mock-position';
import { getSenderHashes } from '@/platform/sms-code/sms-code';
import { MapLocationSelector } from './MapLocationSelector';
import { setMockPosition } from './mock-position';
import { showAlert } from './show-alert';

/**
 * Reads the address out of the JSON that setMockPosition writes beside the coordinates. Without a
 * stored point there is no address, and the row shows the city's name alone.
 */
const storedAddress = () =>
  safeJsonParse<{ address?: string } | null>(getStringItem('mock_city_location'), null, 'storedLocation')
    ?.address;

/** What the app is signed with, for services that ask for it. */
async function handleGetAppSignatures() {
  try {
    const signatures = await getSenderHashes();
    // An empty list is reported as an error, and the clipboard keeps what it had.
    if (signatures.length === 0) return showAlert('Error', 'AppInfoModule not available');
    const text = signatures.join('\n');
    // Copying comes before the alert, so the message that says "copied" appears only once that has
    // succeeded.
    await setStringAsync(text);
    const told = `Found ${signatures.length} signature(s) and copied to clipboard:\n${text}`;
    showAlert('App Signatures Copied', told);
  } catch (error) {
    // Catches a failure to read the signatures as well as a failure to copy them.
    showAlert('Error', `Failed to get app signatures: ${error}`);
  }
}

/** Lets the app believe that the phone stands in another city. */
export function MockCityScreen() {
  const navigation = useNavigation();
  const [name, setName] = useState(getMockCity);
  const [address, setAddress] = useState(storedAddress);
  const [isMapOpen, setIsMapOpen] = useState(false);
  // This is the very object from MOCK_CITIES, which is why the rows can compare with mock ===
  // city. When no name matches, no row is checked and the map button is disabled.
  const city = MOCK_CITIES.find(mock => mock.name === name);

  const choose = (chosen: string | undefined) => {
    setName(chosen);
    // Calling setMockPosition without a place deletes the stored point, so the address shown has
    // to go too. Otherwise the new city would carry the old city's address.
    setAddress(undefined);
    void setMockPosition(chosen ?? '');
  };
  const handleLocationSelect = async (place: LocationObject) => {
    // A place without coordinates changes nothing and leaves the map open for another try.
    if (!city || !place.lat || !place.lng) return;
    // Stores the point under the city already chosen, even if the pin was moved beyond it. The map
    // closes only after the app has been told of the new position.
    await setMockPosition(city.name, place);
    setAddress(place.formattedAddress);
    setIsMapOpen(false);
  };

  return (
    <View style={tailwind.style('flex-1 bg-neutral200')}>
      <Header title="Mock city" onBackPress={() => navigation.goBack()} />
      <ScrollView contentContainerStyle={tailwind.style('p-4 gap-4')}>
        <View accessibilityRole="radiogroup" style={tailwind.style('bg-white rounded-3xl px-5 py-2')}>
          {MOCK_CITIES.map(mock => (
            <Pressable
              key={mock.name}
              testID={`mock-city-${mock.name}`}
              eventName={`mock-city-${mock.name}`}
              accessibilityRole="radio"
              aria-checked={mock === city}
              onPress={() => choose(mock.name)}
              style={tailwind.style('flex-row items-center h-13')}
            >
              <View style={tailwind.style('flex-1')}>
                <Text textWithoutTranslation={toEnglishName(mock.name)} type="subhead-3" />
                {mock === city && !!address && (
                  <Text textWithoutTranslation={address} type="body-subtext" numberOfLines={1} />
                )}
              </View>
              {mock === city && <LineIcon name="check" />}
            </Pressable>
          ))}
        </View>
        <Button
          testID="mock-city-map"
          text="Choose a point on the map"
          disabled={!city}
          onPress={() => setIsMapOpen(true)}
        />
        <Button
          testID="mock-city-clear"
          type="secondary"
          text="Use the phone’s own position"
          onPress={() => choose(undefined)}
        />
        <Button
          testID="app-signatures"
          type="link"
          text="Copy app signatures"
          onPress={() => void handleGetAppSignatures()}
        />
      </ScrollView>
      {isMapOpen && city && (
        <MapLocationSelector
          initialLocation={city.coordinates}
          onLocationSelect={place => void handleLocationSelect(place)}
          onClose={() => setIsMapOpen(false)}
        />
      )}
    </View>
  );
}
