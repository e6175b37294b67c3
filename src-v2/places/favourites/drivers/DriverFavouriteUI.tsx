import { useRef, useState } from 'react';
import { ScrollView, View } from 'react-native';
import { navigate } from '@/app/routes/navigate';
import { LoadedContent } from '@/design/screen/LoadedContent';
import { DoubleActionModal } from '@/design/sheet/DoubleActionModal';
import type { SheetHandle } from '@/design/sheet/shared-refs/refs-context';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { tellFailure } from '@/design/toast/tell-failure';
import { AnimatedSwipeHint } from '../AnimatedSwipeHint';
import { CardsShimmer } from '../CardsShimmer';
import { favouritesTexts as texts } from '../favourites-texts';
import { DriverCard } from './DriverCard';
import { type FavouriteDriverResp, useDriverFavourite } from './use-driver-favourite';

const empty = {
  testID: 'favourites-drivers-empty',
  icon: 'heart',
  titleKey: texts.NoFavouriteDrivers,
  descriptionKey: texts.Allthedriversumarkisfavouriteswillappearhere,
} as const;

const viewProfile = ({ id }: FavouriteDriverResp) =>
  navigate('driverProfile', { driverId: id, rideId: null });

/** The tab of favourite drivers. */
export function DriverFavouriteUI() {
  const { favoriteDrivers, error, isFetching, isDeleting, deleteDriver, refetch } = useDriverFavourite();
  const [chosen, setChosen] = useState<FavouriteDriverResp>();
  const sheet = useRef<SheetHandle>(null);

  const askToRemove = (driver: FavouriteDriverResp) => {
    setChosen(driver);
    sheet.current?.present();
  };
  const remove = () => {
    sheet.current?.dismiss();
    if (chosen) deleteDriver(chosen.id).catch(() => tellFailure(texts.DriverNotRemoved));
  };

  // After a failed refetch the earlier list may hold a driver who is gone.
  const query = {
    data: error || isDeleting ? undefined : favoriteDrivers,
    isError: !!error,
    isFetching,
    refetch,
  };
  return (
    <View testID="favourites-drivers-list" style={tailwind.style('flex-1')}>
      <View style={tailwind.style('flex-1')}>
        <LoadedContent query={query} empty={empty} skeleton={<CardsShimmer />}>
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
        doubleActionModalRef={sheet}
        titleTextKey={texts.RemoveDriver}
        subtitleTextKey={texts.WellremoveitfromyourfavouritesYoucanadditagainifneeded}
        primaryButtonTextKey="Cancel"
        secondaryButtonTextKey={texts.Remove}
        onPrimaryAction={() => sheet.current?.dismiss()}
        onSecondaryAction={remove}
      />
    </View>
  );
}
