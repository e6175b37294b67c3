/*
 * Starts Clarity on request and passes screens and events on to it. Until start has succeeded,
 * isActive is false, which tells callers to send nothing.
 */
import { outsideServices } from '@/platform/outside-services/outside-services';
import { buildSetting } from '@/platform/settings/build-settings';
import { quietly } from '../../async/quietly';

const service = outsideServices.clarity;
let hasStarted = false;

/** Replays of how riders use the app; only in cities whose configuration asks for it. */
export const clarity = {
  isActive: () => hasStarted,
  start(userId = 'LOGGER_BEFORE_USER_IDENTIFICATION') {
    const projectId = buildSetting('CLARITY_PROJECT_ID');
    if (!service || !projectId || hasStarted) return;
    void quietly('Clarity did not start:', () => {
      service.initialize(projectId);
      // Set only after initialize has returned, so a start that throws can be tried again, while a
      // later failure to set the user id doesn't undo it.
      hasStarted = true;
      return service.setCustomUserId(userId);
    });
  },
  logEvent: (name: string, isScreen: boolean) =>
    isScreen ? service?.setCurrentScreenName(name) : service?.sendCustomEvent(name),
};
