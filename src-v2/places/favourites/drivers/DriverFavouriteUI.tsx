/*
 * Lists the rider's favourite drivers, opens their profiles and removes them after a question.
 * `useDriverFavourite` supplies the list and the removal, and `LoadedContent` gets a query made
 * from them, with a skeleton and an empty state. A delete on a card puts the driver in `chosen`
 * and opens the sheet; confirming there sends the removal for that driver.
 */
import { useRef, useState } from 'react';
import { ScrollView, View } from 'react-native';
import { navigate } from '@/app/routes/navigate';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { LineIcon } from '@/design/icons/LineIcon';
import { Image } from '@/design/pictures/Image';
import { LoadedContent } from '@/design/screen/LoadedContent';
import { DoubleActionModal } from '@/design/sheet/DoubleActionModal';
import type { SheetHandle } from '@/design/sheet/shared-refs/refs-context';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { tellFailure } from '@/design/toast/tell-failure';
import { AnimatedSwipeHint } from '../AnimatedSwipeHint';
import { favouritesTexts as texts } from '../favourites-texts';
import { DriverCard } from './DriverCard';
import { DriverCardShimmer } from './DriverCardShimmer';
import { type FavouriteDriverResp, useDriverFavourite } from './use-driver-favourite';

/** The edition's picture. A heart lies below it, for editions without one and for when it can't be loaded. */
function FavouriteDriverLogo() {
  const theme = useTheme();
  const { favouriteDriverLogoUri } = useAppSelector(selectAppConfig).assets;
  return (
    <View aria-hidden style={theme.style('w-20 h-20 rounded-full items-center justify-center bg-accent')}>
      <LineIcon name="heart" size={34} strokeWidth={1.75} color={theme.onAccent} />
      <Image image={favouriteDriverLogoUri} style={theme.style('absolute w-20 h-20')} />
    </View>
  );
}

/**
 * Kept outside the component, so each render passes the same object and the same picture element.
 */
const empty = {
  testID: 'favourites-drivers-empty',
  picture: <FavouriteDriverLogo />,
  titleKey: texts.NoFavouriteDrivers,
  descriptionKey: texts.Allthedriversumarkisfavouriteswillappearhere,
} as const;

/**
 * The profile is opened from a list and not from a ride, hence the null `rideId`.
 */
const viewProfile = ({ id }: FavouriteDriverResp) =>
  navigate('driverProfile', { driverId: id, rideId: null });

/** The tab of favourite drivers. */
export function DriverFavouriteUI() {
  const { favoriteDrivers, error, isFetching, isDeleting, deleteDriver, refetch } = useDriverFavourite();
  // The driver that the sheet asks about. It isn't cleared when the sheet closes; the next delete
  // replaces it.
  const [chosen, setChosen] = useState<FavouriteDriverResp>();
  const driversDeleteModalRef = useRef<SheetHandle>(null);

  const askToRemove = (driver: FavouriteDriverResp) => {
    // The driver must be set whenever the sheet is opened, because the sheet hands nothing back
    // and `remove` knows its target from `chosen` alone.
    setChosen(driver);
    driversDeleteModalRef.current?.present();
  };
  const remove = () => {
    // The sheet closes at once and doesn't wait for the answer. While the request runs,
    // `isDeleting` withholds the list, so no second driver can be picked from it.
    driversDeleteModalRef.current?.dismiss();
    // `deleteDriver` throws when the removal fails. Without this catch the rider would hear
    // nothing and the rejection would go unhandled.
    if (chosen) deleteDriver(chosen.id).catch(() => tellFailure(texts.DriverNotRemoved));
  };

  // After a failed refetch the earlier list may hold a driver who is gone.
  const query = {
    data: error || isDeleting ? undefined : favoriteDrivers,
    isError: !!error,
    isFetching,
    refetch,
  };
  // The swipe hint goes by `favoriteDrivers` and not by `query.data`, so it stays mounted while a
  // removal withholds the list. The `!!` matters for an empty list: a bare length of 0 would be
  // rendered as text outside a `Text`, which React Native doesn't allow.
  return (
    <View testID="favourites-drivers-list" style={tailwind.style('flex-1')}>
      <View style={tailwind.style('flex-1')}>
        <LoadedContent query={query} empty={empty} skeleton={<DriverCardShimmer />}>
          {drivers => (
            <ScrollView
              showsVerticalScrollIndicator={false}
              contentContainerStyle={tailwind.style('p-4 gap-3')}
            >
              <Text
                textKey={texts.YourMarkedFavouriteDriversAreListedBelow}
                type="callout-1"
                accessibilityRole="header"
              />
              {drivers.map((driver, index) => (
                <DriverCard
                  key={driver.id}
                  driver={driver}
                  index={index}
                  onViewProfile={viewProfile}
                  onDelete={askToRemove}
                />
              ))}
            </ScrollView>
          )}
        </LoadedContent>
      </View>
      {!!favoriteDrivers?.length && <AnimatedSwipeHint />}
      <DoubleActionModal
        doubleActionModalRef={driversDeleteModalRef}
        titleTextKey={texts.RemoveDriver}
        subtitleTextKey={texts.WellremoveitfromyourfavouritesYoucanadditagainifneeded}
        primaryButtonTextKey="Cancel"
        secondaryButtonTextKey={texts.Remove}
        onPrimaryAction={() => driversDeleteModalRef.current?.dismiss()}
        onSecondaryAction={remove}
      />
    </View>
  );
}
