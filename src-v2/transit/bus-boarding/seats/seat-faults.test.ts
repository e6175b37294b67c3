import { everyCallFailsOnce } from '@/testing/every-call-fails-once';
import { buySeatWay } from '@/testing/ways/seat-ways';

// A frozen screen that suspends renders without end on the test renderer.
jest.mock('react-freeze', () => ({ Freeze: ({ children }: { children: unknown }) => children }));

everyCallFailsOnce(buySeatWay);
