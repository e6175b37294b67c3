/*
 * Chooses what a rider can do at the foot of a journey: pay for tickets, start without any, or
 * wait for a missing fare. The caller runs useJourneyPayment and passes its result in, so the
 * notes, the start buttons and the footer act on one shared state. The notes come first in each
 * case, and hasBookableLeg then separates the footer from the start buttons. A stored railway
 * refusal changes what a start button does, and the railway's pop-ups are mounted only when a
 * subway leg is on sale.
 */
import { type ReactNode, useState } from 'react';
import { View } from 'react-native';
import type { JourneyInfoResp } from '@/api/entities/transit/journeys';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig, selectCityConfig } from '@/config/selectors';
import { Button, type ButtonProps } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { modeTexts } from '../../modes/mode-texts';
import { modeOfTravel } from '../../modes/modes';
import { footerTexts as texts } from '../footer/footer-texts';
import { PassNotValid } from '../footer/PassNotValid';
import { PaymentFooterWithoutPPWidget } from '../footer/PaymentFooter';
import { RailwayPopUps } from '../railway/RailwayPopUps';
import { selectSubwayPopUpState, setSubwayErrorVisible } from '../railway/railway-refusals';
import { TicketAtStation } from '../railway/TicketAtStation';
import { ChooseDeparture } from './ChooseDeparture';
import { SkipAndStartJourneyModal } from './SkipAndStartJourneyModal';
import type { JourneyPayment } from './use-journey-payment';

/**
 * The testID of whichever start button is on screen; each branch of JourneyPaymentUI renders at
 * most one.
 */
export const START_JOURNEY_ID = '75c6fa66-38d6-4da8-bb98-1328288002f5';

/**
 * Starts the journey. After a refusal by the railway whose
 * pop-up the rider only closed, shows that pop-up again.
 */
function StartJourneyButton({ handleOnPress, ...button }: ButtonProps & { handleOnPress(): void }) {
  // While a refusal is stored, the button is dimmed but still takes presses, since a press is what
  // brings the pop-up back. handleOnPress isn't called until the refusal has gone from the store.
  const utsError = useAppSelector(selectSubwayPopUpState);
  return (
    <Button
      {...button}
      testID={START_JOURNEY_ID}
      style={utsError && { opacity: 0.6 }}
      onPress={utsError ? () => setSubwayErrorVisible(true) : handleOnPress}
    />
  );
}

/**
 * Says at most one thing about passes, and the order of the checks matters. A pass that may exist
 * but isn't known to cover the ride is handled before the tier, so a rider whose passes couldn't
 * be loaded reads that a pass may cover the bus, not that it isn't valid there.
 */
function PassNote({ payment }: { payment: JourneyPayment }) {
  const theme = useTheme();
  const t = useTranslate();
  const { vehicleOnPass, busTier } = payment;
  if (!vehicleOnPass && payment.mayHavePass) {
    return (
      <Text
        testID="pass-may-cover"
        textKey={texts.PassMayCoverBus}
        type="body-4"
        tone="muted"
        style={theme.style('mb-2 text-center')}
      />
    );
  }
  // With no tier either, there is nothing to say and the note stays empty.
  if (!vehicleOnPass) return busTier && <PassNotValid tier={busTier} />;
  // An empty lines falls back to the word for the mode, and a mode without one to the word for a
  // bus, so the sentence can still name the ride.
  const { lines, travelMode } = vehicleOnPass;
  return (
    <View style={theme.style('mb-2 items-center')}>
      <Text
        testID="pass-covers-ride"
        textKey={payment.hasCompanions ? texts.PassCoversOnlyYou : texts.PassCoversRide}
        args={[lines || t(modeOfTravel(travelMode)?.word ?? modeTexts.bus)]}
        type="body-4"
        tone="muted"
        style={theme.style('text-center')}
      />
      {payment.togglePass && (
        <Button
          type="link"
          size="md"
          textKey={payment.ignoresPass ? texts.TravelOnPass : texts.BuyTicketDespitePass}
          testID="ticket-despite-pass"
          disabled={payment.isConfirmingJourney}
          onPress={payment.togglePass}
        />
      )}
    </View>
  );
}

/**
 * Starts through startWithoutTickets, not confirmJourney, which the pay button uses. It is
 * disabled during a confirmation, so the two can't be set off together from here.
 */
