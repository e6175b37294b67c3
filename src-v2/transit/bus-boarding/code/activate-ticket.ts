import { fieldsOf } from '@/api/codec/decoder';
import { deadline } from '@/app/async/deadline';
import { classifyApiError } from '@/app/http/api-error';
import { logger } from '@/app/log/logger';
import { showToast, type ToastOptions } from '@/design/toast/show-toast';
import { tellOutcome, watchAnswer } from '@/payments/lost-answers/until-answered';
import { reloadJourney } from '../../journey/changes/leg-changes';
import { boardVehicle } from '../board-vehicle';
import type { TicketToActivate } from '../boarding-screens';
import { codeTexts as texts } from './code-texts';

const asFailure: ToastOptions = { tone: 'danger', durationMs: 5000 };

const RELOAD_LIMIT_MS = 8000;

/** The bus of a booked shuttle seat. Undefined for other tickets, which any bus of their line takes. */
function bookedShuttleOf(legInfo: TicketToActivate['legInfo']) {
  if (!('legExtraInfo' in legInfo) || legInfo.legExtraInfo.tag !== 'Bus') return undefined;
  const { selectedServiceTier, fleetNo } = legInfo.legExtraInfo.contents;
  return selectedServiceTier?.serviceTierType === 'SHUTTLE' ? fleetNo : undefined;
}

/**
 * Whether the ticket is for another shuttle. One may have taken over the trip since the ticket was loaded.
 */
async function isForAnotherShuttle({ legInfo, journeyId, legOrder }: TicketToActivate, otp: string) {
  const booked = bookedShuttleOf(legInfo);
  if (!booked || booked === otp) return false;
  const journey = await deadline(RELOAD_LIMIT_MS, () => reloadJourney(journeyId)).catch(() => undefined);
  const leg = journey?.legs.find(({ order }) => order === legOrder);
  return !leg || bookedShuttleOf(leg) !== otp;
}

/**
 * Activates the ticket on the bus with this code, and tells whether that worked: nothing after a lost answer.
 * The rider reads why it didn't.
 */
export async function activateTicket(ticket: TicketToActivate, otp: string): Promise<boolean | undefined> {
  if (await isForAnotherShuttle(ticket, otp)) {
    showToast(texts.WrongOTPEnterBookedBusNumber, asFailure);
    return false;
  }
  const { journeyId, legOrder } = ticket;
  const isAnswerLost = watchAnswer();
  try {
    await boardVehicle({ journeyId, legOrder, body: { vehicleNumber: otp } });
    return true;
  } catch (error) {
    logger.error('Failed to activate ticket:', error);
    if (isAnswerLost(error)) return void tellOutcome(error, texts.TicketNotActivated);
    const failure = classifyApiError(fieldsOf(error));
    if (failure.kind === 'business') showToast({ text: failure.message }, asFailure);
    else {
      const isOffline = failure.kind === 'network';
      showToast(isOffline ? 'UnableToConnectCheckInternetTryAgain' : texts.TicketNotActivated, asFailure);
    }
    return false;
  }
}
