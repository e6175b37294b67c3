/*
 * Lets the panel show and change who answers in help, by way of two remote settings. The current
 * channel is worked out from the store's config each time, so no copy of it is kept here. Setting
 * a channel writes both keys, so that the one chosen before doesn't stay switched on.
 */
import { safeJsonParse } from '@/app/log/safe-json-parse';
import { store } from '@/app/store/store';
import { configManager } from '@/config/remote/config-manager';
import { deepNestedMerge } from '@/config/remote/deep-merge';
import { setRemoteValue } from '@/config/remote/set-remote-value';
import { everyEdition } from '@/config/remote-defaults/every-edition';
import { selectAppConfig, selectNewFeatureFlags } from '@/config/selectors';
import { choiceFor } from '../panel-controls';

const channels = { tree: 'Steps to an agent', bot: 'The support bot', crm: 'The CRM’s page' };
type Channel = keyof typeof channels;

/** Merges a layer into the demo's settings, since a value set by hand replaces all of them. */
function layOver(key: string, layer: object | undefined) {
  const demo = safeJsonParse(String(configManager.provider.defaultConfig[key] ?? ''), {});
  setRemoteValue(key, layer ? JSON.stringify(deepNestedMerge({}, demo, layer)) : '');
}

/** Who answers riders in help, as operators choose it. */
export const helpChannel = choiceFor<Channel>({
  name: 'helpChannel',
  label: 'Who answers in help',
  options: channels,
  get() {
    const state = store.getState();
    // The bot is tested first and wins if both settings are on; tree is what remains when neither
    // is.
    if (selectAppConfig(state).flowConfig.tovikChatSupport.enabled) return 'bot';
    return selectNewFeatureFlags(state).enableKaptureBotChat ? 'crm' : 'tree';
  },
  set(channel) {
    const bot = { default: { default: { flowConfig: { tovikChatSupport: { enabled: true } } } } };
    // A key whose channel isn't chosen gets no layer: crm layers only the second key, and tree
    // layers neither.
    layOver('app_system_config', channel === 'bot' ? bot : undefined);
    layOver(
      'new_feature_flags_by_app',
      channel === 'crm' ? everyEdition({ enableKaptureBotChat: true }) : undefined,
    );
  },
});