function StartWithoutTicket({ payment }: { payment: JourneyPayment }) {
  const theme = useTheme();
  const t = useTranslate();
  // Without this config the info button and its sheet are left out, but the rider can still start.
  const config = useAppSelector(state => selectCityConfig(state, 'skip_and_start_journey'));
  const [isExplaining, setIsExplaining] = useState(false);
  return (
    <View style={theme.style('flex-row items-center justify-center -mb-2')}>
      <StartJourneyButton
        type="link"
        size="md"
        textKey={texts.StartWithoutTicket}
        disabled={payment.isConfirmingJourney}
        handleOnPress={payment.startWithoutTickets}
      />
      {config && (
        <Pressable
          testID="skip-and-start-info"
          eventName="skip-and-start-info"
          accessibilityRole="button"
          accessibilityLabel={t(texts.AboutStartingWithoutTicket)}
          onPress={() => setIsExplaining(true)}
          style={theme.style('w-10 h-10 items-center justify-center')}
        >
          <LineIcon name="info" size={18} color={theme.muted} />
        </Pressable>
      )}
      {config && isExplaining && (
        <SkipAndStartJourneyModal skipAndStartConfig={config} onClose={() => setIsExplaining(false)} />
      )}
    </View>
  );
}

interface JourneyPaymentUIProps {
  journey: JourneyInfoResp;
  payment: JourneyPayment;
  /** A leg is being changed, so the fare on screen may not hold. */
  isChanging?: boolean;
  /** Says which tickets have no price, and asks for it again. */
  faresMissing?: ReactNode;
  /**
   * Passed on to RailwayPopUps alone, so it has no effect on a journey without a subway leg on
   * sale.
   */
  onMoreOptions?(): void;
}

/** The payment area of a journey: its tickets, or the start of one that needs none. */
export function JourneyPaymentUI({
  journey,
  payment,
  isChanging = false,
  faresMissing,
  onMoreOptions,
}: JourneyPaymentUIProps) {
  const theme = useTheme();
  const { legCategorySelections: legs, isConfirmingJourney, confirmJourney } = payment;
  const { multimodalTrackWithoutBooking, enableLiveTracking } = useAppSelector(selectAppConfig).flowConfig;
  // When set, the notes gain a button that leads to the departures, and the start button turns
  // secondary beside it.
  const { busWithoutDeparture: bus } = payment;
  const notes = (
    <>
      {faresMissing}
      {payment.soldAtStation.map(vehicle => (
        <TicketAtStation key={vehicle} vehicle={vehicle} />
      ))}
      <PassNote payment={payment} />
      {bus && (
        <View style={theme.style('mb-2')}>
          <ChooseDeparture routeCode={bus.routeCode} from={bus.originStop} to={bus.destinationStop} />
        </View>
      )}
    </>
  );
  // Needs both flags. With live tracking alone, a journey that has no tickets to sell can be
  // started, but one with tickets can't skip them.
  const canStartWithoutTicket = multimodalTrackWithoutBooking && enableLiveTracking;
  // Has to precede the next check: a missing fare can also leave nothing bookable, and the journey
  // would then be offered as one that needs no tickets.
  if (!payment.hasBookableLeg && faresMissing)
    return (
      <View>
        {notes}
        {canStartWithoutTicket && <StartWithoutTicket payment={payment} />}
      </View>
    );
  if (!payment.hasBookableLeg)
    return (
      <View>
        {notes}
        {/* Without live tracking, a journey that needs no tickets can't be started. */}
        {enableLiveTracking && (
          <StartJourneyButton
            type={bus ? 'secondary' : 'primary'}
            textKey={texts.StartJourney}
            isLoading={isConfirmingJourney || isChanging}
            handleOnPress={confirmJourney}
          />
        )}
      </View>
    );

  // A start without tickets counts as loading, not as buying. With isConfirmingJourney and
  // isStartingWithoutTickets both true, isBuying is false and isLoading true, so the footer keeps
  // its counter, disabled, instead of removing it as it does during a purchase.
  return (
    <View>
      {notes}
      <PaymentFooterWithoutPPWidget
        legs={legs}
        onChange={payment.handleCategoryQuantityChange}
        offer={journey.offer}
        busStop={payment.busStop}
        isBusMuchLater={payment.isBusMuchLater}
        isBuying={isConfirmingJourney && !payment.isStartingWithoutTickets}
        question={payment.question}
        isLoading={isChanging || payment.isStartingWithoutTickets}
        onPay={confirmJourney}
      />
      {canStartWithoutTicket && <StartWithoutTicket payment={payment} />}
      {legs.some(leg => leg.travelMode === 'Subway') && (
        <RailwayPopUps onHandsetMoved={confirmJourney} onMoreOptions={onMoreOptions} />
      )}
    </View>
  );
}
