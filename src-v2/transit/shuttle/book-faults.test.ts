/*
 * Hands the shuttle booking steps to the shared every-call-fails-once run.
 */
import { everyCallFailsOnce } from '@/testing/every-call-fails-once';
import { bookShuttleWay } from '@/testing/ways/shuttle-book-way';

everyCallFailsOnce(bookShuttleWay);
