import { everyCallFailsOnce } from '@/testing/every-call-fails-once';
import { bookShuttleWay } from '@/testing/ways/shuttle-book-way';

// A frozen screen that suspends renders without end on the test renderer.
jest.mock('react-freeze', () => ({ Freeze: ({ children }: { children: unknown }) => children }));

everyCallFailsOnce(bookShuttleWay);
