import type { LegInfo } from '@/api/entities/transit/journeys';
import type { LegRouteInfo } from '@/api/entities/transit/transit-bookings';
import type { TextKey } from '@/i18n/english';
import { legLines } from '../../legs/leg-ends';
import { getLineColorHex, METRO_SWITCH_FALLBACK_HEX } from '../../modes/line-colors';
import { getMetroLineTranslationArg } from '../../modes/line-names';
import type { VehicleType } from '../../modes/modes';
import { ticketTexts as texts } from '../ticket-texts';
import { busExtrasOf, ticketExtrasOf } from './leg-extras';
import { createSubUrbanData, type SubUrbanData } from './suburban-data';
import type { TransitDetail } from './transit-details';

type BaseTransitProps = ReturnType<typeof createBaseTransitProps>;
type SwitchLineFields = ReturnType<typeof buildSwitchLineFields>;

export interface MetroTransitProps extends BaseTransitProps, Partial<SwitchLineFields> {
  mode: 'METRO' | 'SUBWAY';
  metroTransitType: 'DIRECT' | 'SWITCH';
  ticketNumber?: string;
  gateNo?: number;
  platformNo?: number;
}

export interface BusTransitProps extends BaseTransitProps {
  mode: 'BUS';
  busType: string;
  /** The bus on which the ticket was activated. */
  fleetNo?: string;
  /** Other routes that take the ticket. */
  availableBuses: readonly string[];
}

export type TransitInfoCardProps = MetroTransitProps | BusTransitProps;

/** "2A" is 2, and "A1" is no number. */
function leadingNumber(value: string | undefined) {
  const digits = /^\d+/.exec(value ?? '');
  return digits ? Number(digits[0]) : undefined;
}

const createBaseTransitProps = (detail: TransitDetail) => ({
  source: detail.fromLocation,
  destination: detail.destinationLocation,
  regionalSourceTitle: detail.fromLocationSubText,
  busNo: detail.busNo,
  transitMetaInfoDisplayName: detail.transitMetaInfoDisplayName,
  transitCost: detail.transitCost,
  transitMessageTextKey: texts.BoardFrom,
  transitMessageArgs: [detail.fromLocation],
  nextArrivalTime: detail.arrivalTime,
  validTill: detail.validity,
});

type Line = LegRouteInfo | undefined;

function buildSwitchLineFields(first: Line, second: Line, messageKey: TextKey) {
  const keyFor = (line: Line) => (line?.platformNumber ? messageKey : texts.BoardLineMetro);
  const argsFor = (line: Line) => [getMetroLineTranslationArg(line?.lineColor), line?.platformNumber ?? ''];
  const colorOf = (line: Line) =>
    getLineColorHex(line?.lineColorCode, line?.lineColor, METRO_SWITCH_FALLBACK_HEX);
  return {
    sourceMessageTextKey: keyFor(first),
    sourceMessageArgs: argsFor(first),
    sourceLine: first?.lineColor ?? '',
    sourceLineColorCode: colorOf(first),
    switchStation: first?.destinationStop.name ?? '',
    switchStationRegionalTitle: first?.destinationStop.regionalName ?? '',
    switchPlatformNo: leadingNumber(second?.platformNumber),
    destinationMessageTextKey: keyFor(second),
    destinationMessageArgs: argsFor(second),
    destinationLine: second?.lineColor ?? '',
    destinationLineColorCode: colorOf(second),
  };
}

/** The card of a ride on rails. Of several changes it shows the first. */
function createMetroTransitProps(detail: TransitDetail): MetroTransitProps {
  const [first, second] = legLines(detail.legInfo) ?? [];
  return {
    ...createBaseTransitProps(detail),
    ...(second && buildSwitchLineFields(first, second, texts.BoardLineMetroFromPlatform)),
    mode: detail.mode === 'SUBWAY' ? 'SUBWAY' : 'METRO',
    metroTransitType: second ? 'SWITCH' : 'DIRECT',
    ticketNumber: ticketExtrasOf(detail.legInfo)?.ticketNo?.[0],
    gateNo: leadingNumber(detail.gateNumber),
    platformNo: leadingNumber(detail.platform),
  };
}

function createBusTransitProps(detail: TransitDetail): BusTransitProps {
  const bus = busExtrasOf(detail.legInfo);
  return {
    ...createBaseTransitProps(detail),
    mode: 'BUS',
    busType: detail.busType,
    fleetNo: bus?.fleetNo,
    availableBuses: bus?.alternateShortNames ?? [],
  };
}

/** One leg as the ticket's layouts take it. */
export interface BusTicketData {
  mode: VehicleType;
  legInfo: LegInfo;
  transitInfoCardProps: TransitInfoCardProps;
  subUrbanData?: SubUrbanData;
}

export const mapTransitDetailToBusTicketData = (detail: TransitDetail): BusTicketData => ({
  mode: detail.mode,
  legInfo: detail.legInfo,
  transitInfoCardProps:
    detail.mode === 'BUS' ? createBusTransitProps(detail) : createMetroTransitProps(detail),
  subUrbanData: createSubUrbanData([detail.legInfo]),
});
