/*
 * Shows the rider's picture, name and contact at the top of the profile, with ways to view or edit
 * the details. Whether there is a name decides most of it: without one, a general word stands in,
 * a pencil appears beside it, and pressing either leads to editing. Navigation is left to the two
 * callbacks.
 */
import { View } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { RiderAvatar } from '../details/RiderAvatar';
import { profileTexts } from '../profile-texts';

interface ProfileHeaderProps {
  fullName: string;
  /** The e-mail address, or else the number. */
  contact?: string;
  profilePicture?: string;
  /**
   * Called by the link at the bottom in any case, and by the name when there is one.
   */
  onViewProfilePress: () => void;
  onEditProfilePress: () => void;
}

/** Who is signed in. */
export function ProfileHeader({
  fullName,
  contact,
  profilePicture,
  onViewProfilePress,
  onEditProfilePress,
}: ProfileHeaderProps) {
  const theme = useTheme();
  const t = useTranslate();
  return (
    <View style={theme.style('flex-row items-center gap-4 bg-surface rounded-3xl p-5')}>
      <RiderAvatar name={fullName} picture={profilePicture} />
      <View style={theme.style('flex-1')}>
        <View style={theme.style('flex-row items-center gap-2')}>
          <Pressable
            eventName="mock-journey-profile-name"
            accessibilityRole="button"
            onPress={fullName ? onViewProfilePress : onEditProfilePress}
            style={theme.style('shrink')}
          >
            <Text
              textWithoutTranslation={fullName || t(profileTexts.User)}
              type="subhead-700"
              numberOfLines={1}
            />
          </Pressable>
          {!fullName && (
            <Pressable
              eventName="profile-tab-edit-name"
              accessibilityRole="button"
              accessibilityLabel={t(profileTexts.EditProfileName)}
              hitSlop={8}
              onPress={onEditProfilePress}
              style={theme.style('w-7 h-7 rounded-full items-center justify-center bg-fill')}
            >
              <LineIcon name="edit" size={14} />
            </Pressable>
          )}
        </View>
        {!!contact && <Text textWithoutTranslation={contact} type="body" tone="muted" numberOfLines={1} />}
        <Pressable
          testID="view-profile"
          eventName="eca2f652-25b8-4905-ac03-cdfec8df5ca7"
          accessibilityRole="button"
          hitSlop={12}
          onPress={onViewProfilePress}
          style={theme.style('flex-row items-center self-start pt-1')}
        >
          <Text textKey={profileTexts.ViewProfile} type="body-1" tone="info" />
          <LineIcon name="chevron-right" size={16} color={theme.info} />
        </Pressable>
      </View>
    </View>
  );
}
