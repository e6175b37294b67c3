import { View } from 'react-native';
import { navigate } from '@/app/routes/navigate';
import { Button } from '@/design/button/Button';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { DrawnImage } from '@/design/pictures/PictureFrame';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { startSearch } from '@/home/start-search';

const bookARide = () => {
  startSearch({ source: 'live_tab_empty', originTab: 'liveTab_homeScreen' });
  navigate('homeTab_homeScreen');
};

/** The trips tab between two rides. */
export function EmptyTrips() {
  const { top } = useSafeAreaInsets();
  return (
    <View style={[tailwind.style('flex-1 bg-neutral200 px-6'), { paddingTop: top }]}>
      <Text textKey="LiveTab" type="title" accessibilityRole="header" />
      <View style={tailwind.style('flex-1 items-center justify-center pb-16')}>
        <DrawnImage name="sedan" style={{ width: 196, height: 120 }} />
        <Text textKey="NoTripNow" type="title-3" style={tailwind.style('mt-4')} />
        <Text
          textKey="NoTripNowDescription"
          type="body-2"
          style={tailwind.style('mt-1 mb-6 text-neutral700 text-center')}
        />
        <Button
          textKey="BookARide"
          testID="book-a-ride"
          eventName="book-a-ride"
          onPress={bookARide}
          style={{ minWidth: 220 }}
        />
      </View>
    </View>
  );
}
