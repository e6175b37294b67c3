import { outsideServices } from '../outside-services/outside-services';
import { buildSetting } from '../settings/build-settings';
import type { PushData } from './push-facility';

let isMoEngageReady = false;

/**
 * Hands a campaign's message to the service that sent it, which shows it its own way. False when it is none.
 */
export function takeCampaign(data: PushData): boolean {
  const { cleverTap, moEngage } = outsideServices;
  if (cleverTap && 'wzrk_pn' in data) {
    cleverTap.createNotification(data);
    return true;
  }
  if (!moEngage || data.push_from !== 'moengage') return false;
  // A message may have started the scripts, without all else that the app does at its start.
  if (!isMoEngageReady) moEngage.initialize(buildSetting('MOENGAGE_APP_ID'));
  isMoEngageReady = true;
  moEngage.passFcmPushPayload(data);
  return true;
}
