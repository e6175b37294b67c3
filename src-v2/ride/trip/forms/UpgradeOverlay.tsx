/*
 * Covers the ride screen with a celebration when `useRideUpgradeOverlay` reports an upgrade and
 * the new tier's name fits a known kind of car. The name picks an animation and a picture; the
 * picture goes on a card that stands in where the animation can't be shown. A tap anywhere or a
 * press on back calls the same `dismiss`, and the overlay then fades out.
 */
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { FadeIn, FadeOut } from 'react-native-reanimated';
import { logEvent } from '@/app/analytics/log-event';
import { useDebounceBackPress } from '@/app/back-press/use-debounce-back-press';
import { useRide } from '@/booking/use-ride';
import { Confetti } from '@/design/animations/Confetti';
import { LottieWithFallback } from '@/design/animations/LottieWithFallback';
import { DrawnImage } from '@/design/pictures/PictureFrame';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { defineTexts } from '@/i18n/define-texts';
import { useTranslate } from '@/i18n/translate';
import { useRideUpgradeOverlay } from './use-ride-upgrade-overlay';

const texts = defineTexts({
  RideUpgraded: 'You’ve been upgraded',
  RideUpgradedTo: 'Your ride is now a {0}',
  DismissUpgrade: 'Tap to dismiss the upgrade celebration',
});

/**
 * The first entry that fits wins, whatever the case of the letters: 'Sedan XL' is celebrated as a
 * sedan, 'XL Plus' as an SUV. The patterns carry no g flag, with which `test` would remember its
 * position from one render to the next.
 */
const celebrations = [
  { fits: /sedan/i, lottie: 'Upgraded_ride_lottie_Sedan', picture: 'sedan' },
  { fits: /suv|xl/i, lottie: 'suv_upgrade', picture: 'suv' },
] as const;

interface CelebrationProps {
  tierName: string;
  /**
   * Taken from the list itself, so the names of animation and picture stay exact literals and a
   * new entry widens the type by itself.
   */
  celebration: (typeof celebrations)[number];
  onDismiss(): void;
}

function Celebration({ tierName, celebration: { lottie, picture }, onDismiss }: CelebrationProps) {
  const t = useTranslate();
  const theme = useTheme();
  // Logs once the overlay is mounted, and again only if the tier or its animation changes. With
  // `void` the effect returns nothing that React could take for a cleanup.
  useEffect(
    () => void logEvent('VR_USER_RIDE_UPGRADE_LOTTIE_SHOWN', { tierName, lottie }),
    [tierName, lottie],
  );
  // Back closes the celebration rather than leaving the ride. Returning true follows React
  // Native's convention that the press has been dealt with.
  useDebounceBackPress(() => {
    onDismiss();
    return true;
  });
  // The animation lies on the asset host, which may be out of reach: the card tells the news without it.
  const card = (
    <View style={theme.style('flex-1 items-center justify-center')}>
      <View style={theme.style('items-center gap-1 px-8 py-7 rounded-3xl bg-surface')}>
        <DrawnImage name={picture} style={{ width: 200, height: 120 }} />
        <Text textKey={texts.RideUpgraded} type="title-3" />
        <Text textKey={texts.RideUpgradedTo} args={[tierName]} type="body-2" tone="muted" />
      </View>
      <Confetti height={700} />
    </View>
  );
  // One pressable fills the screen, and the animation inside takes no touches, so a tap on the
  // card or the confetti dismisses as well. The animation loops and has no timer here to end it.
  return (
    <Animated.View
      entering={FadeIn}
      exiting={FadeOut}
      accessibilityRole="alert"
      aria-live="polite"
      style={StyleSheet.absoluteFill}
    >
      <Pressable
        testID="Ride-Upgrade-Overlay"
        eventName="Ride-Upgrade-Overlay"
        accessibilityHint={t(texts.DismissUpgrade)}
        onPress={onDismiss}
        style={[theme.style('flex-1'), { backgroundColor: 'rgba(0, 0, 0, 0.6)' }]}
      >
        <View pointerEvents="none" style={StyleSheet.absoluteFill}>
          <LottieWithFallback
            name={lottie}
            fallback={card}
            autoPlay
            loop
            resizeMode="cover"
            style={{ width: '100%', height: '100%' }}
          />
        </View>
      </Pressable>
    </Animated.View>
  );
}

/** A short celebration over the ride screen when the ride was upgraded to a sedan or a larger car. */
export function UpgradeOverlay({ bookingId }: { bookingId: string }) {
  const { showUpgrade, toName = '', dismiss } = useRideUpgradeOverlay(useRide(bookingId).ride);
  // A tier that fits no pattern, such as 'Bike', shows nothing even when `showUpgrade` is true.
  const celebration = celebrations.find(({ fits }) => fits.test(toName));
  return showUpgrade && celebration ? (
    <Celebration tierName={toName} celebration={celebration} onDismiss={dismiss} />
  ) : null;
}
