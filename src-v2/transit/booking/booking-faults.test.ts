/*
 * Puts both train purchases through the shared check for failing calls.
 */
import { everyCallFailsOnce } from '@/testing/every-call-fails-once';
import { journeyTicketWay, oneRideWay } from '@/testing/ways/ticket-ways';

everyCallFailsOnce(oneRideWay);
everyCallFailsOnce(journeyTicketWay);
