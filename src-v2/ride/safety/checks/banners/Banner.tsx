/*
 * Draws one banner from its config and reports the pressed button to its parent, without knowing
 * what the answer leads to. The look picks the colours, and the id picks what a screen reader
 * says. If the config has a duration, a timer presses the primary button on the rider's behalf.
 */
import { useEffect, useEffectEvent } from 'react';
import { View } from 'react-native';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppReadableName } from '@/config/selectors';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { type AnyBannerId, bannerAccessibility } from './banner-accessibility';
import type { BannerButton, BannerConfig } from './banner-configs';

/**
 * `disc` is completed to a class name below: 'surface' becomes `bg-surface`. The `tone` colours
 * the note and the title, so it has to be readable on its `card`.
 */
const looks = {
  plain: { card: 'bg-surface border border-line', tone: 'text', disc: 'fill' },
  sorry: { card: 'bg-inverse', tone: 'onInverse', disc: 'surface' },
  thanks: { card: 'bg-accent', tone: 'onAccent', disc: 'surface' },
} as const;

interface BannerProps {
  bannerId: AnyBannerId;
  config: BannerConfig;
  /** Stands above the title. */
  note?: string;
  /** Called with the pressed button. A banner that closes by itself calls it with the primary button. */
  onPress(button: BannerButton): void;
}

/** A question or a notice about the ride, with its answers. Give each banner a key of its own. */
export function Banner({ bannerId, config, note, onPress }: BannerProps) {
  const t = useTranslate();
  const theme = useTheme();
  const appName = useAppSelector(selectAppReadableName);
  const { titleTextKey, icon, primaryButton, secondaryButton, autoDismissDuration } = config;
  const { card, tone, disc } = looks[config.look];
  // The third entry is missing for most banners; `undefined` then gives the 'polite' live region.
  const [label, hint, importanceLevel] = bannerAccessibility[bannerId];

  // An effect event sees the latest `onPress` and button without being a dependency. A parent that
  // passes a new function on each render therefore doesn't restart the countdown.
  const dismiss = useEffectEvent(() => onPress(primaryButton));
  // Depends on the duration alone. Two banners of 5000 ms in a row would share one timer if React
  // reused the component, which is why each needs its own key.
  useEffect(() => {
    if (!autoDismissDuration) return;
    const timer = setTimeout(() => dismiss(), autoDismissDuration);
    // Also runs on unmount, so a banner left by Undo after 2 seconds isn't dismissed at 5.
    return () => clearTimeout(timer);
  }, [autoDismissDuration]);

  // Hands back the config's own button object. `RideCheckBanner` compares it by identity to tell a
  // yes from a no, so don't copy it here.
  const button = (id: string, answer: BannerButton) => (
    <Button
      testID={id}
      type="secondary"
      size="md"
      textKey={answer.textKey}
      style={{ minWidth: 68 }}
      onPress={() => onPress(answer)}
    />
  );
  return (
    <View
      testID="ride-check-banner"
      role="group"
      accessibilityLabel={t(label)}
      accessibilityHint={t(hint)}
      aria-live={importanceLevel === 'high' ? 'assertive' : 'polite'}
      style={theme.style(`flex-row items-center gap-3 p-4 rounded-2xl ${card}`)}
    >
      <View style={theme.style('flex-1 gap-3')}>
        {!!note && <Text testID="banner-note" textWithoutTranslation={note} type="subhead-3" tone={tone} />}
        <Text textKey={titleTextKey} args={[appName]} type="callout-1" tone={tone} />
        <View style={theme.style('flex-row flex-wrap gap-2')}>
          {button('banner-primary', primaryButton)}
          {secondaryButton && button('banner-secondary', secondaryButton)}
        </View>
      </View>
      <View style={theme.style(`w-16 h-16 items-center justify-center rounded-full bg-${disc}`)}>
        <LineIcon name={icon} size={30} strokeWidth={1.75} />
      </View>
    </View>
  );
}
