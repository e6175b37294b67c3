/*
 * Shows the question that openPartner presents through the shared ref when no usable answer is
 * stored. Either button stores the answer, closes the sheet and opens the partner's page. The
 * address does not come in as a prop: openPartner leaves it in the session before it presents the
 * sheet. Closing the sheet without a button stores nothing, so the question comes again next time.
 */
import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { changeRider } from '@/app/rider/change-rider';
import type { RedBusState } from '@/app/rider/rider-record';
import { selectMobileNumber } from '@/app/rider/user-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { store } from '@/app/store/store';
import { PARTNER_BUS_URL } from '@/config/build-addresses';
import { Button } from '@/design/button/Button';
import { Image } from '@/design/pictures/Image';
import { PopUpModal } from '@/design/sheet/PopUpModal';
import { useRefsContext } from '@/design/sheet/shared-refs/refs-context';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { showPartnerPage } from './open-partner';
import { partnerTexts as texts } from './partner-texts';

/** Asks once whether the bus partner may have the rider's mobile number, then opens the partner's page. */
export function RedBusModal() {
  const theme = useTheme();
  const { bottom } = useSafeAreaInsets();
  const { redbusWebviewRef: sheet } = useRefsContext();
  // Without a number there is nothing to share: "Allow" is disabled and an extra line says why,
  // but the rider can still go on by "Deny".
  const mobileNumber = useAppSelector(selectMobileNumber);

  const goOn = (answer: RedBusState) => {
    const state = store.getState();
    changeRider.setRedBusPermission(answer);
    sheet.current?.dismiss();
    // Read from the store at the press, so it is the address of the latest openPartner call. The
    // partner's default page stands in when the session has none.
    const address = state.session.redbusWebviewUrl ?? PARTNER_BUS_URL;
    // The number is handed over only for "Allow"; with null the address gets no mobileNo
    // parameter.
    showPartnerPage(address, answer === 'Allow' ? mobileNumber : null);
  };
  return (
    <PopUpModal sheetRef={sheet} borderRadius={24} backgroundStyle={theme.style('bg-surface rounded-3xl')}>
      <View style={[theme.style('px-6 pt-7 gap-3'), { paddingBottom: bottom || 20 }]}>
        <Image image="premium_bus" resizeMode="contain" style={{ height: 64, width: 140 }} />
        <Text textKey={texts.PartnerTitle} type="title-3" accessibilityRole="header" />
        <Text textKey={texts.PartnerDescription} type="body-2" tone="muted" />
        {!mobileNumber && <Text textKey={texts.PartnerNoNumber} type="body-2" tone="muted" />}
        <View style={theme.style('gap-3 pt-3')}>
          <Button
            testID="partner-allow"
            textKey={texts.PartnerAllow}
            disabled={!mobileNumber}
            onPress={() => goOn('Allow')}
          />
          <Button
            testID="partner-deny"
            type="secondary"
            textKey={texts.PartnerDeny}
            onPress={() => goOn('Deny')}
          />
        </View>
      </View>
    </PopUpModal>
  );
}
