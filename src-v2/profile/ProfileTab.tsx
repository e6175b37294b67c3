/*
 * Puts together the profile tab: a header with the rider's name, contact and picture, then the
 * notification prompt and the menu. The header's two actions open different routes, and the edit
 * route is told that the rider came from this tab. The logout modal is mounted here, beside the
 * menu.
 */
import { fullNameOf } from '@/app/rider/full-name';
import { selectUserProfile } from '@/app/rider/user-selectors';
import { navigate } from '@/app/routes/navigate';
import { useAppSelector } from '@/app/store/hooks';
import { LogoutModal } from '@/auth/LogoutModal';
import { Screen } from '@/design/screen/Screen';
import { tailwind } from '@/design/styling/utility-classes';
import { NotificationPromptPill } from '@/notifications/permission/NotificationPromptPill';
import { ProfileHeader } from './menu/ProfileHeader';
import { ProfileMenu } from './menu/ProfileMenu';

export function ProfileTab() {
  // May be empty, hence the optional reads below; an empty email also falls back to the masked
  // number.
  const profile = useAppSelector(selectUserProfile);
  return (
    <Screen isTab titleKey="ProfileTab" background="page">
      <ProfileHeader
        fullName={fullNameOf(profile)}
        contact={profile?.email || profile?.maskedMobileNumber}
        profilePicture={profile?.profilePicture}
        onViewProfilePress={() => navigate('myProfile')}
        onEditProfilePress={() => navigate('updateMyProfile', { origin: 'profileTab' })}
      />
      <NotificationPromptPill style={tailwind.style('mt-3')} />
      <ProfileMenu />
      <LogoutModal />
    </Screen>
  );
}
