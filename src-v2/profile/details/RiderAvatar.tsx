/*
 * Fills a circle with the first thing available: the picture, the initials, or a plain user icon
 * when the name is empty too. It is hidden from screen readers, so the name has to appear as text
 * beside it.
 */
import { View } from 'react-native';
import { initialsOf } from '@/app/rider/full-name';
import { LineIcon } from '@/design/icons/LineIcon';
import { Image } from '@/design/pictures/Image';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';

/**
 * Shared by the circle and the picture, so the picture fills the circle exactly.
 */
const SIZE = { width: 72, height: 72 };

/** The rider's picture, or else their initials. */
export function RiderAvatar({ name, picture }: { name: string; picture?: string }) {
  const theme = useTheme();
  return (
    <View
      aria-hidden
      style={[theme.style('rounded-full overflow-hidden items-center justify-center bg-accent'), SIZE]}
    >
      {picture ? (
        <Image image={picture} style={SIZE} />
      ) : name ? (
        <Text textWithoutTranslation={initialsOf(name)} type="title-2" tone="onAccent" numberOfLines={1} />
      ) : (
        <LineIcon name="user" size={32} color={theme.onAccent} />
      )}
    </View>
  );
}
