import { buildSetting } from '@/platform/settings/build-settings';
import { everyCity } from './cities';
import { everyEdition } from './every-edition';

export const defaultContactSupport = everyEdition(false, { pallenRombu: true });

/** The safety team's line. It shows as soon as there is a number. */
export const defaultSupportNumber = everyEdition({ safetyNumber: '', enableSafetyCall: true });

const crmHost = buildSetting('CRM_HOST');
/** The address of the CRM's chat. Empty in a build without the CRM's account. */
const chatPage = (supportKey: string) =>
  crmHost && supportKey
    ? `https://${crmHost}/cb-v1/web-view/webview_chat.html?&data-supportkey=${supportKey}` +
      '&chat-for=TICKET&data-server=Indian&server-host=ms-noauth&script_type=RNF'
    : '';

export const defaultKaptureConfig = everyCity({
  kaptureUrl: {
    onClick: {
      actionName: 'kaptureUrl',
      actionData: {
        appRelated: { url: chatPage(buildSetting('CRM_APP_KEY')) },
        rideRelated: { url: chatPage(buildSetting('CRM_RIDE_KEY')) },
      },
    },
  },
});

/** Parts of addresses that tell personal mail from a company's. */
export const defaultPersonalMailServicesNames = everyCity([
  '@gmail',
  '@yahoo',
  '@outlook',
  '@hotmail',
  '@edu',
]);
