/*
 * Puts the event ticket way through the shared check of failing calls.
 */
import { everyCallFailsOnce } from '@/testing/every-call-fails-once';
import { eventTicketWay } from '@/testing/ways/event-ticket-way';

everyCallFailsOnce(eventTicketWay);
