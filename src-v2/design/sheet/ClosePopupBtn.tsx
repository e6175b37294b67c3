import { View } from 'react-native';
import { LineIcon } from '../icons/LineIcon';
import { Pressable } from '../press/pressables';
import { tailwind } from '../styling/utility-classes';
import { colors } from '../tokens/colors';

/** How far the button floats above the edge of its sheet. */
const LIFT = 60;

interface ClosePopupBtnProps {
  onPress: () => void;
  modalType?: 'popup' | 'animated';
  testID?: string;
  eventName?: string;
}

/** Closes the sheet below it. */
export const ClosePopupBtn = ({
  onPress,
  modalType = 'popup',
  testID = 'close_modal_button',
  eventName = 'close_modal_button',
}: ClosePopupBtnProps) => (
  <View
    style={[
      tailwind.style('items-center'),
      modalType === 'popup' && { position: 'absolute', top: -LIFT, left: 0, right: 0 },
    ]}
  >
    <Pressable
      onPress={onPress}
      testID={testID}
      eventName={eventName}
      accessibilityRole="button"
      accessibilityLabel="Close modal"
      hitSlop={12}
      style={[
        tailwind.style('w-14 h-11 rounded-full items-center justify-center bg-neutral900'),
        { boxShadow: '0 4px 12px rgba(0, 0, 0, 0.3)' },
      ]}
    >
      <LineIcon name="close" color={colors.white} size={20} />
    </Pressable>
  </View>
);
