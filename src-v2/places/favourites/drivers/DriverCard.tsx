/*
 * Shows one favourite driver as a row with a rating and a count of endorsements, and with two
 * actions behind a swipe. Pressing the row does the same as the profile action. The card keeps no
 * state and sends no request: both callbacks receive the whole driver, and the parent decides what
 * follows.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { LineIcon } from '@/design/icons/LineIcon';
import { SwipeRow } from '@/design/lists/SwipeRow';
import { Image } from '@/design/pictures/Image';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { formatNumber } from '@/i18n/formats/numbers';
import { favouritesTexts as texts } from '../favourites-texts';
import type { FavouriteDriverResp } from './use-driver-favourite';

interface DriverCardProps {
  driver: FavouriteDriverResp;
  /**
   * The position in the list, counted from 0. It serves events and test ids only, and it shifts
   * when a driver further up is removed, so it must not be used to tell drivers apart.
   */
  index: number;
  onViewProfile(driver: FavouriteDriverResp): void;
  onDelete(driver: FavouriteDriverResp): void;
}

/**
 * A small pill with an icon before its text. The star takes the warning colour and the heart the
 * danger colour.
 */
function Badge({ icon, children }: { icon: 'star' | 'heart'; children: ReactNode }) {
  const theme = useTheme();
  return (
    <View style={theme.style('flex-row items-center gap-1 h-6 px-2 rounded-full bg-fill')}>
      <LineIcon name={icon} size={13} color={icon === 'star' ? theme.warning : theme.danger} />
      {children}
    </View>
  );
}

export function DriverCard({ driver, index, onViewProfile, onDelete }: DriverCardProps) {
  const theme = useTheme();
  // One picture from the app's configuration serves every driver. It is laid over the user icon,
  // which is seen as long as no picture covers it.
  const { driverDefaultProfileUri } = useAppSelector(selectAppConfig).assets;
  const { driverName, driverRating, favCount } = driver;
  // Keeps the event and the test id in step. For the third card, `named('delete-button')` gives
  // the event "delete-button" with index 2 and the test id "delete-button-2".
  const named = (eventName: string) => ({
    eventName,
    eventProps: { index },
    testID: `${eventName}-${index}`,
  });
  return (
    <SwipeRow
      name={driverName}
      testID={`driver-card-${index}`}
      actions={[
        {
          ...named('profile-button'),
          icon: 'user',
          textKey: texts.Profile,
          tone: 'success',
          onPress: () => onViewProfile(driver),
        },
        {
          ...named('delete-button'),
          icon: 'trash',
          textKey: texts.Delete,
          tone: 'danger',
          // This only passes on the wish. The card goes away when the parent draws a list without
          // the driver.
          onPress: () => onDelete(driver),
        },
      ]}
    >
      <Pressable
        {...named('driver-card')}
        accessibilityRole="button"
        onPress={() => onViewProfile(driver)}
        style={theme.style('flex-row items-center gap-3 py-3.5 ps-4')}
      >
        <View style={theme.style('w-13 h-13 rounded-full items-center justify-center bg-accentSoft')}>
          <LineIcon name="user" color={theme.accentText} />
          <Image
            image={driverDefaultProfileUri}
            aria-hidden
            style={theme.style('absolute w-13 h-13 rounded-full')}
          />
        </View>
        <View style={theme.style('flex-1 gap-1')}>
          <Text textWithoutTranslation={driverName} type="subhead-1" numberOfLines={1} />
          <View style={theme.style('flex-row flex-wrap gap-1.5')}>
            <Badge icon="star">
              <Text textWithoutTranslation={formatNumber(driverRating, 1)} type="body-7" />
            </Badge>
            <Badge icon="heart">
              <Text
                textKey={favCount === 1 ? texts.OneEndorsement : texts.EndorsementsCount}
                args={[favCount]}
                type="body-7"
              />
            </Badge>
          </View>
        </View>
      </Pressable>
    </SwipeRow>
  );
}
