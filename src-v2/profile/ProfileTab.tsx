import { ScrollView, View } from 'react-native';
import { selectUserProfile } from '@/app/rider/user-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { LogoutModal } from '@/auth/LogoutModal';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { useThemeColors } from '@/design/tokens/use-theme-colors';
import { ProfileMenu } from './menu/ProfileMenu';

export function ProfileTab() {
  const { top } = useSafeAreaInsets();
  const profile = useAppSelector(selectUserProfile);
  const { Fill_accent } = useThemeColors();
  const names = [profile?.firstName, profile?.lastName].filter(name => name !== undefined);

  return (
    <ScrollView
      style={tailwind.style('flex-1 bg-neutral200')}
      contentContainerStyle={[tailwind.style('px-4 pb-6'), { paddingTop: top }]}
    >
      <Text
        textKey="ProfileTab"
        type="title"
        accessibilityRole="header"
        style={tailwind.style('px-2 mb-4')}
      />
      <View style={tailwind.style('flex-row items-center gap-4 bg-white rounded-3xl p-5')}>
        <View
          style={[
            tailwind.style('w-14 h-14 rounded-full items-center justify-center'),
            { backgroundColor: Fill_accent },
          ]}
        >
          <Text
            textWithoutTranslation={names.map(name => name.charAt(0).toUpperCase()).join('')}
            type="title-3"
          />
        </View>
        <View style={tailwind.style('flex-1')}>
          <Text textWithoutTranslation={names.join(' ')} type="subhead-700" numberOfLines={1} />
          <Text textWithoutTranslation={profile?.maskedMobileNumber} type="body-subtext" />
        </View>
      </View>
      <ProfileMenu />
      <LogoutModal />
    </ScrollView>
  );
}
