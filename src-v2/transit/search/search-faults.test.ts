/*
 * Hands the transit search way to the shared check in which every call fails once.
 */
import { everyCallFailsOnce } from '@/testing/every-call-fails-once';
import { transitSearchWay } from '@/testing/ways/transit-search-way';

everyCallFailsOnce(transitSearchWay);
