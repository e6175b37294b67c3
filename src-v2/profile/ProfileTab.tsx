import { View } from 'react-native';
import { selectUserProfile } from '@/app/rider/user-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { LogoutModal } from '@/auth/LogoutModal';
import { Screen } from '@/design/screen/Screen';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { ProfileMenu } from './menu/ProfileMenu';

export function ProfileTab() {
  const theme = useTheme();
  const profile = useAppSelector(selectUserProfile);
  const names = [profile?.firstName, profile?.lastName].filter(name => name !== undefined);

  return (
    <Screen isTab titleKey="ProfileTab" background="page">
      <View style={theme.style('flex-row items-center gap-4 bg-surface rounded-3xl p-5')}>
        <View style={theme.style('w-14 h-14 rounded-full items-center justify-center bg-accent')}>
          <Text
            textWithoutTranslation={names.map(name => name.charAt(0).toUpperCase()).join('')}
            type="title-3"
            tone="onAccent"
          />
        </View>
        <View style={theme.style('flex-1')}>
          <Text textWithoutTranslation={names.join(' ')} type="subhead-700" numberOfLines={1} />
          <Text textWithoutTranslation={profile?.maskedMobileNumber} type="body-subtext" />
        </View>
      </View>
      <ProfileMenu />
      <LogoutModal />
    </Screen>
  );
}
