import { everyCallFailsOnce } from '@/testing/every-call-fails-once';
import { buySeatWay } from '@/testing/ways/seat-ways';

// Inside `act` React tries frozen screens again without end. `app/routes/Freeze.tsx` tells why.
jest.mock('react-freeze', () => ({ Freeze: ({ children }: { children: unknown }) => children }));

everyCallFailsOnce(buySeatWay);
