import { View } from 'react-native';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';

/** One line of a list of terms, details or notes. */
export const Bullet = ({ text }: { text: string }) => (
  <View style={tailwind.style('flex-row gap-2')}>
    <Text aria-hidden textWithoutTranslation="•" type="body-3" tone="muted" />
    <Text textWithoutTranslation={text} type="body-3" tone="muted" style={tailwind.style('flex-1')} />
  </View>
);
