/*
 * Gets its tests from everyCallFailsOnce, applied to the deposit way.
 */
import { everyCallFailsOnce } from '@/testing/every-call-fails-once';
import { depositWay } from '@/testing/ways/deposit-way';

everyCallFailsOnce(depositWay);
