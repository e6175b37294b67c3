/*
 * Draws one preference from its table entry: the picture on a tinted panel, then a checked line
 * for each of its points. Both components keep no state, so wording and pictures are changed in
 * the table.
 */
import { View } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import { DrawnPicture } from '@/design/pictures/DrawnPicture';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import type { Preference } from './preference-table';

/**
 * `aria-hidden` keeps the drawing out of what screen readers announce.
 */
export function PreferencePicture({ preference }: { preference: Preference }) {
  const theme = useTheme();
  return (
    <View aria-hidden style={theme.style('h-40 p-5 rounded-2xl bg-accentSoft')}>
      <DrawnPicture name={preference.picture} />
    </View>
  );
}

/** What a preference does: its picture and its points. */
export function PreferenceExplanation({ preference }: { preference: Preference }) {
  const theme = useTheme();
  // A point's text key is also its React key, so a preference must not list one twice.
  return (
    <View style={theme.style('gap-3')}>
      <PreferencePicture preference={preference} />
      {preference.pointKeys.map(point => (
        <View key={point} style={theme.style('flex-row gap-2')}>
          <LineIcon name="check" size={20} color={theme.success} />
          <Text textKey={point} type="body" style={theme.style('flex-1')} />
        </View>
      ))}
    </View>
  );
}
