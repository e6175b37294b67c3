import { View } from 'react-native';
import { selectUserProfile } from '@/app/rider/user-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { LogoutModal } from '@/auth/LogoutModal';
import { LineIcon } from '@/design/icons/LineIcon';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { Pressable } from '@/design/press/pressables';
import { useRefsContext } from '@/design/sheet/shared-refs/refs-context';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { colors } from '@/design/tokens/colors';
import { useThemeColors } from '@/design/tokens/use-theme-colors';
import { LanguageRow } from './language/LanguageRow';

export function ProfileTab() {
  const { top } = useSafeAreaInsets();
  const profile = useAppSelector(selectUserProfile);
  const { logoutModalRef } = useRefsContext();
  const { Fill_accent } = useThemeColors();
  const names = [profile?.firstName, profile?.lastName].filter(name => name !== undefined);

  return (
    <View style={[tailwind.style('flex-1 bg-neutral200 px-4'), { paddingTop: top }]}>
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
      <View style={tailwind.style('mt-3')}>
        <LanguageRow />
      </View>
      <Pressable
        testID="log-out"
        eventName="log-out"
        accessibilityRole="button"
        onPress={() => logoutModalRef.current?.present()}
        style={tailwind.style('flex-row items-center gap-3 bg-white rounded-3xl p-5 mt-3')}
      >
        <LineIcon name="logout" color={colors.red800} />
        <Text textKey="Logout" type="subhead-1" style={tailwind.style('flex-1 text-red800')} />
      </Pressable>
      <LogoutModal />
    </View>
  );
}
