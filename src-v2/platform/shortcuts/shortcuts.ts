import * as QuickActions from 'expo-quick-actions';
import { hostEvents } from '../host/host-events';
import { linkBeforeRestart } from '../new-version/earlier-run';

let pending = linkBeforeRestart === undefined ? QuickActions.initial?.id : undefined;
QuickActions.addListener(({ id }) => {
  pending = id;
  hostEvents.emit('QuickActionTriggered', { type: id });
});

/** The menu of the app's icon. A choice made while the app runs comes as "QuickActionTriggered". */
export const shortcuts = {
  /** The entries' titles by their ids. */
  offer: (titles: Record<string, string>) =>
    QuickActions.setItems(Object.entries(titles).map(([id, title]) => ({ id, title, icon: 'ic_launcher' }))),
  /** A choice that nobody has heard of yet: the app was closed, or ran without a screen. */
  takePending(): string | undefined {
    const id = pending;
    pending = undefined;
    return id;
  },
};
