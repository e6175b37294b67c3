import { useOneAtATime } from '@/app/async/use-one-at-a-time';
import { wait } from '@/app/async/wait';
import { logger } from '@/app/log/logger';
import { tellFailure } from '@/design/toast/tell-failure';
import { getUTSDeviceId } from '../../booking/railway/uts-device';
import { useMultimodalPassSwitchDeviceIdPostMutation } from '../data/pass-endpoints';
import type { PurchasedPasses } from '../data/use-cached-passes';
import { passTexts as texts } from '../pass-texts';

const POLL_EVERY_MS = 3000;
const MOST_POLLS = 10;

/** Moves the rider's passes to this phone. The backend takes a moment, so the list is polled until it agrees. */
export function useDeviceSwitch(refetch: PurchasedPasses['refetch']) {
  const [switchDevice] = useMultimodalPassSwitchDeviceIdPostMutation();
  const { isRunning, run } = useOneAtATime();

  async function move() {
    const imeiNumber = await getUTSDeviceId();
    const { error } = imeiNumber
      ? await switchDevice({ body: { imeiNumber } })
      : { error: 'No device ID available' };
    if (error) {
      logger.error('Error switching device:', error);
      // The move may have worked with only its answer lost, so the list is loaded again.
      void refetch();
      return tellFailure(texts.PassNotMoved);
    }
    for (let attempt = 1; ; attempt++) {
      const passes = await refetch();
      if (attempt >= MOST_POLLS || passes?.every(pass => !pass.deviceMismatch)) return;
      await wait(POLL_EVERY_MS);
    }
  }

  return { isDeviceSwitchPolling: isRunning, handleSwitchConfirm: () => run(move) };
}
