import { View } from 'react-native';
import { BottomSheetStage, SearchInput } from '@/app/session/session-enums';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';

/** Lets the rider set the place of the open input with the pin. */
function setOnMap() {
  const { activeInput } = store.getState().session;
  dispatch(sessionActions.setIsPickup(activeInput === SearchInput.Source));
  dispatch(
    sessionActions.setBottomSheetStage({ stage: BottomSheetStage.ConfirmPickup, src: 'search_set_on_map' }),
  );
}

export const FloatingMapButton = () => {
  const theme = useTheme();
  return (
    <View pointerEvents="box-none" style={theme.style('absolute left-0 right-0 bottom-5 items-center')}>
      <Pressable
        testID="set-on-map"
        eventName="set-on-map"
        accessibilityRole="button"
        onPress={setOnMap}
        style={[
          theme.style('flex-row items-center gap-2 h-11 px-5 rounded-full bg-surface border border-line'),
          { boxShadow: '0 4px 16px rgba(20, 23, 31, 0.12)' },
        ]}
      >
        <LineIcon name="map" size={18} />
        <Text textKey="SetLocationOnMap" type="callout-2" />
      </Pressable>
    </View>
  );
};
