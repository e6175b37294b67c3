import { useWindowDimensions } from 'react-native';
import type { LegInfo } from '@/api/entities/transit/journeys';
import { useAppSelector } from '@/app/store/hooks';
import { serverNow } from '@/app/time/each-second';
import { useEachSecond } from '@/app/time/use-each-second';
import { selectAppConfig } from '@/config/selectors';
import { busExtrasOf, transitLegsOf } from '../../legs/leg-extras';
import { calculateTotalTicketsFromExtraInfo } from '../../legs/passengers/totals';
import { modeOfTravel } from '../../modes/modes';
import { type BusTicketData, mapTransitDetailToBusTicketData } from '../../tickets/data/card-props';
import { asFollowed } from '../../tickets/data/followed-legs';
import { mapTransitTypesToTransitDetails } from '../../tickets/data/transit-details';
import { isTicketJustOver } from '../../tickets/offline-tickets';
import { usePaperWidth } from '../../tickets/paper';
import {
  getLegTicketStatus,
  isTicketOver,
  isTicketValid,
  type LegTicketStatus,
} from '../../tickets/ticket-status';
import type { TicketData } from '../ticket-ui-props';

export interface TicketLeg extends BusTicketData {
  status: LegTicketStatus;
  /** A bus ticket that shows no code until it is activated on the bus. */
  awaitsActivation: boolean;
  showsCode: boolean;
}

/**
 * Whether somebody may still stand inside the gates with a ticket that reads as over: of a party, the first
 * one out has it marked as used. A gate knows which of the codes are.
 */
const isForOthersInside = ({ travelMode, legExtraInfo }: LegInfo, status: LegTicketStatus = 'unbought') =>
  isTicketOver(status) &&
  !!modeOfTravel(travelMode)?.hasGates &&
  calculateTotalTicketsFromExtraInfo(legExtraInfo) > 1;

/**
 * A ticket's legs as they stand now. They change when a ticket runs out or a vehicle
 * has left, not with each second.
 */
export function useTicketLegs({
  journeyId,
  transitTypes,
  timeTable,
  journeyStatus,
  journeyLegs,
  isPremiumBus,
}: TicketData): TicketLeg[] {
  const { busTicketActivationFlow } = useAppSelector(selectAppConfig).flowConfig;
  const statuses = useEachSecond(() =>
    transitLegsOf(journeyLegs)
      .map(leg => getLegTicketStatus(asFollowed(leg, journeyId), journeyStatus))
      .join(),
  ).split(',') as LegTicketStatus[];
  const stillAskedFor = useEachSecond(() =>
    transitLegsOf(journeyLegs)
      .filter((leg, i) => isForOthersInside(leg, statuses[i]) && isTicketJustOver(journeyId, leg))
      .map(({ order }) => order)
      .join(),
  ).split(',');
  const nextTime = useEachSecond(() => timeTable.find(({ time }) => time > serverNow())?.time);

  return mapTransitTypesToTransitDetails(transitTypes, nextTime ? [{ time: nextTime }] : []).map(
    (detail, index) => {
      const status = statuses[index] ?? 'unbought';
      const isValid = isTicketValid(status);
      // The timetable is the first leg's.
      const arrivalTime = index === 0 && isValid ? detail.arrivalTime : '';
      const isUnactivatedBus =
        detail.mode === 'BUS' && !isPremiumBus && !busExtrasOf(detail.legInfo)?.fleetNo;
      const awaitsActivation = isValid && busTicketActivationFlow && isUnactivatedBus;
      return {
        ...mapTransitDetailToBusTicketData({
          ...detail,
          arrivalTime,
          validity: isValid ? detail.validity : '',
        }),
        status,
        awaitsActivation,
        showsCode: isValid ? !awaitsActivation : stillAskedFor.includes(String(detail.legInfo.order)),
      };
    },
  );
}

/**
 * A code as large as the settings want it, as far as the paper has room and the window can show all of it.
 */
export const useCodeSize = (wanted: number) =>
  Math.min(wanted, usePaperWidth() - 72, useWindowDimensions().height / 2);
