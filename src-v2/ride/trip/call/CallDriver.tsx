import type { RefObject } from 'react';
import { View } from 'react-native';
import { logger } from '@/app/log/logger';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { PopUpModal } from '@/design/sheet/PopUpModal';
import type { SheetHandle } from '@/design/sheet/shared-refs/refs-context';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { colors } from '@/design/tokens/colors';
import type { TextKey } from '@/i18n/english';
import { useTranslate } from '@/i18n/translate';
import { openOutside } from '@/platform/links/incoming-links';
import { rideLabels } from '../../ride-labels';
import { useRide } from '../use-ride';
import { driverNumbersOf } from './driver-numbers';
import { dialDriver } from './use-driver-call';

interface CallEntryProps {
  titleKey: TextKey;
  descriptionKey: TextKey;
  label: string;
  eventName: string;
  /** Shown where the rider may want to keep it. */
  number?: string;
  onPress(): void;
}

const CallEntry = ({ titleKey, descriptionKey, label, eventName, number, onPress }: CallEntryProps) => {
  const theme = useTheme();
  return (
    <Pressable
      testID={eventName}
      eventName={eventName}
      accessibilityRole="button"
      accessibilityLabel={label}
      onPress={onPress}
      style={theme.style('flex-row items-center gap-4 p-4 rounded-2xl border border-line bg-surface')}
    >
      <LineIcon name="phone" color={colors.green700} />
      <View style={theme.style('flex-1')}>
        <Text textKey={titleKey} type="subhead-1" />
        <Text textKey={descriptionKey} type="body-subtext" />
        {number && <Text textWithoutTranslation={number} type="subhead-3" />}
      </View>
    </Pressable>
  );
};

interface CallDriverProps {
  sheetRef: RefObject<SheetHandle | null>;
  bookingId: string;
}

/** The ways to call the driver; without a driver, the booth of the pickup zone. */
export function CallDriver({ sheetRef, bookingId }: CallDriverProps) {
  const t = useTranslate();
  const { booking, ride } = useRide(bookingId);
  const { driverNumber, exoNumber, codeHelpNumber } = driverNumbersOf(booking, ride);
  const { callOptions } = useAppSelector(selectAppConfig).uiConfig;
  const hidden = callOptions.includes('ANONYMOUS') ? exoNumber : undefined;
  const direct = callOptions.includes('DIRECT') ? driverNumber : undefined;
  const callBooth = () => {
    openOutside(`tel:${codeHelpNumber}`).catch(error => logger.error('Failed to open dialler:', error));
    sheetRef.current?.dismiss();
  };
  return (
    <PopUpModal sheetRef={sheetRef} showHandle borderRadius={24}>
      <View testID="call-driver-sheet" style={tailwind.style('px-5 pt-2 pb-8 gap-3')}>
        <Text
          textKey={codeHelpNumber ? 'MakeACall' : 'CallYourDriver'}
          type="title-3"
          accessibilityRole="header"
        />
        {hidden && (
          <CallEntry
            titleKey="AnonymousCall"
            descriptionKey="YournumberwillnotbeshowntothedriverThecallwillbe"
            label={t(rideLabels.AnonymousCallButton)}
            eventName="call_driver_anonymous"
            onPress={() => dialDriver(bookingId, hidden, 'ANONYMOUS')}
          />
        )}
        {direct && (
          <CallEntry
            titleKey="DirectCall"
            descriptionKey="YournumberwillbevisibletothedriverUseifyouarenot"
            label={t(rideLabels.DirectCallButton)}
            eventName="call_driver_direct"
            number={direct}
            onPress={() => dialDriver(bookingId, direct, 'DIRECT')}
          />
        )}
        {codeHelpNumber && (
          <CallEntry
            titleKey="MakeACall"
            descriptionKey="CallBoothAgentForAnyQuery"
            label={t(rideLabels.CustomerSupportCallButton)}
            eventName="call_customer_support"
            number={codeHelpNumber}
            onPress={callBooth}
          />
        )}
        {!hidden && !direct && !codeHelpNumber && (
          <Text textKey="NoNumberToCall" type="body-2" tone="muted" />
        )}
      </View>
    </PopUpModal>
  );
}
