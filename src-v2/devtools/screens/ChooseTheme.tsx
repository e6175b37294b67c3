/*
 * Lists the editions the app can appear as and switches to the one tapped. The selected row is
 * derived from the app name in the session store, so the check mark follows the store and the
 * screen keeps no choice of its own. A tap hands the id to chooseEdition, which changes the app
 * name and also moves the mock position to that edition's home city. The version line at the
 * bottom doubles as a hidden switch for debug event notices.
 */
import { useNavigation } from '@react-navigation/native';
import { Image, ScrollView, View } from 'react-native';
import type { AppName } from '@/app/session/app-names';
import { useAppSelector } from '@/app/store/hooks';
import { pallenRombu, rombuDuzar, velkarombu } from '@/config/editions/app-logos';
import { Header } from '@/design/header/Header';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { deviceInfo } from '@/platform/device/device-info';
import { chooseEdition } from './mock-position';
import { useDebugEventsToggle } from './use-debug-events-toggle';

/**
 * The order here is the order on screen. An entry without a logo, such as Corvane, is drawn as the
 * first letter of its name, "C".
 */
const editions: { id: AppName; name: string; logo?: string }[] = [
  { id: 'velkaRombu', name: 'Velka rombu', logo: velkarombu },
  { id: 'pallenRombu', name: 'Pallen rombu', logo: pallenRombu },
  { id: 'rombuDuzar', name: 'Rombu Duzar', logo: rombuDuzar },
  { id: 'rombu', name: 'Rombu', logo: velkarombu },
  { id: 'corvane', name: 'Corvane' },
];

const Logo = ({ name, logo }: { name: string; logo?: string }) => (
  <View style={tailwind.style('w-16 h-16 rounded-2xl bg-neutral200 items-center justify-center')}>
    {logo ? (
      <Image source={{ uri: logo }} resizeMode="contain" style={tailwind.style('w-14 h-14')} />
    ) : (
      <Text textWithoutTranslation={name.charAt(0)} type="title-3" />
    )}
  </View>
);

/** Makes the running app another edition of the product. */
export function ChooseTheme() {
  const navigation = useNavigation();
  const current = useAppSelector(state => state.session.appName);
  // The tap count lives in this hook's state, so leaving the screen starts the count again.
  const onVersionPress = useDebugEventsToggle();

  const choose = (id: AppName) => {
    // The new app name is dispatched before chooseEdition first waits for anything. The screen can
    // therefore close at once, while the lookup of the new position goes on behind it.
    void chooseEdition(id);
    navigation.goBack();
  };

  return (
    <View style={tailwind.style('flex-1 bg-neutral200')}>
      <Header title="Edition" onBackPress={() => navigation.goBack()} />
      <ScrollView contentContainerStyle={tailwind.style('p-4 gap-3')}>
        {editions.map(({ id, name, logo }) => (
          <Pressable
            key={id}
            testID={`app_theme_change_${id}`}
            eventName="app_theme_change"
            eventProps={{ id }}
            accessibilityRole="radio"
            aria-checked={id === current}
            onPress={() => choose(id)}
            style={tailwind.style('flex-row items-center gap-4 bg-white rounded-3xl p-4')}
          >
            <Logo name={name} logo={logo} />
            <Text textWithoutTranslation={name} type="subhead-1" style={tailwind.style('flex-1')} />
            {id === current && <LineIcon name="check" />}
          </Pressable>
        ))}
        <Pressable testID="app-version" eventName="app-version" onPress={onVersionPress}>
          <Text
            textWithoutTranslation={`Version ${deviceInfo.appVersion}`}
            type="body-subtext"
            style={tailwind.style('text-center p-4')}
          />
        </Pressable>
      </ScrollView>
    </View>
  );
}
