/*
 * Puts the cancelling of a ticket through two shared fault checks.
 */
import { everyCallFailsOnce, worksWithNewerBackend } from '@/testing/every-call-fails-once';
import { cancelTicketWay } from '@/testing/ways/ticket-ways';

everyCallFailsOnce(cancelTicketWay);
worksWithNewerBackend(cancelTicketWay);
