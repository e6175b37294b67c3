/*
 * Puts the ride way through two shared checks of backend trouble.
 */
import { everyCallFailsOnce, worksWithNewerBackend } from '@/testing/every-call-fails-once';
import { rideWay } from '@/testing/ways/ride-way';

everyCallFailsOnce(rideWay);
worksWithNewerBackend(rideWay);
