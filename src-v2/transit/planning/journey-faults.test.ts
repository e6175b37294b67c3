/*
 * Puts `journeyWay` through the shared check `everyCallFailsOnce`, without further setup.
 */
import { everyCallFailsOnce } from '@/testing/every-call-fails-once';
import { journeyWay } from '@/testing/ways/journey-way';

everyCallFailsOnce(journeyWay);
