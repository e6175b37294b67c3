import { Image, View } from 'react-native';
import { useAppSelector } from '@/app/store/hooks';
import { sarnith, teravin } from '@/config/editions/app-logos';
import { selectAppConfig } from '@/config/selectors';
import { Text } from '@/design/text/Text';
import { useTheme } from '../theme/theme';

/** Logos that don't hold the edition's name. */
const emblems = [sarnith, teravin];

/** The running edition's logo on white, with its name unless the logo says it. */
export function EditionLogo() {
  const theme = useTheme();
  const { assets, textConfig } = useAppSelector(selectAppConfig);
  // An operator can set another logo by its address. A plain name stands for the one that came with the app.
  const logo = /^https:/.test(assets.appLogoUri) ? assets.appLogoUri : assets.appLogoB64;
  const isEmblem = emblems.includes(logo);
  return (
    <View
      accessible
      accessibilityRole="image"
      accessibilityLabel={textConfig.appReadableName}
      style={theme.style('flex-row h-11 px-3 gap-2 bg-surface rounded-2xl items-center justify-center')}
    >
      {!!logo && (
        <Image
          source={{ uri: logo }}
          resizeMode="contain"
          style={isEmblem ? { width: 28, height: 28 } : { width: 96, height: 34 }}
        />
      )}
      {(!logo || isEmblem) && <Text textWithoutTranslation={textConfig.appReadableName} type="subhead-700" />}
    </View>
  );
}
