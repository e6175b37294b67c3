/*
 * Remembers by id which pop-ups were dismissed, in storage, and tells subscribers after each
 * dismissal so that they can ask again.
 */
import { getJsonItem, setJsonItem } from '@/app/storage/storage';

const getDismissedPopupIds = () => new Set(getJsonItem<string[]>('DISMISSED_LIVE_JOURNEY_POPUP_IDS', []));
const setDismissedPopupIds = (ids: Set<string>) => setJsonItem('DISMISSED_LIVE_JOURNEY_POPUP_IDS', [...ids]);

const listeners = new Set<() => void>();

/** The pop-ups that the rider has closed or acted on. They don't come back. */
export const PopupDismissalTracker = {
  dismiss(id: string) {
    if (!id) return;
    setDismissedPopupIds(getDismissedPopupIds().add(id));
    // The id is written before any listener runs, so one that calls isDismissed finds it there.
    for (const listener of listeners) listener();
  },
  isDismissed: (id: string | undefined) => !!id && getDismissedPopupIds().has(id),
  subscribe(listener: () => void) {
    listeners.add(listener);
    return () => void listeners.delete(listener);
  },
};

/**
 * Journey "J1" and leg "2" give "J1-2-ride-complete-AutoAndCabStatus".
 */
export const rideCompletePopupId = (journeyId: string, legOrder: string) =>
  `${journeyId}-${legOrder}-ride-complete-AutoAndCabStatus`;
