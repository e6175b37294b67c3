import { useState } from 'react';
import { View } from 'react-native';
import type { ScreenProps } from '@/app/routes/screen-params';
import { DisabilityRow } from '@/auth/disability/DisabilityOptions';
import { HeaderAction } from '@/design/header/HeaderAction';
import { IconTile } from '@/design/icons/IconTile';
import { BulletPoint } from '@/design/lists/BulletPoint';
import { Card } from '@/design/lists/Card';
import { DrawnPicture } from '@/design/pictures/DrawnPicture';
import { Screen } from '@/design/screen/Screen';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { ChangeDisability } from '../assistance/ChangeDisability';
import { SpecialAssistance } from '../assistance/SpecialAssistance';
import { useProfileDisability } from '../assistance/use-profile-disability';
import { CreateBusinessProfileModal } from '../business/CreateBusinessProfileModal';
import { PreferenceRow } from './PreferenceRow';
import { preferenceTexts } from './preference-texts';
import { SPECIAL_ASSISTANCE, usePersonalPreferences, useRidePreferenceItems } from './use-preference-items';

/** The page that explains one preference. */
export function PreferenceDetailUI({ id }: ScreenProps<'preferenceDetailScreen'>) {
  const theme = useTheme();
  const t = useTranslate();
  const rides = useRidePreferenceItems();
  const personal = usePersonalPreferences();
  const item = [...rides.preferenceItems, ...personal.preferenceItems].find(each => each.id === id);
  const disability = useProfileDisability();
  const [isEditing, setIsEditing] = useState(false);
  const isEditable = id === SPECIAL_ASSISTANCE && !!disability;
  const edit = () => setIsEditing(true);

  return (
    <Screen
      titleKey={item?.title}
      background="page"
      headerAction={
        isEditable && <HeaderAction icon="edit" textKey="Edit" testID="edit-disability" onPress={edit} />
      }
    >
      {item && (
        <View style={theme.style('gap-3')}>
          <View style={theme.style('h-44 p-6 items-center justify-center rounded-3xl bg-accentSoft')}>
            {item.picture ? (
              <DrawnPicture name={item.picture} />
            ) : (
              <IconTile name={item.icon} look="accent" size={96} />
            )}
          </View>
          <Card>
            <PreferenceRow item={item} />
            <View style={theme.style('py-4')}>
              <BulletPoint items={item.points.map(point => t(point))} />
            </View>
          </Card>
          {isEditable && (
            <DisabilityRow disability={disability} isChosen testID="chosen-disability" onPress={edit} />
          )}
          <Text
            textKey={preferenceTexts.PreferenceHoldsForNewRides}
            type="body-4"
            tone="muted"
            style={theme.style('px-4')}
          />
        </View>
      )}
      <CreateBusinessProfileModal {...rides.businessSheet} />
      <SpecialAssistance {...personal.assistanceSheet} />
      {isEditable && <ChangeDisability isOpen={isEditing} onClose={() => setIsEditing(false)} />}
    </Screen>
  );
}
