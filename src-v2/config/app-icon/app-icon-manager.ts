import { type AppIconContext, evaluateAppIcon } from './evaluate-app-icon';

interface Launcher {
  supportsDynamicIcon(): boolean;
  getCurrentIcon(): Promise<string>;
  changeIcon(key: string): Promise<void>;
}

interface ChoiceStore {
  getUserSelectedIcon(): string | undefined;
  setUserSelectedIcon(key: string): void;
}

interface Parts {
  bridge: Launcher;
  store: ChoiceStore;
  onError?: (error: unknown, operation: 'reconcile' | 'applyUserChoice') => void;
}

export function createAppIconManager({ bridge, store, onError }: Parts) {
  return {
    /**
     * Sets the launcher icon that the rules and the rider ask for, and gives it back. Gives nothing if the
     * icon can't change now.
     */
    async reconcile(context: AppIconContext): Promise<{ icon: string } | undefined> {
      if (!bridge.supportsDynamicIcon()) return undefined;
      try {
        const decision = evaluateAppIcon({ ...context, userSelectedIcon: store.getUserSelectedIcon() });
        if ((await bridge.getCurrentIcon()) === decision.icon) return decision;
        if (context.isCriticalMoment) return undefined;
        await bridge.changeIcon(decision.icon);
        return decision;
      } catch (error) {
        onError?.(error, 'reconcile');
        return undefined;
      }
    },

    /** Stores the rider's pick. Returns true if the launcher icon was changed for it. */
    async applyUserChoice(key: string): Promise<boolean> {
      store.setUserSelectedIcon(key);
      if (!bridge.supportsDynamicIcon()) return false;
      try {
        if ((await bridge.getCurrentIcon()) === key) return false;
        await bridge.changeIcon(key);
        return true;
      } catch (error) {
        onError?.(error, 'applyUserChoice');
        return false;
      }
    },
  };
}
