/*
 * Draws the search bar as a violet strip with a car coming in from the start edge and the question
 * beside it. Neither the city's icon setting nor an active ride has an effect on it. Car and text
 * are placed by fixed offsets and not by a row, so they have to be changed together.
 */
import { View } from 'react-native';
import { Pressable } from '@/design/press/pressables';
import { featureTailwind, tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { colors } from '@/design/tokens/colors';
import { useGlimraTranslation } from '@/i18n/translate';
import { PictureView } from '@/maps/markers/PictureView';
import type { SearchBarProps } from './search-bar-props';
import { whiteCarFront } from './white-car-front';

const VIOLET = '#8331ff';

export function SearchBarSivrel({
  testID = 'home_where_are_you_going_sivrel',
  onPressSearchInput,
}: SearchBarProps) {
  // The car is 86 wide and starts 26 before the edge, where `overflow-hidden` cuts it off. It ends
  // at 60, and the text's padding of 75 leaves 15 between them.
  return (
    <Pressable
      testID={testID}
      eventName="home_where_are_you_going_sivrel"
      accessibilityRole="button"
      accessibilityLabel={useGlimraTranslation('Whereareyougoing')}
      accessibilityHint={useGlimraTranslation('tapToBookRideA11yHint')}
      onPress={onPressSearchInput}
      style={[
        tailwind.style('mx-4 justify-center overflow-hidden'),
        {
          height: 69,
          borderRadius: 22,
          backgroundColor: VIOLET,
          boxShadow: '0 4px 19px rgba(0, 0, 0, 0.1)',
        },
      ]}
    >
      <View style={{ position: 'absolute', start: -26, top: 14 }}>
        <PictureView picture={whiteCarFront} />
      </View>
      <Text
        textKey="Whereareyougoing"
        numberOfLines={2}
        style={[
          featureTailwind.style('font-cover-medium'),
          { fontSize: 20, letterSpacing: 0.6, paddingStart: 75, color: colors.white },
        ]}
      />
    </Pressable>
  );
}
