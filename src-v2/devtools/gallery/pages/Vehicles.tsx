/*
 * Draws a gallery page of vehicle pictures in two groups, one taken from the service tier enum and
 * one from a list written here. Every card shows the same picture at two sizes, so that it can be
 * judged both large and small, with the picture's name untranslated below.
 */
import { View } from 'react-native';
import { vehicles } from '@/api/enums/vehicles';
import { Image } from '@/design/pictures/Image';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { Specimens } from '../Specimens';

/**
 * Unlike the tiers, which follow the enum, a name has to be added here by hand to appear. Each one
 * doubles as a React key, so it may stand in the list just once.
 */
const transit = ['bus', 'premium_bus', 'zv_ic_pink_bus', 'home_metro', 'home_train', 'zv_book_any'];

const Vehicle = ({ name }: { name: string }) => {
  const theme = useTheme();
  return (
    <View style={theme.style('bg-surface rounded-2xl p-3 w-[48%]')}>
      <View style={theme.style('flex-row items-end gap-2')}>
        <Image image={name} style={{ width: 100, height: 62 }} />
        <Image image={name} style={{ width: 44, height: 28 }} />
      </View>
      <Text textWithoutTranslation={name} type="body-11" numberOfLines={1} />
    </View>
  );
};

export const Vehicles = () => (
  <>
    <Specimens title="Service tiers" inRows>
      {vehicles.ServiceTierType.of.map(tier => (
        <Vehicle key={tier} name={tier} />
      ))}
    </Specimens>
    <Specimens title="Transit and mixed" inRows>
      {transit.map(name => (
        <Vehicle key={name} name={name} />
      ))}
    </Specimens>
  </>
);
