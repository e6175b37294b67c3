/*
 * Draws a round close button that only calls `onPress`; closing the sheet is up to the caller. As
 * 'popup' it leaves the layout and floats centred above its parent's top edge, as 'animated' it
 * keeps its place in the flow.
 */
import { View } from 'react-native';
import { useTranslate } from '@/i18n/translate';
import { LineIcon } from '../icons/LineIcon';
import { Pressable } from '../press/pressables';
import { useTheme } from '../theme/theme';

/** How far the button floats above the edge of its sheet. */
const LIFT = 60;

interface ClosePopupBtnProps {
  onPress: () => void;
  modalType?: 'popup' | 'animated';
  testID?: string;
  /**
   * Not derived from `testID`: a caller that wants both names alike has to pass both.
   */
  eventName?: string;
}

/** Closes the sheet below it. */
export const ClosePopupBtn = ({
  onPress,
  modalType = 'popup',
  testID = 'close_modal_button',
  eventName = 'close_modal_button',
}: ClosePopupBtnProps) => {
  const t = useTranslate();
  const theme = useTheme();
  return (
    <View
      style={[
        theme.style('items-center'),
        modalType === 'popup' && { position: 'absolute', top: -LIFT, left: 0, right: 0 },
      ]}
    >
      <Pressable
        onPress={onPress}
        testID={testID}
        eventName={eventName}
        accessibilityRole="button"
        accessibilityLabel={t('CloseModal')}
        hitSlop={12}
        style={[
          theme.style('w-14 h-11 rounded-full items-center justify-center bg-inverse'),
          { boxShadow: '0 4px 12px rgba(0, 0, 0, 0.3)' },
        ]}
      >
        <LineIcon name="close" color={theme.onInverse} size={20} />
      </Pressable>
    </View>
  );
};
