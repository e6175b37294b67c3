import type { AppState } from '@/app/store/store';
import { selectKaptureConfig, selectNewFeatureFlags } from '@/config/selectors';

/** Whether the support CRM may answer riders. Without the address of its chat, the app's own chat does. */
export const selectHasCrm = (state: AppState) =>
  selectNewFeatureFlags(state).enableKaptureBotChat === true &&
  !!selectKaptureConfig(state).kaptureUrl.onClick.actionData.appRelated.url;
