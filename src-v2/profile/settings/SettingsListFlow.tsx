/*
 * Shows the settings list, whose single row opens `communicationsScreen`. The row's title uses the
 * same text key as the title of the screen it leads to.
 */
import { navigate } from '@/app/routes/navigate';
import { PolicyRow } from '@/auth/legal/PolicyRow';
import { Card } from '@/design/lists/Card';
import { Screen } from '@/design/screen/Screen';
import { settingsTexts } from './settings-texts';

export const SettingsListFlow = () => (
  <Screen titleKey="Settings" background="page">
    <Card>
      <PolicyRow
        titleKey={settingsTexts.Communication}
        testID="settings-row-Communication"
        onPress={() => navigate('communicationsScreen')}
      />
    </Card>
  </Screen>
);
