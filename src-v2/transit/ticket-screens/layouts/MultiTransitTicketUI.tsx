/*
 * Lays out a ticket that may have several legs: one header, one code area, a card for each leg and
 * a stub. useTicketLegs supplies the legs with their statuses, and nearly all else is derived from
 * them in each render. The code area shows either the one combined code or the legs' own codes,
 * starting at the ride at hand. A press on a card stores that leg's order, which opens a sheet
 * with its details over the ticket.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { IconButton } from '@/design/button/IconButton';
import { Pressable } from '@/design/press/pressables';
import { SheetFrame } from '@/design/sheet/SheetFrame';
import { ShownSheet } from '@/design/sheet/ShownSheet';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { legLines } from '../../legs/leg-ends';
import { ticketExtrasOf } from '../../legs/leg-extras';
import { isOnPass } from '../../legs/leg-status';
import { extractCategories } from '../../legs/passengers/selections';
import { calculateTotalTicketsFromExtraInfo } from '../../legs/passengers/totals';
import { metroLineName } from '../../modes/line-names';
import { MODES } from '../../modes/modes';
import { ticketHeader } from '../../tickets/data/ticket-header';
import { useTicketData } from '../../tickets/data/validity';
import { Perforation } from '../../tickets/paper';
import { isTicketValid, type LegTicketStatus, leadingStatus } from '../../tickets/ticket-status';
import { ticketTexts as texts } from '../../tickets/ticket-texts';
import { ActivationCover } from '../cards/Activation';
import { LegOutcome } from '../cards/BookingPaymentStatus';
import { ActivatedBus } from '../cards/BusOtpTicketModal';
import { CodeNotValid, MetroGroupScanNote, TicketStatusPill } from '../cards/TicketNotices';
import { TransitInfoCard, TransitInfoCardHeader, typeOfCard } from '../cards/TransitInfoCard';
import { QRCodeCarousel } from '../codes/QRCodeCarousel';
import { AnimatedTimer } from '../paper/AnimatedInfo';
import { TicketHeader } from '../paper/TicketHeader';
import { TicketSplit, TicketStub } from '../paper/TicketStub';
import { RailwayTicketButton, SuburbanInfoCard } from '../suburban/SuburbanInfoCard';
import { checkInAction } from '../ticket-exits';
import type { TicketData } from '../ticket-ui-props';
import { useRideAtHand } from './use-ride-at-hand';
import { type TicketLeg, useCodeSize, useTicketLegs } from './use-ticket-legs';

/** Whether the leg's outcome, which also tells of the refund, says this status already. */
const isToldBelow = (status: LegTicketStatus) => status === 'cancelled' || status === 'failed';

/**
 * One leg in the list. Its upper part is a button that opens the details, while the outcome, the
 * activation and the bus or railway parts stand outside that button, so that their own presses
 * don't open the sheet.
 */
function TransitSummaryCard({
  journeyId,
  leg,
  onCheckIn,
  onDetailsPress,
}: {
  journeyId: string;
  leg: TicketLeg;
  onCheckIn?(): void;
  onDetailsPress(): void;
}) {
  const theme = useTheme();
  const { transitInfoCardProps: card, legInfo, status } = leg;
  const id = `ticket-leg-${legInfo.order}`;
  // A valid leg gets no status pill but may get its bus or railway part. Any other leg gets a
  // pill, unless LegOutcome tells the status already. An unbought leg that is on a pass is
  // labelled as such and not as unbought.
  const isValid = isTicketValid(status);
  return (
    <View style={theme.style('gap-3')}>
      <Perforation />
      <Pressable
        testID={id}
        eventName="ticket-leg-details"
        accessibilityRole="button"
        onPress={onDetailsPress}
        style={theme.style('gap-2')}
      >
        <TransitInfoCardHeader card={card} />
        <View style={theme.style('flex-row items-center gap-2')}>
          <Text
            textWithoutTranslation={`${card.source} → ${card.destination}`}
            type="body-1"
            style={theme.style('flex-1')}
          />
          <Text textKey={texts.TicketLegDetails} type="body-5" tone="info" />
        </View>
        {!isValid && !isToldBelow(status) && (
          <View style={theme.style('items-start')}>
            <TicketStatusPill status={status === 'unbought' && isOnPass(legInfo) ? 'onPass' : status} />
          </View>
        )}
      </Pressable>
      <LegOutcome leg={legInfo} status={status} />
      {leg.awaitsActivation && <ActivationCover journeyId={journeyId} leg={legInfo} onCheckIn={onCheckIn} />}
      {isValid && card.mode === 'BUS' && <ActivatedBus card={card} isOneOfSeveral />}
      {isValid && card.mode === 'SUBWAY' && <RailwayTicketButton leg={legInfo} />}
    </View>
  );
}

