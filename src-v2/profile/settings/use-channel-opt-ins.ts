/*
 * Loads the rider's channel choices from the content package and keeps edits apart from them until
 * they are saved. It returns an object shaped like a query, which `LoadedContent` can show,
 * together with the actions for switches and button.
 */
import { type ChannelOptIns, GlimraAPI, type GlimraChannel } from '@glimra';
import { useEffect, useEffectEvent, useState } from 'react';
import { logger } from '@/app/log/logger';
import { goBack } from '@/app/routes/navigate';
import { showToast } from '@/design/toast/show-toast';
import { settingsTexts } from './settings-texts';

/**
 * Wraps the package's two callbacks in a promise, and its error in an `Error`, so that `refetch`
 * can await and catch.
 */
const fetchChannelOptIns = () =>
  new Promise<ChannelOptIns>((resolve, reject) =>
    GlimraAPI.fetchChannelOptIns(resolve, error => reject(new Error(error))),
  );

/** The content package keeps the choice until the service has it. */
function updateChannelOptIns(optIns: ChannelOptIns) {
  GlimraAPI.setChannelOptIns(optIns);
  showToast(settingsTexts.ChannelsSaved, { tone: 'success' });
  goBack();
}

/** The channels on which the rider may be reached. Switches change a copy, which the button saves. */
export function useChannelOptIns() {
  const [saved, setSaved] = useState<{ data?: ChannelOptIns; isError: boolean; error?: unknown }>({
    isError: false,
  });
  // Undefined until the first switch is touched, which is also what `isChanged` tests. Switching a
  // channel on and off again leaves a copy, so that still counts as changed.
  const [chosen, setChosen] = useState<ChannelOptIns>();
  const optIns = chosen ?? saved.data;

  async function refetch() {
    // Clears an earlier failure and its data first, so a retry starts from the loading state.
    setSaved({ isError: false });
    try {
      setSaved({ data: await fetchChannelOptIns(), isError: false });
    } catch (error) {
      logger.warn('The channels were not loaded:', error);
      setSaved({ isError: true, error });
    }
  }
  const load = useEffectEvent(refetch);
  // Loads once, on mount. `void` keeps the promise from being returned, since React expects a
  // cleanup function or nothing.
  useEffect(() => void load(), []);

  function save() {
    if (!chosen) return;
    // The choice becomes the saved state at once, so the switches don't jump back when the copy is
    // cleared.
    setSaved({ data: chosen, isError: false });
    setChosen(undefined);
    updateChannelOptIns(chosen);
  }

  return {
    query: { ...saved, data: optIns, refetch },
    // Copies the whole set, so the other channels keep their values: with `{ sms: true }`,
    // toggling `push` gives `{ sms: true, push: true }`, as a missing channel counts as off.
    toggle: (channel: GlimraChannel) => setChosen({ ...optIns, [channel]: !optIns?.[channel] }),
    isChanged: chosen !== undefined,
    save,
  };
}
