/*
 * Puts the way of moving a seat through everyCallFailsOnce.
 */
import { everyCallFailsOnce } from '@/testing/every-call-fails-once';
import { moveSeatWay } from '@/testing/ways/seat-ways';

everyCallFailsOnce(moveSeatWay);
