/*
 * Shows the remembered rider as a card with initials, name and number. Without a name, an icon
 * takes the place of the initials, and a missing name or number leaves out its line. The card is
 * one element to screen readers.
 */
import { View } from 'react-native';
import { initialsOf } from '@/app/rider/full-name';
import { LineIcon } from '@/design/icons/LineIcon';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';

interface IdentityCardProps {
  name: string | undefined;
  /**
   * Shown exactly as given, so grouping or masking is up to the caller.
   */
  mobileNumber: string | null | undefined;
}

/** Whom the app remembers. */
export const IdentityCard = ({ name, mobileNumber }: IdentityCardProps) => {
  const theme = useTheme();
  return (
    <View
      accessible
      style={theme.style('flex-row items-center gap-4 p-4 rounded-3xl bg-surface border border-line')}
    >
      <View
        style={[
          theme.style('w-12 h-12 rounded-full items-center justify-center'),
          { backgroundColor: theme.accent },
        ]}
      >
        {name ? (
          <Text textWithoutTranslation={initialsOf(name)} type="subhead-700" />
        ) : (
          <LineIcon name="user" />
        )}
      </View>
      <View style={theme.style('flex-1')}>
        {name && <Text textWithoutTranslation={name} type="subhead-1" numberOfLines={1} />}
        {mobileNumber && <Text textWithoutTranslation={mobileNumber} type="body-subtext" />}
      </View>
    </View>
  );
};
