/*
 * Lets the rider switch message channels on and off. The app config decides which channels are
 * offered, while `useChannelOptIns` loads the current choices and holds the edits. A switch
 * changes the hook's copy, and the button in the footer saves that copy.
 */
import { type GlimraChannel, GlimraChannels } from '@glimra';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { Button } from '@/design/button/Button';
import { IconTile } from '@/design/icons/IconTile';
import type { LineIconName } from '@/design/icons/line-icons';
import { Card } from '@/design/lists/Card';
import { LoadedContent } from '@/design/screen/LoadedContent';
import { Screen } from '@/design/screen/Screen';
import { PreferenceItem } from '@/design/selection/PreferenceItem';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import type { TextKey } from '@/i18n/english';
import { profileTexts } from '../profile-texts';
import { settingsTexts } from './settings-texts';
import { useChannelOptIns } from './use-channel-opt-ins';

/**
 * The `Record` type makes this table complete: a channel added to `GlimraChannel` without a look
 * here fails to compile.
 */
const looks: Record<GlimraChannel, { icon: LineIconName; label: TextKey }> = {
  sms: { icon: 'message', label: settingsTexts.SMS },
  push: { icon: 'bell', label: settingsTexts.PushNotifications },
  whatsapp: { icon: 'phone', label: settingsTexts.WhatsApp },
  email: { icon: 'mail', label: profileTexts.Email },
};

/**
 * The footer depends on `query.data`, so the button is missing until choices have loaded, and
 * disabled until a switch has been touched.
 */
export function CommunicationsFlow() {
  // Despite the name, these are the channels that get a switch, not the ones the rider has opted
  // out of.
  const { optoutChannels } = useAppSelector(selectAppConfig).screenConfig.settingsScreen;
  // Filtering the package's list, and not the config's, fixes the order of the rows and drops
  // config entries the package doesn't know. If none is left, `isEmpty` reports an empty screen,
  // whatever the loaded choices are. A channel without a loaded choice shows as off.
  const channels = GlimraChannels.filter(channel => optoutChannels.includes(channel));
  const { query, toggle, isChanged, save } = useChannelOptIns();
  return (
    <Screen
      titleKey={settingsTexts.Communication}
      background="page"
      footer={
        query.data && (
          <Button textKey="Save" testID="communications-save" disabled={!isChanged} onPress={save} />
        )
      }
    >
      <LoadedContent
        query={query}
        isEmpty={() => channels.length === 0}
        empty={{ icon: 'message', titleKey: settingsTexts.NoChannels }}
      >
        {optIns => (
          <>
            <Text
              textKey={settingsTexts.CommunicationHelp}
              type="body-2"
              tone="muted"
              style={tailwind.style('px-2 mb-4')}
            />
            <Card>
              {channels.map(channel => (
                <PreferenceItem
                  key={channel}
                  testID={`communications-${channel}-switch`}
                  eventName="communications_toggle"
                  icon={<IconTile name={looks[channel].icon} />}
                  label={looks[channel].label}
                  value={!!optIns[channel]}
                  onToggle={() => toggle(channel)}
                />
              ))}
            </Card>
          </>
        )}
      </LoadedContent>
    </Screen>
  );
}
