/*
 * Lays out a ticket for a single ride, taking the first leg from useTicketLegs and leaving any
 * others aside. CodeArea decides between the code, a notice in its place, or both, and adds what
 * belongs to the code: activation, scan note, bus and timer. The screen puts that area above the
 * ride's details, or below them for a bus if the config asks for it.
 */
import { View } from 'react-native';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { useTheme } from '@/design/theme/theme';
import { AD_VIEW_UNIT_IDS } from '@/offers/ads/ad-units';
import { CityAdImage } from '@/offers/ads/city/CityAdImage';
import { busExtrasOf } from '../../legs/leg-extras';
import { extractCategories } from '../../legs/passengers/selections';
import { calculateTotalTicketsFromExtraInfo } from '../../legs/passengers/totals';
import { ticketHeader } from '../../tickets/data/ticket-header';
import { useTicketData } from '../../tickets/data/validity';
import { Perforation } from '../../tickets/paper';
import { isTicketValid } from '../../tickets/ticket-status';
import { useLeftTrip } from '../../tickets/use-left-trip';
import { ActivationCover, ConfettiAnimation } from '../cards/Activation';
import { LegOutcome } from '../cards/BookingPaymentStatus';
import { ActivatedBus } from '../cards/BusOtpTicketModal';
import { CodeNotValid, MetroGroupScanNote, NewTripToCome } from '../cards/TicketNotices';
import { TransitInfoCard } from '../cards/TransitInfoCard';
import { QRCodeOtpCarousel } from '../codes/QRCodeCarousel';
import { AnimatedTimer } from '../paper/AnimatedInfo';
import { TicketHeader } from '../paper/TicketHeader';
import { TicketSplit, TicketStub } from '../paper/TicketStub';
import { PremiumBusTicket } from '../premium/PremiumBusTicket';
import type { TicketData } from '../ticket-ui-props';
import { type TicketLeg, useCodeSize, useTicketLegs } from './use-ticket-legs';

const BUS_CODE_SIZE = 200;

/**
 * Validity and showsCode are separate questions. A leg may show its code with a notice that it
 * isn't valid, or be valid while its code is held back.
 */
function CodeArea({ ticket, leg }: { ticket: TicketData; leg: TicketLeg }) {
  const theme = useTheme();
  const { transitInfoCardProps: card } = leg;
  const isMetro = leg.mode === 'METRO';
  // The metro's size comes with the ticket, while other modes start from the fixed bus size.
  const size = useCodeSize(isMetro ? ticket.metroQrSize : BUS_CODE_SIZE);
  const { effectiveTicketLiveHours } = useTicketData([leg.legInfo]);
  // A premium ticket names its bus from the start, which is no activation.
  const fleetNo = ticket.isPremiumBus ? undefined : busExtrasOf(leg.legInfo)?.fleetNo;
  // Each mode other than metro reads the bus list.
  const own = isMetro ? ticket.legTickets.metro : ticket.legTickets.bus;
  // The combined code is only a fallback for an empty list. It then counts as a single code, so
  // the scan note below appears as it does for one code of the ride's own. With neither, the list
  // is empty and the carousel draws nothing.
  const codes = own.length === 0 && ticket.unifiedQR ? [ticket.unifiedQR] : own;
  const isValid = isTicketValid(leg.status);
  // Ends here with the notice alone, so activation, scan note, bus and timer are left out as well.
  if (!isValid && !leg.showsCode) return <CodeNotValid status={leg.status} />;
  return (
    <>
      {!isValid && <CodeNotValid status={leg.status} isShown />}
      {leg.showsCode && <QRCodeOtpCarousel legTickets={codes} otp={fleetNo} size={size} />}
      <View style={theme.style('gap-3 px-5')}>
        {leg.awaitsActivation && (
          <ActivationCover journeyId={ticket.journeyId} leg={leg.legInfo} onCheckIn={ticket.onCheckIn} />
        )}
        {codes.length === 1 && (
          <MetroGroupScanNote
            isMetro={isMetro}
            ticketCount={calculateTotalTicketsFromExtraInfo(leg.legInfo.legExtraInfo)}
          />
        )}
        {!!fleetNo && card.mode === 'BUS' && <ActivatedBus card={card} />}
        {isValid && !ticket.isPremiumBus && effectiveTicketLiveHours && (
          <AnimatedTimer validTill={effectiveTicketLiveHours} />
        )}
      </View>
    </>
  );
}

/** The ticket for one ride by metro or bus. */
export function NewTicketUI({ ticket }: { ticket: TicketData }) {
  const theme = useTheme();
  const { busQrPosition } = useAppSelector(selectAppConfig).screenConfig.ticketScreenConfig;
  // The layout is built for one ride, so only the first leg is read.
  const [leg] = useTicketLegs(ticket);
  // When true, the date in the header and the end of validity on the card are blanked, and
  // NewTripToCome takes the place of the premium part. The code area doesn't depend on it.
  const isTripLeft = useLeftTrip({ journeyId: ticket.journeyId, legs: ticket.journeyLegs });
  if (!leg) return null;
  const { legInfo, status } = leg;
  const isLive = isTicketValid(status);
  // The setting counts for buses only, so a metro code stays on top whatever the config says. The
  // banner goes by the same condition and appears only under a code that is last.
  const isCodeLast = leg.mode === 'BUS' && busQrPosition === 'bottom';
  // Built once and placed at one of two spots below, whose conditions exclude each other, so the
  // code is never drawn twice.
  const codeArea = <CodeArea ticket={ticket} leg={leg} />;
  const header = ticketHeader(legInfo, legInfo.legExtraInfo);
  const card = leg.transitInfoCardProps;
  return (
    <>
      <TicketHeader header={isTripLeft ? { ...header, date: '' } : header} isLive={isLive} />
      {!isCodeLast && codeArea}
      <View style={theme.style('gap-4 px-5')}>
        <LegOutcome leg={legInfo} status={status} />
        {isTripLeft ? (
          <NewTripToCome />
        ) : (
          ticket.isPremiumBus && isLive && <PremiumBusTicket journeyId={ticket.journeyId} leg={legInfo} />
        )}
        <Perforation />
        <TransitInfoCard
          card={{
            ...card,
            nextArrivalTime: ticket.isPremiumBus ? '' : card.nextArrivalTime,
            validTill: isTripLeft ? '' : card.validTill,
          }}
        />
      </View>
      {isCodeLast && codeArea}
      {isCodeLast && (
        <CityAdImage
          viewUnitId={AD_VIEW_UNIT_IDS.TICKET_SCREEN_BANNER}
          imageSource="transitBanner"
          testID="ticket_screen_transit_ad_bus"
          eventName="ticket_screen_transit_ad_press"
          containerStyle={theme.style('px-5')}
          adFill={{ radius: 12 }}
          useAnimatedView
        />
      )}
      <TicketStub ticket={ticket} isLive={isLive}>
        <TicketSplit categories={[extractCategories(legInfo)]} />
      </TicketStub>
      <ConfettiAnimation isActivated={!!busExtrasOf(legInfo)?.fleetNo} />
    </>
  );
}
