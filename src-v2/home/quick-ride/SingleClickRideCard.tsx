/*
 * Draws one pressable card from ride data that was chosen elsewhere; it knows neither the time nor
 * the saved places. Two flags taken from the mode settle its looks: whether it invites to save a
 * place, and whether that place is home. The subtitle comes either as a text key or as the place's
 * own address, and both go to the same Text.
 */
import { View } from 'react-native';
import type { ThemeColors } from '@/config/ui-config/theme-colors';
import { LineIcon } from '@/design/icons/LineIcon';
import { Image } from '@/design/pictures/Image';
import { Pressable } from '@/design/press/pressables';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { useTranslate } from '@/i18n/translate';
import type { QuickRideData } from './quick-ride';
import { quickRideTexts as texts } from './quick-ride-texts';

interface SingleClickRideCardProps {
  /**
   * The place stays with the parent, which needs it to handle the press.
   */
  rideData: Omit<QuickRideData, 'place'>;
  themeColors: ThemeColors;
  onPress(): void;
}

/** A ride home or to work with one press, or the invitation to save that place. */
export function SingleClickRideCard({ rideData, themeColors, onPress }: SingleClickRideCardProps) {
  const t = useTranslate();
  const { mode, titleTextKey, subtitleTextKey, subtitle } = rideData;
  // The four modes answer two questions: 'addHome' is adding and home, 'goWork' is neither. The
  // first flag picks the hint and the content of the pill at the end, the second picks the icon.
  const isAdding = mode === 'addHome' || mode === 'addWork';
  const isHome = mode === 'addHome' || mode === 'goHome';
  const { HomeScreen_accent, HomeScreen_accent_dark, HomeScreen_accent_surface } = themeColors;
  const text = { color: themeColors.Text_neutralMax };
  // The whole card is a single button. The pill with "Add" or the car is a plain View, so a press
  // there counts as a press on the card.
  return (
    <Pressable
      testID="home_single_click_ride"
      eventName="home_single_click_ride"
      accessibilityRole="button"
      accessibilityHint={t(isAdding ? texts.TapToSaveYourAddress : 'tapToBookRideA11yHint')}
      onPress={onPress}
      style={[
        tailwind.style('flex-row items-center gap-3 mx-5 p-4 rounded-2xl'),
        { backgroundColor: HomeScreen_accent_surface },
      ]}
    >
      <LineIcon name={isHome ? 'home' : 'briefcase'} size={22} color={HomeScreen_accent_dark} />
      <View style={tailwind.style('flex-1')}>
        <Text textKey={titleTextKey} type="subhead-700" numberOfLines={1} style={text} />
        <Text
          textKey={subtitleTextKey}
          textWithoutTranslation={subtitle}
          type="body-3"
          tone="muted"
          numberOfLines={1}
        />
      </View>
      <View
        style={[
          tailwind.style('flex-row items-center gap-1.5 h-10 px-3 rounded-full'),
          { backgroundColor: themeColors.Fill_neutralMin },
        ]}
      >
        {isAdding ? (
          <>
            <LineIcon name="plus" size={12} color={HomeScreen_accent} />
            <Text textKey={texts.Add} type="callout-2" style={text} />
          </>
        ) : (
          <>
            <Image image="sedan" resizeMode="contain" style={{ width: 32, height: 20 }} />
            <LineIcon name="arrow-right" size={12} color={HomeScreen_accent} />
          </>
        )}
      </View>
    </Pressable>
  );
}