/** All about one leg of a ticket. */
function TicketDetailsPopUp({ leg, onClose }: { leg: TicketLeg; onClose(): void }) {
  const theme = useTheme();
  const { legInfo, subUrbanData, status } = leg;
  const { title, regionalTitle } = ticketHeader(legInfo, legInfo.legExtraInfo);
  // Asked for this leg alone, so the timer in the sheet can differ from the one on the ticket,
  // which is worked out from all valid legs.
  const { effectiveTicketLiveHours } = useTicketData([legInfo]);
  return (
    <ShownSheet stackBehavior="push" onClose={onClose}>
      <SheetFrame testID="ticket-details">
        <View style={theme.style('flex-row items-center gap-3')}>
          <View style={theme.style('flex-1')}>
            <Text textWithoutTranslation={title} type="title-3" accessibilityRole="header" />
            {regionalTitle && <Text textWithoutTranslation={regionalTitle} type="body-4" tone="muted" />}
          </View>
          <IconButton icon="close" labelKey="Close" id="ticket-details-close" onPress={onClose} />
        </View>
        {isTicketValid(status) && effectiveTicketLiveHours && (
          <AnimatedTimer validTill={effectiveTicketLiveHours} />
        )}
        <TransitInfoCard card={leg.transitInfoCardProps} />
        <Perforation />
        {subUrbanData && <SuburbanInfoCard data={subUrbanData} />}
        <TicketSplit categories={[extractCategories(legInfo)]} />
      </SheetFrame>
    </ShownSheet>
  );
}

/** The codes that can be shown now, each with its ride. */
const codesOf = (legs: readonly TicketLeg[]) =>
  legs
    .filter(leg => leg.showsCode)
    .flatMap(leg => (ticketExtrasOf(leg.legInfo)?.tickets ?? []).map(code => ({ code, leg })));

/** "Bus 335E", or "Purple Line". */
function nameOfRide({ legInfo, transitInfoCardProps: card }: TicketLeg, t: ReturnType<typeof useTranslate>) {
  const { isCalledByLine, label } = MODES[typeOfCard(card)];
  // The trim drops the space that would be left at the end when the card has an empty bus number,
  // so that the mode's label stands alone.
  if (!isCalledByLine) return `${t(label)} ${card.busNo.toUpperCase()}`.trim();
  // Lines without a colour fall out here, because flatMap flattens the empty array away. Two
  // coloured lines are joined with an arrow, and with none left the mode's label is the name.
  const lines = (legLines(legInfo) ?? []).flatMap(({ lineColor }) => lineColor ?? []);
  return lines.length > 0 ? lines.map(metroLineName).join(' → ') : t(label);
}

