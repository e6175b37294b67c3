import { View } from 'react-native';
import { DrawnImage } from '@/design/pictures/PictureFrame';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import type { AnyTextKey } from '@/i18n/translate';

/** Stands where a banner's own picture is out of reach, and says what a press does. */
export const DefaultBannerPicture = ({ textKey }: { textKey: AnyTextKey }) => {
  const theme = useTheme();
  return (
    <View style={theme.style('flex-1 flex-row items-center gap-3 px-5 bg-accentSoft')}>
      <Text textKey={textKey} type="subhead-700" style={theme.style('flex-1')} />
      <DrawnImage name="anyVehicle" resizeMode="contain" style={{ width: 170, height: 110 }} />
    </View>
  );
};
