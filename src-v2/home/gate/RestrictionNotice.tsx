/*
 * Draws the icon, title and description for one restriction. The type picks an entry from the
 * content map, whose text keys go to Text as they are, while the icon's label for screen readers
 * is translated here.
 */
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { homeLabels } from '../home-labels';
import { RESTRICTION_CONTENT_MAP, type RestrictionType } from './restriction-content';

interface RestrictionNoticeProps {
  restrictionType: RestrictionType;
  style?: StyleProp<ViewStyle>;
}

export function RestrictionNotice({ restrictionType, style }: RestrictionNoticeProps) {
  const t = useTranslate();
  const theme = useTheme();
  // The type is made of the map's own keys, so the lookup needs no fallback, and a reason added to
  // the map is accepted here at once.
  const content = RESTRICTION_CONTENT_MAP[restrictionType];
  return (
    <View style={[theme.style('items-center'), style]}>
      <View
        accessibilityLabel={t(homeLabels.AccessRestrictedImage)}
        style={theme.style('w-24 h-24 rounded-full bg-accentSoft items-center justify-center')}
      >
        <LineIcon name={content.icon} size={44} />
      </View>
      <Text textKey={content.titleKey} type="subhead-800" style={theme.style('mt-4 mb-1.5 text-center')} />
      <Text
        textKey={content.descriptionKey}
        type="body-subtext"
        tone="muted"
        style={theme.style('mx-8 text-center')}
      />
    </View>
  );
}
