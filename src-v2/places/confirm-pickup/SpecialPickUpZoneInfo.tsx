/*
 * A bottom sheet with a picture and two paragraphs about special pickup zones. `hasGates` decides
 * only the second paragraph: the one about gates, or the one that asks to move the map. The sheet
 * isn't opened here: its ref comes from a shared context, and whoever holds the same ref can
 * present it. The cross and the button at the end both close it the same way.
 */
import { View } from 'react-native';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { Image } from '@/design/pictures/Image';
import { Pressable } from '@/design/press/pressables';
import { PopUpModal } from '@/design/sheet/PopUpModal';
import { useRefsContext } from '@/design/sheet/shared-refs/refs-context';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { useTranslate } from '@/i18n/translate';

/** Explains why drivers don't stop everywhere: they wait at the zone's gates or, without any, where the pin is. */
export function SpecialPickUpZoneInfo({ hasGates }: { hasGates: boolean }) {
  // Needed for the accessibility label alone, which takes a finished string; the visible texts
  // translate their own `textKey`.
  const t = useTranslate();
  const { specialPickUpInfoBottomSheetModalRef: sheetRef } = useRefsContext();
  // Added as padding below the content, so that the last button stays clear of the system's area
  // at the bottom edge.
  const { bottom } = useSafeAreaInsets();
  // While no sheet is attached the ref is empty, and closing does nothing.
  const close = () => sheetRef.current?.dismiss();
  return (
    <PopUpModal sheetRef={sheetRef} borderRadius={24}>
      <View style={[tailwind.style('px-5 pt-5 gap-3'), { paddingBottom: bottom }]}>
        <View style={tailwind.style('flex-row items-center justify-between')}>
          <Text textKey="SpecialPickupZone" type="subhead-900" accessibilityRole="header" />
          <Pressable
            testID="special_pickup_zone_close"
            eventName="special_pickup_zone_close"
            accessibilityRole="button"
            accessibilityLabel={t('CloseButton')}
            hitSlop={8}
            onPress={close}
            style={tailwind.style('w-9 h-9 items-center justify-center')}
          >
            <LineIcon name="close" size={20} />
          </Pressable>
        </View>
        <Image
          aria-hidden
          image="zv_ic_loc_unserviceable"
          resizeMode="contain"
          style={[tailwind.style('self-center'), { width: 184, height: 172 }]}
        />
        <Text textKey="SpecialZoneDesc1" type="body-2" />
        <Text textKey={hasGates ? 'SpecialZoneDesc2' : 'MoveTheMap'} type="body-2" />
        <Button
          testID="special_pickup_zone_got_it"
          textKey="GotIt"
          onPress={close}
          style={tailwind.style('mt-2')}
        />
      </View>
    </PopUpModal>
  );
}
