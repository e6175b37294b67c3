/*
 * Shows the logo kept in the app's configuration, scaled to fit a box of 96 by 34, or the readable
 * name as text when the logo is missing or an empty string.
 */
import { Image, View } from 'react-native';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';

/** The running edition's logo on white; its name where it has none. */
export function EditionLogo() {
  const { assets, textConfig } = useAppSelector(selectAppConfig);
  // `accessible` joins the content into one element, so a screen reader says the readable name
  // whether the picture or the text is drawn.
  return (
    <View
      accessible
      accessibilityLabel={textConfig.appReadableName}
      style={tailwind.style('h-11 px-3 bg-white rounded-2xl items-center justify-center')}
    >
      {assets.appLogoB64 ? (
        <Image source={{ uri: assets.appLogoB64 }} resizeMode="contain" style={{ width: 96, height: 34 }} />
      ) : (
        <Text textWithoutTranslation={textConfig.appReadableName} type="subhead-700" />
      )}
    </View>
  );
}
