/*
 * Draws the sheet with the ways to make a call. Each entry needs a number or ride id, and those
 * for the driver must also be among the call options in the store. What is missing becomes
 * undefined and its entry is left out; if nothing remains, a line of text says so.
 */
import type { RefObject } from 'react';
import { View } from 'react-native';
import { useAppSelector } from '@/app/store/hooks';
import { useRide } from '@/booking/use-ride';
import { PopUpModal } from '@/design/sheet/PopUpModal';
import type { SheetHandle } from '@/design/sheet/shared-refs/refs-context';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { dial } from '@/safety/sos/dial';
import { driverNumbersOf } from '../../driver/driver-numbers';
import { CallEntry } from './CallEntry';
import { callIcons } from './in-app/call-icons';
import { InAppCallEntry } from './in-app/InAppCallEntry';
import { dialDriver, selectCallOptions } from './use-driver-call';

interface CallDriverProps {
  /**
   * Owned by the caller. In here it is only handed to the modal and used to dismiss it.
   */
  sheetRef: RefObject<SheetHandle | null>;
  bookingId: string;
}

/** The ways to call the driver; without a driver, the booth of the pickup zone. */
export function CallDriver({ sheetRef, bookingId }: CallDriverProps) {
  const { booking, ride } = useRide(bookingId);
  const { driverNumber, exoNumber, codeHelpNumber } = driverNumbersOf(booking, ride);
  // With the options ANONYMOUS and DIRECT but no exoNumber, for instance, only the direct entry is
  // shown. The booth's entry doesn't depend on the options.
  const callOptions = useAppSelector(selectCallOptions);
  // A call in the app goes by the ride's id instead of a number, so without a ride it isn't
  // offered.
  const bapRideId = callOptions.includes('IN_APP') ? ride?.id : undefined;
  const hidden = callOptions.includes('ANONYMOUS') ? exoNumber : undefined;
  const direct = callOptions.includes('DIRECT') ? driverNumber : undefined;
  // The booth is dialled directly, while calls to the driver go through dialDriver with the
  // booking and the kind of call.
  const callBooth = () => {
    dial(codeHelpNumber);
    sheetRef.current?.dismiss();
  };
  // With a booth number the heading is the neutral one, since the call may not go to the driver.
  // The in-app entry dismisses the sheet only through onPlaced, not on the press itself.
  return (
    <PopUpModal sheetRef={sheetRef} showHandle borderRadius={24}>
      <View testID="call-driver-sheet" style={tailwind.style('px-5 pt-2 pb-8 gap-3')}>
        <Text
          textKey={codeHelpNumber ? 'MakeACall' : 'CallYourDriver'}
          type="title-3"
          accessibilityRole="header"
        />
        {bapRideId && (
          <InAppCallEntry
            bookingId={bookingId}
            bapRideId={bapRideId}
            onPlaced={() => sheetRef.current?.dismiss()}
          />
        )}
        {hidden && (
          <CallEntry
            titleKey="AnonymousCall"
            descriptionKey="YournumberwillnotbeshowntothedriverThecallwillbe"
            eventName="call_driver_anonymous"
            icon={callIcons.incognito}
            isRecommended
            onPress={() => dialDriver(bookingId, hidden, 'ANONYMOUS')}
          />
        )}
        {direct && (
          <CallEntry
            titleKey="DirectCall"
            descriptionKey="YournumberwillbevisibletothedriverUseifyouarenot"
            eventName="call_driver_direct"
            number={direct}
            onPress={() => dialDriver(bookingId, direct, 'DIRECT')}
          />
        )}
        {codeHelpNumber && (
          <CallEntry
            titleKey="MakeACall"
            descriptionKey="CallBoothAgentForAnyQuery"
            eventName="call_customer_support"
            number={codeHelpNumber}
            onPress={callBooth}
          />
        )}
        {!bapRideId && !hidden && !direct && !codeHelpNumber && (
          <Text textKey="NoNumberToCall" type="body-2" tone="muted" />
        )}
      </View>
    </PopUpModal>
  );
}
