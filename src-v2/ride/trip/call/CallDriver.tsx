import type { RefObject } from 'react';
import { View } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { PopUpModal } from '@/design/sheet/PopUpModal';
import type { SheetHandle } from '@/design/sheet/refs-context';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { colors } from '@/design/tokens/colors';
import { dialDriver, driverNumbersOf, type NumberType } from './use-driver-call';

const ways = [
  {
    type: 'ANONYMOUS',
    titleKey: 'AnonymousCall',
    descriptionKey: 'YournumberwillnotbeshowntothedriverThecallwillbe',
    label: 'Anonymous Call button',
    eventName: 'call_driver_anonymous',
  },
  {
    type: 'DIRECT',
    titleKey: 'DirectCall',
    descriptionKey: 'YournumberwillbevisibletothedriverUseifyouarenot',
    label: 'Direct Call button',
    eventName: 'call_driver_direct',
  },
] as const;

interface CallDriverProps {
  sheetRef: RefObject<SheetHandle | null>;
  bookingId: string;
}

/** The ways to call the driver. */
export function CallDriver({ sheetRef, bookingId }: CallDriverProps) {
  const { driverNumber, exoNumber } = driverNumbersOf(bookingId);
  const numbers: Record<NumberType, string | undefined> = { ANONYMOUS: exoNumber, DIRECT: driverNumber };
  return (
    <PopUpModal sheetRef={sheetRef} showHandle borderRadius={24}>
      <View testID="call-driver-sheet" style={tailwind.style('px-5 pt-2 pb-8 gap-3')}>
        <Text textKey="CallYourDriver" type="title-3" accessibilityRole="header" />
        {ways.map(({ type, titleKey, descriptionKey, label, eventName }) => {
          const number = numbers[type];
          if (!number) return null;
          return (
            <Pressable
              key={type}
              testID={eventName}
              eventName={eventName}
              accessibilityRole="button"
              accessibilityLabel={label}
              onPress={() => dialDriver(bookingId, number, type)}
              style={tailwind.style(
                'flex-row items-center gap-4 p-4 rounded-2xl border border-neutral400 bg-white',
              )}
            >
              <LineIcon name="phone" color={colors.green700} />
              <View style={tailwind.style('flex-1')}>
                <Text textKey={titleKey} type="subhead-1" />
                <Text textKey={descriptionKey} type="body-subtext" />
                {type === 'DIRECT' && <Text textWithoutTranslation={number} type="subhead-3" />}
              </View>
            </Pressable>
          );
        })}
      </View>
    </PopUpModal>
  );
}
