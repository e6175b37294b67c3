import { useOneAtATime } from '@/app/async/use-one-at-a-time';
import { wait } from '@/app/async/wait';
import { isUnanswered } from '@/app/http/api-error';
import { logger } from '@/app/log/logger';
import { tellFailure } from '@/design/toast/tell-failure';
import { tellOutcome } from '@/payments/lost-answers/until-answered';
import { getUTSDeviceId } from '../../endpoints/uts-device';
import { useMultimodalPassSwitchDeviceIdPostMutation } from '../../passes/pass-endpoints';
import { passTexts as texts } from '../../passes/pass-texts';
import type { PurchasedPasses } from '../../passes/use-cached-passes';

const POLL_EVERY_MS = 3000;
const MOST_POLLS = 10;

/**
 * Moves the rider's passes to this phone. The backend takes a moment, so the list is polled until it agrees.
 */
export function useDeviceSwitch(refetch: PurchasedPasses['refetch']) {
  const [switchDevice] = useMultimodalPassSwitchDeviceIdPostMutation();
  const { isRunning, run } = useOneAtATime();

  async function move() {
    const imeiNumber = await getUTSDeviceId();
    if (!imeiNumber) return tellFailure(texts.PassNotMoved);
    const { error } = await switchDevice({ body: { imeiNumber } });
    if (error) logger.error('Error switching device:', error);
    // Passes move only once, so the list tells whether they have: it may be only the answer that was lost.
    const mostPolls = error && !isUnanswered(error) ? 1 : MOST_POLLS;
    for (let attempt = 1; ; attempt++) {
      const passes = await refetch();
      if (passes?.every(pass => !pass.deviceMismatch)) return;
      if (attempt >= mostPolls || (error && !passes)) break;
      await wait(POLL_EVERY_MS);
    }
    if (error) tellOutcome(error, texts.PassNotMoved);
  }

  return { isDeviceSwitchPolling: isRunning, handleSwitchConfirm: () => run(move) };
}
