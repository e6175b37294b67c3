/*
 * Shows the rider's saved details read-only and leads to the screen that edits them. The details
 * come from the store, so the screen can draw at once and follows the profile when a refresh
 * arrives. Two route parameters serve as its state: one asks for a refresh, the other opens the
 * note about a saved disability. Both are set back to false here once dealt with, so that another
 * screen can raise them again.
 */
import { useEffect } from 'react';
import { View } from 'react-native';
import { quietly } from '@/app/async/quietly';
import { fullNameOf } from '@/app/rider/full-name';
import { refreshProfile } from '@/app/rider/refresh-profile';
import { selectUserProfile } from '@/app/rider/user-selectors';
import { navigate } from '@/app/routes/navigate';
import type { ScreenProps } from '@/app/routes/screen-params';
import { useSetParams } from '@/app/routes/use-set-params';
import { useAppSelector } from '@/app/store/hooks';
import { disabilityOptionOf } from '@/auth/disability/disabilities';
import { HeaderAction } from '@/design/header/HeaderAction';
import { IconTile } from '@/design/icons/IconTile';
import type { LineIconName } from '@/design/icons/line-icons';
import { Card } from '@/design/lists/Card';
import { Screen } from '@/design/screen/Screen';
import { type OpenSheet, QuestionSheet } from '@/design/sheet/QuestionSheet';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import type { TextKey } from '@/i18n/english';
import { translateGender } from '@/i18n/formats/gender';
import { useTranslate } from '@/i18n/translate';
import { assistanceTexts } from '../assistance/assistance-texts';
import { profileTexts } from '../profile-texts';
import { RiderAvatar } from './RiderAvatar';

/**
 * An undefined and an empty value are treated alike: the row stays, with a muted "not added" text
 * in place of the value. The value is shown as it comes, so callers translate it beforehand where
 * needed.
 */
function Detail({ icon, labelKey, value }: { icon: LineIconName; labelKey: TextKey; value?: string }) {
  const t = useTranslate();
  return (
    <View style={tailwind.style('flex-row items-center gap-3 py-3.5')}>
      <IconTile name={icon} />
      <View style={tailwind.style('flex-1')}>
        <Text textKey={labelKey} type="body-4" tone="muted" />
        <Text
          textWithoutTranslation={value || t(profileTexts.NotAdded)}
          type="subhead-1"
          tone={value ? 'text' : 'muted'}
        />
      </View>
    </View>
  );
}

/**
 * Reads the profile itself and copes with its absence: the name falls back to a general word and
 * the rows to their "not added" text.
 */
function MyProfileDetails() {
  const t = useTranslate();
  const profile = useAppSelector(selectUserProfile);
  // Used twice, for the initials in the avatar and for the title. The fallback word is applied to
  // the title alone, so the avatar draws its icon, not initials made from that word.
  const name = fullNameOf(profile);
  // Falsy without a profile or when hasDisability is not set, even if a disability tag is still
  // stored; the row then counts as not added. Otherwise it is a text key, translated where the row
  // is drawn.
  const disabilityKey = profile?.hasDisability && disabilityOptionOf({ tag: profile.disability }).textKey;
  return (
    <>
      <View style={tailwind.style('items-center gap-3 pt-2 pb-6')}>
        <RiderAvatar name={name} picture={profile?.profilePicture} />
        <Text
          textWithoutTranslation={name || t(profileTexts.User)}
          type="title-2"
          style={tailwind.style('text-center')}
        />
      </View>
      <Card>
        <Detail icon="phone" labelKey="MobileNumber" value={profile?.maskedMobileNumber} />
        <Detail icon="mail" labelKey={profileTexts.Email} value={profile?.email} />
        <Detail icon="user" labelKey="Gender" value={translateGender(profile?.gender)} />
        <Detail
          icon="wheelchair"
          labelKey={assistanceTexts.Disability}
          value={disabilityKey ? t(disabilityKey) : undefined}
        />
      </Card>
    </>
  );
}

/** Tells where assistance is turned on, once a disability has been saved. */
const DisabilityPopUp = (sheet: OpenSheet) => (
  <QuestionSheet
    {...sheet}
    icon={{ name: 'wheelchair' }}
    titleKey={assistanceTexts.DisabilitySaved}
    descriptionKey={assistanceTexts.DisabilitySavedDescription}
    actions={[{ textKey: 'GotIt', testID: 'disability-popup-close', onPress: sheet.onClose }]}
  />
);

/** The rider's details, and the way to change them. */
export function MyProfileScreen({ refetchProfile, showPopup = false, bookingId }: ScreenProps<'myProfile'>) {
  // Closing the note goes through the route parameters as well, since showPopup is not copied into
  // local state.
  const setParams = useSetParams<'myProfile'>();

  useEffect(() => {
    // Asked for when the screen opens, too: the rider may have changed it on another device.
    if (refetchProfile === false) return;
    // Lowering the flag runs this effect once more, and the check above then ends it, so one
    // request gives one fetch. Were it left true, a later true would be no change and would fetch
    // nothing.
    setParams({ refetchProfile: false });
    // Not awaited: the stored details stay on screen in the meantime.
    void quietly('The profile was not fetched again:', refreshProfile);
  }, [refetchProfile, setParams]);

  return (
    <Screen
      titleKey={profileTexts.MyProfile}
      background="page"
      headerAction={
        <HeaderAction
          icon="edit"
          textKey="Edit"
          testID="edit-profile"
          onPress={() => navigate('updateMyProfile', { bookingId })}
        />
      }
    >
      <MyProfileDetails />
      <DisabilityPopUp isOpen={showPopup} onClose={() => setParams({ showPopup: false })} />
    </Screen>
  );
}
