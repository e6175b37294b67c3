/*
 * Puts the way of buying a seat through everyCallFailsOnce.
 */
import { everyCallFailsOnce } from '@/testing/every-call-fails-once';
import { buySeatWay } from '@/testing/ways/seat-ways';

everyCallFailsOnce(buySeatWay);