/** The ticket for a journey of several rides, or for a train. */
export function MultiTransitTicketUI({ ticket }: { ticket: TicketData }) {
  const theme = useTheme();
  const t = useTranslate();
  const legs = useTicketLegs(ticket);
  const size = useCodeSize(ticket.metroQrSize);
  // Compared further down with the legs' order numbers, not with their places in the array.
  const rideAtHand = useRideAtHand(ticket);
  // Holds the order of the leg whose details are open, not the leg itself, so that the sheet shows
  // the leg's present data after each render.
  const [openOrder, setOpenOrder] = useState<number>();
  // Only valid legs count for the timer and for the metro ticket's number. An expired or cancelled
  // leg has no part in either.
  const liveLegs = legs.filter(leg => isTicketValid(leg.status)).map(leg => leg.legInfo);
  const { effectiveTicketLiveHours, metroTicketId } = useTicketData(liveLegs, ticket.unifiedQR);
  const [first, second] = legs;
  // Without legs there is nothing to draw. The return has to come after the hooks above, which
  // must run in each render.
  if (!first) return null;

  // One valid leg is enough to make the whole ticket live, even when the others are over. Only
  // when none is valid does the notice above the codes appear.
  const isLive = liveLegs.length > 0;
  // The first ride may have no ticket, for instance because the rider has a pass for it.
  const { legInfo: ticketed } = legs.find(leg => leg.status !== 'unbought') ?? first;
  const own = ticketHeader(ticketed, ticketed.legExtraInfo);
  // With two or more legs the title comes from ticketHeader without a leg, as no single ride
  // speaks for the ticket. The other header fields still come from the ticketed leg, and its id
  // gives way to the metro ticket's number if there is one.
  const { title, regionalTitle } = second ? ticketHeader() : own;
  // A train's ticket is the railway's to show.
  const withCodes = legs.filter(leg => leg.mode !== 'SUBWAY' && leg.status !== 'unbought');
  // A leg with several tickets gives several entries, so places in this list are not places among
  // the legs.
  const codes = codesOf(withCodes);
  // Finds the first code of the ride at hand. With codes of the legs 1, 1 and 2 and leg 2 at hand,
  // this is 2. It is -1 when that ride has no code here, which is raised to 0 where the carousel
  // gets it.
  const codeAtHand = codes.findIndex(({ leg }) => leg.legInfo.order === rideAtHand);
  // True for missing extras, a missing list and an empty list alike.
  const isWithoutOwn = (leg: TicketLeg) => !ticketExtrasOf(leg.legInfo)?.tickets?.length;
  // The combined code holds every ticket, also one that is cancelled or not to be
  // shown yet. It is shown nevertheless where a ticket has no code but that one.
  const showable = withCodes.filter(leg => leg.showsCode);
  // Say a metro and a bus leg have tickets and only the metro's code may be shown. If the metro
  // has its own code, 1 of 2 legs is showable and the codes stay separate; if it has none, the
  // combined code is wanted. The check for more than zero matters because 0 equals 0 when no leg
  // has a ticket.
  const isCombinedWanted =
    showable.some(isWithoutOwn) || (showable.length > 0 && showable.length === withCodes.length);
  // Stays undefined for a ticket that has no combined code, even where one is wanted. The legs'
  // own codes are then shown, as many as there are.
  const combined = isCombinedWanted ? ticket.unifiedQR : undefined;
  // The note on scanning for a group fits only where one metro code stands for the passengers: the
  // combined code, or a single code of the leg's own. With a code for each passenger it is left
  // out.
  const metroWithOneCode = showable.find(
    ({ mode, legInfo }) => mode === 'METRO' && (combined || ticketExtrasOf(legInfo)?.tickets?.length === 1),
  );
  // Nothing is found while no order is stored, or when the stored leg is no longer on the ticket,
  // and the sheet is then not rendered.
  const openLeg = legs.find(leg => leg.legInfo.order === openOrder);
  return (
    <>
      <TicketHeader header={{ ...own, title, regionalTitle, id: metroTicketId ?? own.id }} isLive={isLive} />
      {!isLive && (
        <CodeNotValid
          status={leadingStatus(legs.map(leg => leg.status)) ?? first.status}
          isShown={showable.length > 0}
        />
      )}
      {combined ? (
        <QRCodeCarousel qrCodes={[combined]} size={size} />
      ) : (
        <QRCodeCarousel
          qrCodes={codes.map(({ code }) => code)}
          captions={second && codes.map(({ leg }) => nameOfRide(leg, t))}
          startAt={Math.max(codeAtHand, 0)}
          size={size}
        />
      )}
      <View style={theme.style('gap-3 px-5')}>
        {metroWithOneCode && (
          <MetroGroupScanNote
            isMetro
            ticketCount={calculateTotalTicketsFromExtraInfo(metroWithOneCode.legInfo.legExtraInfo)}
          />
        )}
        {effectiveTicketLiveHours && <AnimatedTimer validTill={effectiveTicketLiveHours} />}
        {legs.map(leg => (
          <TransitSummaryCard
            key={leg.legInfo.order}
            journeyId={ticket.journeyId}
            leg={leg}
            onCheckIn={checkInAction(ticket.journeyId, leg.legInfo)}
            onDetailsPress={() => setOpenOrder(leg.legInfo.order)}
          />
        ))}
      </View>
      <TicketStub ticket={ticket} isLive={isLive}>
        {!second && first.subUrbanData && <SuburbanInfoCard data={first.subUrbanData} />}
      </TicketStub>
      {openLeg && <TicketDetailsPopUp leg={openLeg} onClose={() => setOpenOrder(undefined)} />}
    </>
  );
}
