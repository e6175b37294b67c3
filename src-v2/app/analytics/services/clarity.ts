import { outsideServices } from '@/platform/outside-services/outside-services';
import { buildSetting } from '@/platform/settings/build-settings';

const service = outsideServices.ClarityModule;
let hasStarted = false;

/** Replays of how riders use the app; only in cities whose configuration asks for it. */
export const clarity = {
  isActive: () => hasStarted,
  start(userId = 'LOGGER_BEFORE_USER_IDENTIFICATION') {
    const projectId = buildSetting('CLARITY_PROJECT_ID');
    if (!service || !projectId || hasStarted) return;
    service.setCustomUserId(userId);
    service.initialize(projectId);
    hasStarted = true;
  },
  logEvent(name: string, isScreen: boolean) {
    if (isScreen) service?.setCurrentScreenName(name);
    else service?.sendCustomEvent(name);
  },
};
