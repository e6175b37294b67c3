/*
 * Turns the details of one leg into the props that the ticket layouts take. The mode picks the
 * branch: a bus gets its tier, fleet number and other lines, while any other mode takes the metro
 * branch, which describes each change between the leg's lines. Both branches start from the same
 * base fields. Several types are derived from what the builders return, so changing a builder
 * changes the props as well.
 */
import type { LegInfo } from '@/api/entities/transit/journeys';
import type { LegRouteInfo } from '@/api/entities/transit/transit-bookings';
import { legLines } from '../../legs/leg-ends';
import { busExtrasOf, ticketExtrasOf } from '../../legs/leg-extras';
import { getLineColorHex, METRO_SWITCH_FALLBACK_HEX } from '../../modes/line-colors';
import { getMetroLineTranslationArg } from '../../modes/line-names';
import type { VehicleType } from '../../modes/modes';
import { otherLinesOf } from '../../network/other-lines';
import { ticketTexts as texts } from '../ticket-texts';
import { createSubUrbanData, type SubUrbanData } from './suburban-data';
import type { TransitDetail } from './transit-details';

type BaseTransitProps = ReturnType<typeof createBaseTransitProps>;
type SwitchLineFields = ReturnType<typeof buildSwitchLineFields>;

/**
 * The switch fields are there only when the leg has a second line, which is also what makes the
 * type SWITCH.
 */
export interface MetroTransitProps extends BaseTransitProps, Partial<SwitchLineFields> {
  mode: 'METRO' | 'SUBWAY';
  metroTransitType: 'DIRECT' | 'SWITCH';
  /** The changes after the first. */
  laterChanges: readonly ReturnType<typeof lineChange>[];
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
  // A missing value is read as empty text, which doesn't match, so the result is undefined and not
  // 0. "07" gives 7.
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

/**
 * The builders accept a missing line and fall back to empty texts, so callers needn't check for
 * one.
 */
type Line = LegRouteInfo | undefined;

/**
 * An empty platform number counts as none and picks the text without a platform.
 */
const messageKeyFor = (line: Line) =>
  line?.platformNumber ? texts.BoardLineMetroFromPlatform : texts.BoardLineMetro;
/**
 * The order is fixed, the line first and then the platform. Without a platform the second argument
 * is empty, so the list has two entries for either text.
 */
const messageArgsFor = (line: Line) => [
  getMetroLineTranslationArg(line?.lineColor),
  line?.platformNumber ?? '',
];
const colorOf = (line: Line) =>
  getLineColorHex(line?.lineColorCode, line?.lineColor, METRO_SWITCH_FALLBACK_HEX);

/** Where the rider leaves one line for the next. */
const lineChange = (before: Line, next: Line) => ({
  switchStation: before?.destinationStop.name ?? '',
  switchStationRegionalTitle: before?.destinationStop.regionalName ?? '',
  switchPlatformNo: leadingNumber(next?.platformNumber),
  destinationMessageTextKey: messageKeyFor(next),
  destinationMessageArgs: messageArgsFor(next),
  destinationLine: next?.lineColor ?? '',
  destinationLineColorCode: colorOf(next),
});

/**
 * Describes boarding the first line and, through the spread, the first change. In a change, the
 * station is where the line before ends, while the platform, message and colour belong to the line
 * that the rider joins.
 */
const buildSwitchLineFields = (first: Line, second: Line) => ({
  sourceMessageTextKey: messageKeyFor(first),
  sourceMessageArgs: messageArgsFor(first),
  sourceLine: first?.lineColor ?? '',
  sourceLineColorCode: colorOf(first),
  ...lineChange(first, second),
});

function createMetroTransitProps(detail: TransitDetail): MetroTransitProps {
  // A leg without lines gives an empty list, which leaves no second line, so the ticket counts as
  // DIRECT.
  const lines = legLines(detail.legInfo) ?? [];
  // Entry i of later stands at i + 2 in lines, so the line before it is lines[i + 1]. With lines
  // A, B, C and D, the change from A to B goes into the switch fields, and the later changes are B
  // to C and C to D.
  const [first, second, ...later] = lines;
  return {
    ...createBaseTransitProps(detail),
    ...(second && buildSwitchLineFields(first, second)),
    laterChanges: later.map((line, i) => lineChange(lines[i + 1], line)),
    mode: detail.mode === 'SUBWAY' ? 'SUBWAY' : 'METRO',
    metroTransitType: second ? 'SWITCH' : 'DIRECT',
    ticketNumber: ticketExtrasOf(detail.legInfo)?.ticketNo?.[0],
    gateNo: leadingNumber(detail.gateNumber),
    platformNo: leadingNumber(detail.platform),
  };
}

function createBusTransitProps(detail: TransitDetail): BusTransitProps {
  // A leg without bus details still gives a card, with no fleet number and an empty list of other
  // lines.
  const bus = busExtrasOf(detail.legInfo);
  return {
    ...createBaseTransitProps(detail),
    mode: 'BUS',
    busType: detail.busType,
    fleetNo: bus?.fleetNo,
    availableBuses: bus ? otherLinesOf(bus) : [],
  };
}

/** One leg as the ticket's layouts take it. */
export interface BusTicketData {
  mode: VehicleType;
  legInfo: LegInfo;
  transitInfoCardProps: TransitInfoCardProps;
  subUrbanData?: SubUrbanData;
}

/**
 * The suburban data is built from this leg alone, and is undefined unless both its travel mode and
 * the tag of its extra info are Subway.
 */
export const mapTransitDetailToBusTicketData = (detail: TransitDetail): BusTicketData => ({
  mode: detail.mode,
  legInfo: detail.legInfo,
  transitInfoCardProps:
    detail.mode === 'BUS' ? createBusTransitProps(detail) : createMetroTransitProps(detail),
  subUrbanData: createSubUrbanData([detail.legInfo]),
});
