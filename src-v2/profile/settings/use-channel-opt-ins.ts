import type { ChannelOptIns, GlimraChannel } from '@glimra';
import { useEffect, useEffectEvent, useState } from 'react';
import { useOneAtATime } from '@/app/async/use-one-at-a-time';
import { logger } from '@/app/log/logger';
import { goBack } from '@/app/routes/navigate';
import { showToast } from '@/design/toast/show-toast';
import { glimraForRider } from './glimra-for-rider';
import { settingsTexts } from './settings-texts';

const fetchChannelOptIns = () =>
  new Promise<ChannelOptIns>((resolve, reject) =>
    glimraForRider().fetchChannelOptIns(resolve, error => reject(new Error(error))),
  );

/** The channels on which the rider may be reached. Switches change a copy, which the button saves. */
export function useChannelOptIns() {
  const [saved, setSaved] = useState<{ data?: ChannelOptIns; isError: boolean }>({ isError: false });
  const [chosen, setChosen] = useState<ChannelOptIns>();
  const [hasFailed, setHasFailed] = useState(false);
  const { isRunning: isSaving, run } = useOneAtATime();
  const optIns = chosen ?? saved.data;

  async function refetch() {
    setSaved({ isError: false });
    try {
      setSaved({ data: await fetchChannelOptIns(), isError: false });
    } catch (error) {
      logger.warn('The channels were not loaded:', error);
      setSaved({ isError: true });
    }
  }
  const load = useEffectEvent(refetch);
  useEffect(() => void load(), []);

  async function updateChannelOptIns(wanted: ChannelOptIns) {
    setHasFailed(false);
    try {
      await glimraForRider().setChannelOptIns(wanted);
    } catch (error) {
      logger.warn('The channels were not saved:', error);
      return setHasFailed(true);
    }
    showToast(settingsTexts.ChannelsSaved, { tone: 'success' });
    goBack();
  }

  return {
    query: { ...saved, data: optIns, refetch },
    toggle: (channel: GlimraChannel) => setChosen({ ...optIns, [channel]: !optIns?.[channel] }),
    isChanged: chosen !== undefined,
    isSaving,
    hasFailed,
    save: () => chosen && run(() => updateChannelOptIns(chosen)),
  };
}
