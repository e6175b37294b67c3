/*
 * Draws a bought pass as a coloured card with renew and terms buttons under it. `lookOf` picks the
 * colours, and `isRunning` decides whether the parts that show a pass in use appear: background,
 * photo, live code, stamp and vehicle banner. Name, price, dates and standing show in every case.
 * When `deviceSwitch` is given it takes the place of photo and code, and renewing is turned away
 * with a toast.
 */
import { type ReactNode, useState } from 'react';
import { useWindowDimensions, View } from 'react-native';
import type { PurchasedPassAPIEntity } from '@/api/entities/transit/passes';
import { logEvent } from '@/app/analytics/log-event';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { tellFailure } from '@/design/toast/tell-failure';
import type { TextKey } from '@/i18n/english';
import { amountText } from '@/i18n/formats/money';
import { useTranslate } from '@/i18n/translate';
import { dotted } from '../../journey/LegRow';
import { formatPassDay } from '../../passes/pass-dates';
import { isGoldPass, isUsedUp } from '../../passes/pass-rules';
import { passTexts as texts } from '../../passes/pass-texts';
import { ActivatedTicketBanner } from '../../ticket-screens/cards/Activation';
import { FullScreenModal, useFullScreenCodeSize } from '../../ticket-screens/codes/FullScreenModal';
import { BusPassTermsAndConditionsSheet } from '../../ticket-screens/premium/BusPassTermsAndConditionsSheet';
import { BusQR, CurrentDateTime } from './live-parts';
import { PassPhotoFrame } from './PassPhotoFrame';
import { BackgroundMasked, lookOf, Stamp } from './pass-art';

export const showDeviceLinkedToast = () =>
  tellFailure(texts.YourPassIsLinkedToAnotherDeviceYouCanSwitchToThisDeviceAllowedOnlyOnce, 5000);

/** The code's clock at its plain size. */
const CLOCK_WIDTH = 135;

/**
 * Shows the code small with the time beneath it, and opens both enlarged on a tap. The enlarged
 * code is mounted only while zoomed, so just one `BusQR` exists the rest of the time.
 */
function LiveCode({ pass }: { pass: PurchasedPassAPIEntity }) {
  const theme = useTheme();
  const t = useTranslate();
  // The smaller side sets the code's size, so it is the same in portrait and landscape. For a
  // window of 390 by 844 that is 390 × 0.32 = 124.8, rounded to 125.
  const { width, height } = useWindowDimensions();
  // In full screen the clock is scaled to span this size: 270 gives a zoom of 270 / 135 = 2, with
  // the code at 0.9 × 270 = 243.
  const fullScreenSize = useFullScreenCodeSize();
  const [isZoomed, setIsZoomed] = useState(false);
  return (
    <View style={theme.style('gap-2')}>
      <Pressable
        testID="pass-qr"
        eventName="pass-qr"
        accessibilityRole="button"
        accessibilityLabel={t(texts.EnlargePassCode)}
        onPress={() => setIsZoomed(true)}
      >
        <BusQR passId={pass.id} size={Math.round(Math.min(width, height) * 0.32)} />
      </Pressable>
      <CurrentDateTime />
      {isZoomed && (
        <FullScreenModal
          titleKey={texts.PassQRTitle}
          note={<CurrentDateTime zoom={fullScreenSize / CLOCK_WIDTH} />}
          onClose={() => setIsZoomed(false)}
        >
          <BusQR passId={pass.id} size={0.9 * fullScreenSize} />
        </FullScreenModal>
      )}
    </View>
  );
}

/**
 * A coloured label for how the pass stands. It doesn't look at `deviceSwitch`, so a pass bound to
 * another phone still shows its days.
 */
function Standing({ pass }: { pass: PurchasedPassAPIEntity }) {
  const theme = useTheme();
  const isOver = pass.status === 'Expired' || isUsedUp(pass);
  // Expiry takes precedence: a pass that is both expired and used up is called expired.
  const ended = pass.status === 'Expired' ? texts.PassHasExpired : texts.PassIsUsedUp;
  // With 5 days to expire the label counts them; at 1 or below it says that this is the last day.
  // The count is passed as an argument either way.
  const running = pass.daysToExpire > 1 ? texts.PassDaysLeft : texts.PassLastDay;
  return (
    <Text
      testID="pass-standing"
      textKey={isOver ? ended : running}
      args={[pass.daysToExpire]}
      type="body-7"
      tone="onInverse"
      style={theme.style('px-3 py-1.5 rounded-full overflow-hidden', isOver ? 'bg-danger' : 'bg-inverse')}
    />
  );
}

/** With less room, the name has a line of its own. */
const NAME_WIDTH = 110;

