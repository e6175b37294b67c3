/*
 * Draws the top of the ride sheet: the trip summary with an action beside it and, if an offer
 * applies, a row that names the offer. Its terms open in a sheet of their own from an info button,
 * and whether they are open is the only state kept here.
 */
import { type ReactNode, useState } from 'react';
import { View } from 'react-native';
import Animated from 'react-native-reanimated';
import { LineIcon } from '@/design/icons/LineIcon';
import { useMountEnterStyle } from '@/design/motion/use-mount-enter-style';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { FerroxSheet } from './FerroxSheet';
import { useFerroxPalette } from './ferrox-palette';
import { ferroxTexts as texts } from './ferrox-texts';

/**
 * The caller's test for lowersFares is also true when no offer applies, so the flag counts only
 * together with offerText.
 */
interface FerroxEstimatesHeaderProps {
  summary: ReactNode;
  /** At the end of the first row. */
  action: ReactNode;
  offerText?: string;
  /**
   * Shown as plain text in the terms sheet. The info button needs both this and offerText, because
   * it sits inside the offer row.
   */
  offerTnc?: string;
  /** A cashback comes after the ride. */
  lowersFares: boolean;
}

/** How long the trip is, and the offer that applies to it. */
export function FerroxEstimatesHeader(props: FerroxEstimatesHeaderProps) {
  const { summary, action, offerText, offerTnc, lowersFares } = props;
  const t = useTranslate();
  const theme = useTheme();
  const palette = useFerroxPalette();
  const [areTermsOpen, setAreTermsOpen] = useState(false);
  const entering = useMountEnterStyle({ delay: 100, duration: 400 });
  // The empty view on the left offsets the action on the right to keep the summary near the
  // middle, and it may shrink when room is short. In the offer row the offer's name is the text
  // that shrinks, so a long title is cut before the note about lower fares.
  return (
    <Animated.View style={[theme.style('gap-2 px-4 pb-2.5'), entering]}>
      <View style={theme.style('flex-row items-center h-10')}>
        <View style={theme.style('w-10 shrink')} />
        <View accessibilityRole="header" style={theme.style('grow items-center')}>
          {summary}
        </View>
        {action}
      </View>
      {!!offerText && (
        <View style={theme.style('flex-row items-center justify-center gap-1.5')}>
          <LineIcon name="tag" size={16} color={palette.discountTag} />
          <Text
            textWithoutTranslation={offerText}
            type="body-5"
            numberOfLines={1}
            style={{ flexShrink: 1, color: palette.discountTag }}
          />
          {lowersFares && (
            <Text
              textKey={texts.LowerFares}
              type="body-4"
              numberOfLines={1}
              style={{ color: palette.headerText }}
            />
          )}
          {!!offerTnc && (
            <Pressable
              testID="ferrox_offer_tnc_info"
              eventName="ferrox_offer_tnc_info"
              accessibilityRole="button"
              accessibilityLabel={t(texts.TermsandConditions)}
              hitSlop={10}
              onPress={() => setAreTermsOpen(true)}
              style={theme.style('p-1')}
            >
              <LineIcon name="info" size={16} color={palette.headerIcon} />
            </Pressable>
          )}
        </View>
      )}
      {areTermsOpen && (
        <FerroxSheet titleKey={texts.TermsandConditions} icon="info" onClose={() => setAreTermsOpen(false)}>
          <Text textWithoutTranslation={offerTnc} type="body-2" tone="muted" />
        </FerroxSheet>
      )}
    </Animated.View>
  );
}
