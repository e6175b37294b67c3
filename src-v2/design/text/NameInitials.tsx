/*
 * Shows initials in capitals on a round coloured ground, which `aria-hidden` and
 * `accessible={false}` keep from screen readers.
 */
import { type StyleProp, type TextStyle, View, type ViewStyle } from 'react-native';
import { tailwind } from '../styling/utility-classes';
import { velkaRombuColors } from '../tokens/velka-rombu-colors';
import { Text } from './Text';

interface NameInitialsProps {
  /**
   * Shown whole, however many letters it has. Left out, the ground stays without a letter.
   */
  nameInitial?: string;
  /**
   * Stands last in the list, so it overrules the usual size and colour.
   */
  style?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
}

/** A person without a photo. */
export const NameInitials = ({ nameInitial = '', style, textStyle }: NameInitialsProps) => (
  <View
    aria-hidden
    style={[
      tailwind.style('w-10 h-10 rounded-full items-center justify-center'),
      { backgroundColor: velkaRombuColors.recovered.yellowHigh },
      style,
    ]}
  >
    <Text
      textWithoutTranslation={nameInitial.toUpperCase()}
      type="subhead-1"
      accessible={false}
      style={textStyle}
    />
  </View>
);