interface BusPassProps {
  pass: PurchasedPassAPIEntity;
  /** Stands in place of photo and code while the pass is bound to another phone. */
  deviceSwitch?: ReactNode;
  /**
   * Called only when no `deviceSwitch` is present, so the caller needn't check for that again.
   */
  onRenewPress(): void;
}

/**
 * The face of a pass, as the conductor sees it. Only its clock and its code are drawn anew as time passes.
 */
export function BusPass({ pass, deviceSwitch, onRenewPress }: BusPassProps) {
  const theme = useTheme();
  // The terms sheet stays in the tree and is opened and closed through this flag, which it can
  // also set itself.
  const [areTermsOpen, setAreTermsOpen] = useState(false);
  const { passDetails } = pass.passEntity;
  const look = lookOf(passDetails);
  // Texts on the card take their colour from the look, not the theme, because the ground behind
  // them does too.
  const ink = { color: look.ink };
  // All three conditions must hold. An expired pass, one that is used up, or one bound to another
  // phone must not show a live code, so gate new parts meant for a usable pass on this as well.
  const isRunning = pass.status !== 'Expired' && !isUsedUp(pass) && !deviceSwitch;
  const { lastVerifiedVehicleNumber: vehicle } = pass;

  function handleRenewPress() {
    // Leaves before the event is logged, so renewals are counted only when the rider can really go
    // on.
    if (deviceSwitch) return showDeviceLinkedToast();
    logEvent('USER_CLICKED_RENEW_BUS_PASS');
    onRenewPress();
  }

  // Called as a function, not used as a component, for a label over its value. A component defined
  // inside the render would be a new type each time and would remount its texts.
  const fact = (labelKey: TextKey, value: string) => (
    <View style={theme.style('shrink')}>
      <Text textKey={labelKey} type="body-6" style={ink} />
      <Text textWithoutTranslation={value} type="callout-1" style={ink} />
    </View>
  );

  // Trips are tested against undefined, not for truth, so a pass with 0 trips left still shows "0"
  // and only one without a count omits the field. In the top row the name's minimum width pushes
  // the standing onto the next line when both don't fit.
  return (
    <View testID="bus-pass" style={theme.style('gap-3')}>
      <View
        style={[
          theme.style('gap-4 p-4 rounded-[28px] border overflow-hidden'),
          { backgroundColor: look.ground, borderColor: look.edge },
        ]}
      >
        {isRunning && <BackgroundMasked look={look} />}
        <View style={theme.style('flex-row flex-wrap items-center gap-3')}>
          <View style={[theme.style('flex-1'), { minWidth: NAME_WIDTH }]}>
            <Text
              testID="pass-name"
              textWithoutTranslation={passDetails.name ?? passDetails.code}
              type="title-3"
              accessibilityRole="header"
              style={ink}
            />
            <Text
              textWithoutTranslation={dotted(amountText(passDetails.amount), pass.passNumber)}
              type="body-1"
              style={ink}
            />
          </View>
          <Standing pass={pass} />
        </View>
        {deviceSwitch}
        {isRunning && (
          <View style={theme.style('flex-row flex-wrap justify-center gap-3')}>
            <PassPhotoFrame pass={pass} />
            <LiveCode pass={pass} />
          </View>
        )}
        <View style={theme.style('flex-row flex-wrap items-center justify-between gap-2')}>
          {fact(texts.PassValidFromLabel, formatPassDay(pass.startDate))}
          {fact(texts.PassValidTillLabel, formatPassDay(pass.expiryDate))}
          {pass.tripsLeft !== undefined && fact(texts.PassTripsLeftLabel, String(pass.tripsLeft))}
          {isRunning && <Stamp look={look} />}
        </View>
        {isRunning && vehicle === '' && (
          <View
            testID="pass-activated"
            style={theme.style('flex-row items-center justify-center gap-1.5 py-2 rounded-2xl bg-success')}
          >
            <LineIcon name="check" size={16} strokeWidth={3} color={theme.onInverse} />
            <Text textKey={texts.PassIsActivated} type="callout-2" tone="onInverse" />
          </View>
        )}
        {isRunning && <ActivatedTicketBanner busFleetID={vehicle} size="sm" />}
      </View>
      <View style={theme.style('flex-row gap-2')}>
        <View style={theme.style('flex-1')}>
          <Button type="secondary" textKey={texts.RenewPass} testID="pass-renew" onPress={handleRenewPress} />
        </View>
        <View style={theme.style('flex-1')}>
          <Button
            type="secondary"
            textKey={texts.PassTermsLink}
            testID="pass-terms"
            onPress={() => setAreTermsOpen(true)}
          />
        </View>
      </View>
      <BusPassTermsAndConditionsSheet
        visible={areTermsOpen}
        setVisible={setAreTermsOpen}
        isGoldPass={isGoldPass(passDetails)}
      />
    </View>
  );
}
