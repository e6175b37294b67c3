import { type ImageStyle, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { LinearTransition } from 'react-native-reanimated';
import { useTranslate } from '@/i18n/translate';
import { LineIcon } from '../icons/LineIcon';
import { AnimatedImage } from '../pictures/AnimatedImage';
import { useTheme } from '../theme/theme';

const sizes = {
  lg: { width: 80, height: 56, borderRadius: 16 },
  md: { width: 56, height: 44, borderRadius: 12 },
  sm: { width: 42, height: 36, borderRadius: 10 },
};

interface AvatarProps {
  /** An asset's name or a picture's address. */
  uri?: unknown;
  type?: keyof typeof sizes;
  /** Draws a ring around the picture, which shows that there is more to see. */
  isLink?: boolean;
  style?: StyleProp<ImageStyle>;
}

/** A person's photo, or a figure where there is none. */
export const Avatar = ({ uri, type = 'lg', isLink = false, style }: AvatarProps) => {
  const t = useTranslate();
  const theme = useTheme();
  const look = [sizes[type], theme.style('bg-fill items-center justify-center'), style];
  return (
    <View style={isLink && theme.style('border-2 border-info rounded-[20px] p-0.5 self-start')}>
      {typeof uri === 'string' && uri ? (
        <AnimatedImage
          image={uri}
          accessible
          accessibilityLabel={t('AvatarImage')}
          layout={LinearTransition}
          style={look}
        />
      ) : (
        <View
          accessible
          accessibilityRole="image"
          accessibilityLabel={t('AvatarImage')}
          style={StyleSheet.flatten(look) as ViewStyle}
        >
          <LineIcon name="user" size={20} color={theme.faint} />
        </View>
      )}
    </View>
  );
};
