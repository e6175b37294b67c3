/*
 * Shows a card with a few premium buses as chips, and lets the rider choose a direction of the one
 * pressed. The routes come from the city's data, and the card stays away while there are none. A
 * chip opens the sheet with the routes that share its short name, and the route chosen there goes
 * to the caller.
 */
import { useState } from 'react';
import { View } from 'react-native';
import type { TransportRoute } from '@/api/entities/transit/public-transport-data';
import { logEvent } from '@/app/analytics/log-event';
import { Button } from '@/design/button/Button';
import { DrawnPicture } from '@/design/pictures/DrawnPicture';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { isPremiumRoute } from '../../buses/premium/premium-routes';
import { premiumTexts as texts } from '../../buses/premium/premium-texts';
import { ModeIcon } from '../../modes/ModeIcon';
import { usePublicTransportData } from '../../network/use-public-transport-data';
import { PremiumBusRouteSelectionBottomSheet } from './PremiumBusRouteSelectionBottomSheet';

/**
 * Counts different bus names, not routes.
 */
const MOST_CHIPS = 2;

/** Offers the city's premium buses on the home screen, once the city's routes have loaded. */
export function PremiumBusSelectionCard({ onChooseRoute }: { onChooseRoute(route: TransportRoute): void }) {
  const theme = useTheme();
  const t = useTranslate();
  // The short name whose sheet is open, or undefined when none is. A name is kept because several
  // routes can share it.
  const [openName, setOpenName] = useState<string>();
  const routes = usePublicTransportData().data?.routes.filter(isPremiumRoute) ?? [];
  // Keeps a route only if it is the first with its short name, and cuts the list after that.
  // Routes named 12, 12, 7 and 9 give chips for 12 and 7. Cutting first would leave only 12.
  const chips = routes
    .filter(route => route === routes.find(({ shortName }) => shortName === route.shortName))
    .slice(0, MOST_CHIPS);
  if (chips.length === 0) return null;

  // Stands for all routes of its name, though the key and the logged code are those of the first
  // one.
  const chip = ({ code, shortName }: TransportRoute) => (
    <Button
      key={code}
      type="secondary"
      size="md"
      text={shortName}
      prefix={<ModeIcon type="bus" size={16} color={theme.text} />}
      bgColor={theme.surface}
      testID="premium-bus-card"
      accessibilityLabel={t(texts.SelectPremiumBus, [shortName])}
      onPress={() => {
        logEvent('VR_CLICK_PREMIUM_BUS_BUTTON', { busCode: code });
        setOpenName(shortName);
      }}
    />
  );
  return (
    <View style={theme.style('gap-3 p-4 rounded-3xl bg-accentSoft')}>
      <View style={theme.style('flex-row items-center gap-3')}>
        <View style={theme.style('flex-1')}>
          <Text textKey={texts.PremiumBus} type="subhead-800" numberOfLines={1} />
          <Text textKey={texts.PremiumBusSubtitle} type="body-4" tone="muted" />
        </View>
        <View aria-hidden style={theme.style('w-24 h-14')}>
          <DrawnPicture name="premiumBus" />
        </View>
      </View>
      <View style={theme.style('flex-row gap-2')}>{chips.map(chip)}</View>
      {openName && (
        <PremiumBusRouteSelectionBottomSheet
          routes={routes.filter(({ shortName }) => shortName === openName)}
          onChoose={onChooseRoute}
          onClose={() => setOpenName(undefined)}
        />
      )}
    </View>
  );
}
