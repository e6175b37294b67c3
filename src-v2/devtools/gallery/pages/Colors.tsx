import { View } from 'react-native';
import { Text } from '@/design/text/Text';
import { groundsOfTone, type Tone } from '@/design/theme/roles';
import { useTheme } from '@/design/theme/theme';
import { Specimens } from '../Specimens';

/** Each tone of the running edition on the grounds on which it can be read. */
export function Colors() {
  const theme = useTheme();
  return (Object.keys(groundsOfTone) as Tone[]).map(tone => (
    <Specimens key={tone} title={tone} inRows>
      {groundsOfTone[tone].map(ground => (
        <View key={ground} style={theme.style(`px-3 py-2 rounded-xl border border-line bg-${ground}`)}>
          <Text textWithoutTranslation={ground} type="body-5" tone={tone} />
        </View>
      ))}
    </Specimens>
  ));
}
