/*
 * Draws the menu row for the business profile and decides between its two marks. Configuration
 * says whether the feature is offered and whether it is tagged as new; the rider's profile says
 * whether it is verified.
 */
import { selectUserProfile } from '@/app/rider/user-selectors';
import { popTo } from '@/app/routes/navigate';
import { useAppSelector } from '@/app/store/hooks';
import type { AppState } from '@/app/store/store';
import { selectAppConfig } from '@/config/selectors';
import { LineIcon } from '@/design/icons/LineIcon';
import { useTheme } from '@/design/theme/theme';
import { profileTexts } from '../profile-texts';
import { ProfileOption } from './ProfileOption';

/**
 * The row doesn't check this itself, so whoever draws it has to.
 */
export const selectOffersBusinessProfiles = (state: AppState) =>
  selectAppConfig(state).flowConfig.businessProfileConfig.enableBusinessProfile;

export function BusinessProfileRow({ isLastItem }: { isLastItem: boolean }) {
  const theme = useTheme();
  // False as well while no profile is loaded. Once true, the shield takes the place of the new
  // tag, so the two don't appear together.
  const isVerified = useAppSelector(state => !!selectUserProfile(state)?.businessProfileVerified);
  const { showNewTag } = useAppSelector(selectAppConfig).flowConfig.businessProfileConfig;
  return (
    <ProfileOption
      testID="profile-businessProfile"
      icon={<LineIcon name="briefcase" />}
      textKey={profileTexts.BusinessProfile}
      tagTextKey={showNewTag && !isVerified ? profileTexts.NewTag : undefined}
      verificationIcon={isVerified && <LineIcon name="shield" size={20} color={theme.success} />}
      onPress={() => popTo('businessProfileScreen')}
      isLastItem={isLastItem}
    />
  );
}
