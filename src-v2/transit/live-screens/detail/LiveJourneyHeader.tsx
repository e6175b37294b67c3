/*
 * Floats the screen's controls over its content: the exit button, and a row with the beta tag, the
 * status badge, the journey plan and safety. What the presses do comes from the parent as
 * callbacks, except for the beta tag, which opens its own explanation through a shared sheet ref.
 * The header draws no background, so what lies behind stays visible between the buttons.
 */
import { View } from 'react-native';
import { useAppSelector } from '@/app/store/hooks';
import { selectNewFeatureFlags } from '@/config/selectors';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { Pressable } from '@/design/press/pressables';
import { useRefsContext } from '@/design/sheet/shared-refs/refs-context';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { ExitButton } from '@/ride/trip/screen/ExitButton';
import { screenTexts as texts } from '../../live/screen-texts';
import { MapButton } from '../../planning/view/JourneyHeader';
import { StatusBadge } from '../pieces/StatusBadge';
import { PopUpModalConfig } from '../sheets/PopUpModalConfig';

/**
 * Keeps the tag and its sheet together, so that the sheet is mounted whenever the tag can be
 * pressed. `hitSlop` lets presses up to 10 points outside the small tag count.
 */
function BetaDetailPopUp() {
  const t = useTranslate();
  const theme = useTheme();
  // The tag presents the sheet through this ref and the button inside dismisses it. The optional
  // calls do nothing while no sheet is attached.
  const { betaDetailRef } = useRefsContext();
  return (
    <>
      <Pressable
        testID="beta-tag"
        eventName="beta-tag"
        accessibilityRole="button"
        hitSlop={10}
        onPress={() => betaDetailRef.current?.present()}
        style={theme.style('h-7 justify-center px-2 rounded-full bg-inverse')}
      >
        <Text textKey={texts.BetaTag} type="sub-body-800" tone="onInverse" />
      </Pressable>
      <PopUpModalConfig
        testID="beta-detail"
        sheetRef={betaDetailRef}
        title={t(texts.WhatdoesBETAmean)}
        message={t(texts.ThisfeatureiscurrentlyinBETAwhichmeans)}
      >
        <Button
          testID="beta_detail_got_clicked"
          textKey={texts.GotIt}
          onPress={() => betaDetailRef.current?.dismiss()}
        />
      </PopUpModalConfig>
    </>
  );
}

/**
 * `LiveJourneyDetailUI` takes these as rest props and spreads them into the header. A callback
 * added here therefore passes through it unchanged, but `LiveJourneyDetailFlow` has to supply it.
 */
export interface LiveJourneyHeaderProps {
  onPressExit(): void;
  onPressStatusBadge(): void;
  onPressSafety(): void;
  onViewJourneyPlan(): void;
}

/** Floats over the map or the scene of the detail screen. */
export function LiveJourneyHeader({
  onPressExit,
  onPressStatusBadge,
  onPressSafety,
  onViewJourneyPlan,
}: LiveJourneyHeaderProps) {
  const theme = useTheme();
  // The row stays at least 16 points from the top: an inset of 47 gives 47, and an inset of 0
  // gives 16. Its side is set with `end`, which changes sides in right-to-left layouts.
  const { top } = useSafeAreaInsets();
  // With the flag off, neither the tag nor its sheet is mounted, and the row closes up.
  const { showBetaTag } = useAppSelector(selectNewFeatureFlags);
  return (
    <>
      <ExitButton onPressExit={onPressExit} />
      <View
        style={[theme.style('absolute flex-row items-center gap-2'), { end: 16, top: Math.max(top, 16) }]}
      >
        {showBetaTag && <BetaDetailPopUp />}
        <StatusBadge onPress={onPressStatusBadge} />
        <MapButton testID="detail-journey-plan" labelKey={texts.ViewJourneyPlan} onPress={onViewJourneyPlan}>
          <LineIcon name="menu" size={20} />
        </MapButton>
        <MapButton testID="detail-safety" labelKey={texts.JourneySafety} onPress={onPressSafety}>
          <LineIcon name="shield" size={20} />
        </MapButton>
      </View>
    </>
  );
}
