import { View } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { useThemeColors } from '@/design/tokens/use-theme-colors';

interface IdentityCardProps {
  name: string | undefined;
  mobileNumber: string | null | undefined;
}

const initialsOf = (name: string) =>
  name
    .split(/\s+/)
    .slice(0, 2)
    .map(part => part.charAt(0).toUpperCase())
    .join('');

/** Whom the app remembers. */
export const IdentityCard = ({ name, mobileNumber }: IdentityCardProps) => (
  <View
    accessible
    style={tailwind.style('flex-row items-center gap-4 p-4 rounded-3xl bg-white border border-neutral400')}
  >
    <View
      style={[
        tailwind.style('w-12 h-12 rounded-full items-center justify-center'),
        { backgroundColor: useThemeColors().Fill_accent },
      ]}
    >
      {name ? (
        <Text textWithoutTranslation={initialsOf(name)} type="subhead-700" />
      ) : (
        <LineIcon name="user" />
      )}
    </View>
    <View style={tailwind.style('flex-1')}>
      {name && <Text textWithoutTranslation={name} type="subhead-1" numberOfLines={1} />}
      {mobileNumber && <Text textWithoutTranslation={mobileNumber} type="body-subtext" />}
    </View>
  </View>
);
