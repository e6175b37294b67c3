/*
 * Shows a muted label above the destination's name, which is a header for screen readers and is
 * cut at its end after one line.
 */
import { View } from 'react-native';
import { Text } from '@/design/text/Text';
import { shuttleTexts as texts } from '../shuttle-texts';

export const ConfirmDestinationHeader = ({ destinationName }: { destinationName: string }) => (
  <View>
    <Text textKey={texts.ShuttleDestination} type="body-4" tone="muted" />
    <Text
      textWithoutTranslation={destinationName}
      type="title-3"
      accessibilityRole="header"
      numberOfLines={1}
      ellipsizeMode="tail"
    />
  </View>
);
