/*
 * Tells the rider how following somebody has ended and offers a single way out, back to the
 * previous screen. The text key of the end drives everything: it chooses the title and, unless the
 * person arrived, the icon and description from a table. An arrival brings its own data and can
 * show the trip as well.
 */
import { View } from 'react-native';
import { goBack } from '@/app/routes/navigate';
import { Button } from '@/design/button/Button';
import { Screen } from '@/design/screen/Screen';
import { StateView } from '@/design/screen/StateView';
import { useTheme } from '@/design/theme/theme';
import { CardRideDetails } from '../../shared/details/CardRideDetails';
import { followTexts } from './follow-texts';

/**
 * Shared by both ends in which nothing was found, so they look alike and differ in their title.
 */
const notFound = { icon: 'search', isFailure: true, descriptionKey: 'Somethingwentwrong' } as const;

/** Each end without an arrival, by its text. */
const looks = {
  RideNotFound: notFound,
  LocationSharingNotFound: notFound,
  FollowedRideWasCancelled: { icon: 'info' },
  FollowedRideHasNextDriver: { icon: 'info', descriptionKey: followTexts.FollowNextRide },
} as const;

/** How following somebody has ended. */
export type EndInfo =
  | { mainTextKey: keyof typeof looks }
  | {
      /**
       * The one end with data of its own. The screen recognises it by the presence of `name`, so
       * the other ends must not get such a field.
       */
      mainTextKey: 'Hascompletedtheirridesafely';
      name: string;
      originTitle?: string;
      originAddress?: string;
      destinationStops: { area?: string; address?: string }[];
    };

/**
 * The trip card needs both an origin title and at least one stop. Without either, the arrival is
 * told by its title alone.
 */
export function EndInfoScreen(end: EndInfo) {
  const theme = useTheme();
  const arrival = 'name' in end ? end : undefined;
  return (
    <Screen
      testID="end-info"
      header={null}
      footer={<Button testID="end-info-done" textKey="Done" onPress={goBack} />}
    >
      <View style={theme.style('grow justify-center')}>
        <View>
          <StateView
            {...('name' in end ? { icon: 'check' } : looks[end.mainTextKey])}
            titleKey={followTexts[end.mainTextKey]}
            args={[arrival?.name]}
          />
        </View>
        {!!arrival?.originTitle && arrival.destinationStops.length > 0 && (
          <CardRideDetails
            wrapperStyles={theme.style('p-4 rounded-2xl bg-page')}
            originTitle={arrival.originTitle}
            originAddress={arrival.originAddress}
            stops={arrival.destinationStops}
          />
        )}
      </View>
    </Screen>
  );
}
