/*
 * Draws a notice in place of a metro pass screen: a title with a close button, an icon in the
 * caller's two colours and one explaining line. The layout is registered as the `base` variant,
 * and only the variant component made from it is exported. It holds no state and leaves closing to
 * its owner.
 */
import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { createVariantComponent } from '@/config/create-variant-component';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { ComingSoonIcon } from '../search-bar/ComingSoonIcon';
import { metroPassTexts as texts } from './metro-pass-texts';

interface MetroPassComingSoonSheetProps {
  /**
   * Has to take the sheet away, as nothing in the layout hides it.
   */
  onClose(): void;
  /**
   * Both colours go to the icon unchanged, so they don't follow the theme as the rest of the sheet
   * does.
   */
  iconBackgroundColor: string;
  iconAccentColor: string;
}

/**
 * Added to the safe area's inset: with an inset of 34 the padding is 70, without one it stays 36.
 */
const BOTTOM_PADDING = 36;

function BaseSheet({ onClose, iconBackgroundColor, iconAccentColor }: MetroPassComingSoonSheetProps) {
  const theme = useTheme();
  // Serves the close button's spoken name, as the button shows only an icon.
  const t = useTranslate();
  const { bottom } = useSafeAreaInsets();
  return (
    <View style={[theme.style('items-center px-6 pt-4 gap-4'), { paddingBottom: BOTTOM_PADDING + bottom }]}>
      <View style={theme.style('self-stretch h-11 items-center justify-center')}>
        <Text textKey={texts.MetroPass} type="title-3" accessibilityRole="header" />
        <Pressable
          testID="drusk_metro_pass_sheet_close"
          eventName="drusk_metro_pass_sheet_close_press"
          accessibilityRole="button"
          accessibilityLabel={t('Close')}
          onPress={onClose}
          style={theme.style('absolute end-0 w-11 h-11 rounded-full items-center justify-center bg-fill')}
        >
          <LineIcon name="close" size={20} />
        </Pressable>
      </View>
      <ComingSoonIcon
        width={64}
        height={68}
        backgroundColor={iconBackgroundColor}
        accentColor={iconAccentColor}
      />
      <Text
        textKey={texts.ComingSoondis1cr2AP}
        type="subhead-4"
        tone="muted"
        style={theme.style('text-center')}
      />
    </View>
  );
}

/** What the metro pass tile opens until such passes are sold. */
export const MetroPassComingSoonSheet = createVariantComponent<MetroPassComingSoonSheetProps, 'base'>({
  name: 'metroPassComingSoonSheet',
  variants: { base: BaseSheet },
});
