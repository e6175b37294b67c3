import { everyCallFailsOnce } from '@/testing/every-call-fails-once';
import { buySeatWay, moveSeatWay } from '@/testing/ways/seat-ways';

everyCallFailsOnce(buySeatWay);
everyCallFailsOnce(moveSeatWay);
